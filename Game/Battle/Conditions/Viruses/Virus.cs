using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>
/// What the fleet of its caster gives to one virus. The virus ships, wrecks included, are counted when it is built,
/// and their numbers are read from their first active ability; of several ships of a design the first one decides.
/// </summary>
public sealed class Virus
{
    public const int KRIS_ID = 15277;
    public const int ZHEN_ID = 15137;
    public const int LYNX_ID = 14479;
    public const int PLAGUE_ID = 14717;
    public const int CUTTER_ID = 17470;
    public const int STILETTO_ID = 12837;

    private const int STILETTO_IGNITE_LEVEL = 8;
    private const float STILETTO_IGNITE_TICK = 1;

    private readonly float m_duration;
    private int m_krisCount;
    private int m_zhenCount;
    private int m_lynxCount;
    private int m_cutterCount;
    private int m_stilettoCount;
    private int m_damageDebuff;
    private int m_damageResistDebuff;
    private float m_stilettoIgniteDuration;
    private int m_debuffedBy; // one bit for each strain that has raised the damage debuff

    /// <summary>Also tells the viruses already on the target that one of <paramref name="conditionType"/> is coming.</summary>
    public Virus(Unit caster, Unit target, float duration, ConditionType conditionType)
    {
        Caster = caster;
        Target = target;
        m_duration = duration;
        if (!caster.Conditions.IsBlockedByInquisitor())
        {
            foreach (Unit ship in caster.GetOwnFleet())
                ProcessVirusShip(ship);
        }

        foreach (ConditionType strain in VirusCondition.Strains)
        {
            if (target.Conditions.Get<VirusCondition>(strain) is { IsActive: true } held)
                held.Virus.UpdateKrisDamageDebuff(conditionType);
        }
    }

    public Unit Caster { get; }
    public Unit Target { get; }

    public bool HasKris => m_krisCount > 0;
    public bool HasZhen => m_zhenCount > 0;
    public bool HasLynx => m_lynxCount > 0;
    public bool HasPlague { get; private set; }
    public bool HasCutter => m_cutterCount > 0;
    public bool HasStiletto => m_stilettoCount > 0;

    /// <summary>The fraction of its damage that the carrier loses.</summary>
    public float KrisDamageDebuff => Math.Clamp(m_damageDebuff / 100f, 0, 1);
    public int KrisDamageDebuffIncrease { get; private set; }

    public int ZhenDamageResistDebuff =>
        Caster.PassiveAbilities.Count > 0 && (Caster.IsDead || Caster.CanUsePassiveAbility) ? m_zhenCount * m_damageResistDebuff : 0;

    // These three are amounts for the whole duration.
    public float LynxDamagePerTarget { get; private set; }
    public float PlagueDamagePerTarget { get; private set; }
    public float CutterDamagePerTarget { get; private set; }

    public int LynxTotalDamage => HasLynx ? (int)(LynxDamagePerTarget * GetTargetsCount(m_lynxCount) + 0.5f) : 0;
    public int CutterTotalDamage => HasCutter ? (int)(CutterDamagePerTarget * GetTargetsCount(m_cutterCount) + 0.5f) : 0;
    public int StilettoIgniteDamage { get; private set; }

    /// <summary>Jumping and growing are the work of the caster's passive ability.</summary>
    public bool CanSpread => Caster.Battlefield != null && Caster.PassiveAbilities.Count > 0 && Caster.CanUsePassiveAbility;

    /// <summary>The living enemies that the caster has infected, times <paramref name="casterCount"/>.</summary>
    public int GetTargetsCount(int casterCount)
    {
        if (!CanSpread)
            return 0;

        int infected = 0;
        foreach (Unit enemy in Caster.GetEnemyFleet())
        {
            if (!enemy.IsDead && IsInfectedByCaster(enemy))
                infected++;
        }

        return casterCount * infected;
    }

    /// <summary>Raises the damage debuff by a step, once for each strain. Kris viruses count only in a fleet of two Kris ships.</summary>
    public void UpdateKrisDamageDebuff(ConditionType type)
    {
        int strain = VirusCondition.Strains.IndexOf(type);
        int shipsNeeded = type == ConditionType.KrisVirus ? 2 : 1;
        if (strain < 0 || m_krisCount < shipsNeeded || (m_debuffedBy & (1 << strain)) != 0)
            return;

        m_debuffedBy |= 1 << strain;
        m_damageDebuff += KrisDamageDebuffIncrease;
    }

    /// <summary>Sets the carrier alight for a Stiletto virus, and for any other where a Kris ship links it to the Stiletto ships.</summary>
    public void TryStartStilettoIgnite(bool stiletto)
    {
        if (!(HasKris || stiletto) || StilettoIgniteDamage == 0 || m_stilettoIgniteDuration <= 0)
            return;

        if (Caster is not { Level: >= STILETTO_IGNITE_LEVEL, ActiveAbility: { } ability })
            return;

        float tickTime = Math.Min(STILETTO_IGNITE_TICK, m_stilettoIgniteDuration);
        var ignite = new Ignite(m_stilettoCount * StilettoIgniteDamage, Caster, Target, m_stilettoIgniteDuration, tickTime, ability);
        Target.Conditions.Add(ignite, Caster, UnitActionCause.ActiveAbility);
    }

    private static IEnumerable<(AbilityAction Action, AbilityBase Ability)> GetActions(Unit ship) =>
        ship.ActiveAbility is AbilityBase { IData: { } data } ability
            ? data.ActionSequences.SelectMany((_, index) => ability.GetAbilityActions(index)!).Select(action => (action, ability))
            : [];

    private bool IsInfectedByCaster(Unit unit)
    {
        foreach (ConditionIn entry in unit.Conditions.Entries)
        {
            if (entry.Condition is VirusCondition { IsActive: true } virus and not PlagueVirus && virus.Caster == Caster)
                return true;
        }

        return false;
    }

    private void ProcessVirusShip(Unit ship)
    {
        switch (ship.Data.Id)
        {
            case KRIS_ID:
                m_krisCount++;
                ReadKris(ship);
                break;
            case ZHEN_ID:
                m_zhenCount++;
                ReadZhen(ship);
                break;
            case LYNX_ID:
                m_lynxCount++;
                LynxDamagePerTarget = ReadDamagePerTarget(ship, LynxDamagePerTarget);
                break;
            case PLAGUE_ID:
                HasPlague = true;
                PlagueDamagePerTarget = ReadDamagePerTarget(ship, PlagueDamagePerTarget);
                break;
            case CUTTER_ID:
                m_cutterCount++;
                CutterDamagePerTarget = ReadDamagePerTarget(ship, CutterDamagePerTarget);
                break;
            case STILETTO_ID:
                m_stilettoCount++;
                ReadStiletto(ship);
                break;
        }
    }

    private void ReadKris(Unit ship)
    {
        foreach ((AbilityAction action, AbilityBase ability) in GetActions(ship)
            .TakeWhile(_ => m_damageDebuff <= 0 && KrisDamageDebuffIncrease <= 0))
        {
            m_damageDebuff = action.TryGetInt(Key.KrisDamageDebuff, ship, Target, ability);
            KrisDamageDebuffIncrease = action.TryGetInt(Key.KrisDamageDebuffIncrease, ship, Target, ability);
        }
    }

    private void ReadZhen(Unit ship)
    {
        foreach ((AbilityAction action, AbilityBase ability) in GetActions(ship).TakeWhile(_ => m_damageResistDebuff <= 0))
            m_damageResistDebuff = action.TryGetInt(Key.ZhenDamageResistDebuff, ship, Target, ability);
    }

    private float ReadDamagePerTarget(Unit ship, float damage)
    {
        foreach ((AbilityAction action, AbilityBase ability) in GetActions(ship).TakeWhile(_ => damage <= 0))
            damage = action.TryGetFloat(Key.DamagePerTarget, ship, Target, ability) * m_duration * (1 + Caster.Modifiers.DamageOverTime);

        return damage;
    }

    private void ReadStiletto(Unit ship)
    {
        foreach ((AbilityAction action, AbilityBase ability) in GetActions(ship).TakeWhile(_ => StilettoIgniteDamage < 1))
        {
            if (action.Type != ActionType.ConditionAdd || (ConditionType)action.GetConditionType() != ConditionType.Ignite)
                continue;

            StilettoIgniteDamage = (int)AbilityProcessor.GetResult(action.Expression, ship, Target, ability, true);
            m_stilettoIgniteDuration = action.TryGetFloat(Key.ConditionDuration, ship, Target, ability);
        }
    }
}
