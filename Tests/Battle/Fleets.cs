/*
 * Builds the ships, abilities and mobs that battle tests fight with, and registers them in the
 * static storages of the game. Install has to run first; it sets up TestData and then adds the
 * named ships. The small builders nest from the inside out: actions go into a sequence, sequences
 * into an ability, and the id of the ability into a ship. Fields are written by name through Fill,
 * and ids grow with the number of entries in a storage.
 */
using static Tests.Records;
using ActionParam = Game.Data.AbilityAction.Params.Type;
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Tests;

/// <summary>
/// Ships for battles in tests and benchmarks, on top of <see cref="TestData"/>, and the words to build more.
/// A <see cref="BattleSetup"/> finds them by name: Dummy, Striker, Tank, Healer, Bomber, Chainer, Stunner, Herald, Executor, Frakir, Hydra.
/// </summary>
public static class Fleets
{
    public const int HYDRA = 3101, HYDRA_SECOND = 3102, HYDRA_THIRD = 3103, PHANTOM = 12999;

    private const int FIRST_SHIP = 12001, FIRST_ABILITY = 5001, ENGINEER = 5;

    public static void Install()
    {
        TestData.Install();
        Fill(HeroStorage.Const, new { m_phantomId = PHANTOM });
        // Takes the heroes of TestData out of matchmaking. It has to run before the fighters are
        // added, since they set the flag to true themselves.
        foreach (HeroData hero in HeroStorage.Instance.Items)
            Fill(hero, new { m_matchmakingReady = false });

        // Round numbers at level 1, and neither crit nor dodge.
        AddShip("Dummy");
        // Needs the fixed id that the constant above points to, so it overrides the running one.
        AddShip("Phantom", new { m_id = PHANTOM });

        AddFighter("Striker", TestData.GUNSHIP, Shot(Damage("[atk]*3.4")));
        AddFighter("Tank", TestData.TANK, OnSelf(Condition(ConditionType.Provocation, 5), Action(ActionType.RecoverShield, "[atk]*1.4")));
        AddFighter("Healer", ENGINEER, Sequence(ActionSide.Ally, ActionTarget.MinHealth, Action(ActionType.Heal, "[atk]*1.4")));
        // Shot aims at the default enemy; the outer Fill then widens the target to all.
        AddFighter("Bomber", TestData.GUNSHIP, Fill(Shot(Damage("[atk]*1.1")), new { m_autoTarget = ActionTarget.All }));
        // The two calls of With act on different things: the inner one marks the damage action,
        // the outer one sets the count of the whole sequence.
        AddFighter("Chainer", TestData.GUNSHIP,
            Shot(Damage("[atk]*1.2").With(SequenceParam.ClockWiseHitOrder)).With(SequenceParam.Count, "3"));
        AddFighter("Stunner", ENGINEER, Shot(Damage("[atk]*2"), Condition(ConditionType.Stun, 3.5)));
        AddFighter("Herald", TestData.TANK,
            OnSelf(Aura(AuraType.IncreaseParam, AuraParam.AllAttack, "[atk]*0.12").With(SequenceParam.Radius, "9")));

        AbilityAction raise = Action(ActionType.SpawnExecutorPhantoms).With(SequenceParam.PhantomHealthCoeff, "0.5");
        AddFighter("Executor", ENGINEER, Shot(Damage("[atk]*2")), OnSelf(raise));
        AddFighter("Frakir", ENGINEER, Shot(Damage("[atk]*1.5")), OnSelf(Action(ActionType.SpawnFrakirPhantoms, "0.3")));

        // One shared ability moves a hydra on to its next form, with 4 as both the first and the
        // later charge time.
        AbilityData shift =
            AddAbility(4, 4, OnSelf(Fill(Action(ActionType.SetForm), new { m_floatParams = new[] { (int)UnitFormAction.Next, 0 } })));
        // Only the first hydra has a name and a list of forms, so a setup finds that one and the
        // others come up as its forms. The list names the third before the second.
        foreach (int id in (int[])[HYDRA, HYDRA_SECOND, HYDRA_THIRD])
        {
            TestData.Add(MobStorage.Instance, TestData.Mob(new
            {
                m_id = id, m_internalName = id == HYDRA ? "Hydra" : "", m_tagsEnum = Tagged(UnitTags.Type.Boss), m_healthBase = 5000,
                m_activeAbilities = new[] { shift.Id }, m_forms = id == HYDRA ? new[] { HYDRA_THIRD, HYDRA_SECOND } : [],
            }));
        }
    }

    /// <summary>A hero of 1000 health, 500 shield and 100 in each attack, unless the fields say otherwise.</summary>
    public static HeroData AddShip(string name, object? fields = null)
    {
        // The id follows the count, so with three heroes in the storage the next one gets 12004. A
        // ship with an id of its own still raises the count, which keeps the later ids apart.
        HeroData ship = TestData.Hero(new
        {
            m_id = FIRST_SHIP + HeroStorage.Instance.Count, m_internalName = name, m_customCritChance = 0, m_dodgeChance = 0,
            m_healthBase = 1000, m_shieldBase = 500, m_autoAttackBase = 100, m_activeAttackBase = 100, m_passiveAttackBase = 100,
        });
        // The fields are filled in before the ship is registered, so an id given there is the one
        // it is stored under.
        TestData.Add(HeroStorage.Instance, Fill(ship, fields ?? new { }));
        return ship;
    }

    /// <summary>
    /// Registers the ability at once, so a ship may refer to its id straight away. The sequences
    /// keep the order in which they are passed.
    /// </summary>
    public static AbilityData AddAbility(float firstCharge, float charge, params AbilityActionSequence[] sequences)
    {
        AbilityData ability = Make<AbilityData>(new
        {
            m_id = FIRST_ABILITY + AbilityStorage.Instance.Count, m_firstChargeTime = firstCharge, m_chargeTime = charge,
            m_actionSequences = sequences,
        });
        TestData.Add(AbilityStorage.Instance, ability);
        return ability;
    }

    /// <summary>An ability that stands in no ship's list, as auras lend them.</summary>
    public static AbilityData AddLentAbility(float cooldown, params AbilityActionSequence[] sequences) =>
        Fill(AddAbility(0, cooldown, sequences), new { m_tags = Tagged(AbilityTags.Type.PartOfComplexAbility) });

    /// <summary>A passive that is open at every level and, unless the fields say otherwise, always charged.</summary>
    public static int AddPassive(object fields, params AbilityActionSequence[] sequences)
    {
        // Passives count from the same first id as abilities but live in their own storage, so the
        // same number can occur in both. The caller's fields go in last and win over these
        // defaults.
        PassiveAbilityData passive = Make<PassiveAbilityData>(new
        {
            m_id = FIRST_ABILITY + PassiveAbilityStorage.Instance.Count, m_chargeTime = 0.001f, m_persistent = true,
            m_actionSequences = sequences,
        });
        TestData.Add(PassiveAbilityStorage.Instance, Fill(passive, fields));
        return passive.Id;
    }

    /// <summary>A sequence without an effect: it lands at once.</summary>
    public static AbilityActionSequence Sequence(ActionSide side, ActionTarget target, params AbilityAction[] actions) =>
        Make<AbilityActionSequence>(new { m_autoSide = side, m_autoTarget = target, m_actions = actions });

    public static AbilityActionSequence OnSelf(params AbilityAction[] actions) => Sequence(ActionSide.Self, ActionTarget.Default, actions);

    public static AbilityActionSequence OnEnemy(params AbilityAction[] actions) =>
        Sequence(ActionSide.Enemy, ActionTarget.Default, actions);

    /// <summary>A projectile at the default enemy.</summary>
    public static AbilityActionSequence Shot(params AbilityAction[] actions) => Fill(OnEnemy(actions), new { m_effect = "bolt" });

    /// <summary>An action on whatever its sequence hits.</summary>
    public static AbilityAction Action(ActionType type, string formula = "") =>
        Make<AbilityAction>(new { m_type = type, m_expression = formula });

    public static AbilityAction Damage(string formula) => Action(ActionType.Damage, formula);

    /// <summary>
    /// The kind of condition goes in as a number, the duration as text. Keys and values are two
    /// lists matched by position, so another parameter needs an entry in both.
    /// </summary>
    public static AbilityAction Condition(ConditionType type, double seconds,
        string value = "0") => Fill(Action(ActionType.ConditionAdd, value), new
    {
        m_floatParams = new[] { (int)type },
        m_params = new { m_keys = new[] { ActionParam.ConditionDuration }, m_values = new[] { $"{seconds}" } },
    });

    /// <summary>
    /// The parameters are read by position, so their order here must not change.
    /// </summary>
    public static AbilityAction Aura(AuraType type, AuraParam param, string value, ActionSide side = ActionSide.Ally) =>
        Fill(Action(ActionType.AuraAdd, value), new { m_floatParams = new[] { (int)type, (int)side, -1, (int)param } });

    /// <summary>
    /// Changes the action itself and returns it for chaining, so an action shared between sequences
    /// changes in both. A new parameter is appended and replaces nothing.
    /// </summary>
    public static AbilityAction With(this AbilityAction action, SequenceParam key, string value = "1") =>
        Fill(action, new { m_effectParams = action.EffectParams.Append(Param(key, value)) });

    public static AbilityActionSequence With(this AbilityActionSequence sequence, SequenceParam key, string value = "1") =>
        Fill(sequence, new { m_effectParams = sequence.EffectParams.Append(Param(key, value)) });

    private static AbilityActionSequence.Param Param(SequenceParam key, string value) =>
        Make<AbilityActionSequence.Param>(new { m_key = key, m_value = value });

    /// <summary>
    /// The abilities are created while the fields are evaluated, so they are stored before the ship
    /// that lists their ids. Several sequences become one active ability, not several.
    /// </summary>
    private static void AddFighter(string name, int role, params AbilityActionSequence[] active) => AddShip(name, new
    {
        m_matchmakingReady = true, m_roleId = role, m_customCritChance = -1, m_dodgeChance = 5,
        m_healthBase = 1250, m_shieldBase = 700, m_autoAttackBase = 55, m_activeAttackBase = 190,
        m_rankToChargePerRound = Table((1, 0.2f), (5, 0.6f)),
        m_autoAbilities = new[] { AddAbility(0, 1.8f, Shot(Damage("[atk]"))).Id },
        m_activeAbilities = new[] { AddAbility(7, 13, active).Id },
    });
}
