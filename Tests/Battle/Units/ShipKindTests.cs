/*
 * Tests behaviour that hangs on a ship's tags or on one particular id: resisted charge changes,
 * shared crit stacks, follow-up abilities, a freeze carried by another ship's shot and a festive
 * bonus. Most tests register a design with the tag, stage it, cast or let time pass, and compare
 * with a case where the tag or a partner is absent. The host and the designs are set before Stage,
 * which builds the units from them.
 */
using static Tests.Fleets;
using static Tests.Records;

namespace Tests;

/// <summary>The rules that unit tags and fixed ids switch on.</summary>
public sealed class ShipKindTests : BattleTest
{
    [TestCase(UnitTags.Type.Snow, "-2", 6)]
    [TestCase(UnitTags.Type.ChargeChangeResist, "-2", 4)]
    [TestCase(UnitTags.Type.ChargeChangeResist, "2", 2)]
    [TestCase(UnitTags.Type.HalloweenBoss, "2", 4)]
    public void AChargeChangeLeaves(UnitTags.Type tag, string seconds, float timeLeft)
    {
        AddShip("Target", new { m_tagsEnum = Tagged(tag) });
        Stage("Dummy", "Target");
        AbilityCharge charge = Foe.GetCharge(AbilityType.Active, 0)!;
        // Three of the 7 s are filled in, so 4 remain. A drain of 2 then gives 6 and a gift of 2
        // gives 2; a result of 4 means the change was refused.
        charge.AddTimeRaw(3);

        Cast(Own, OnEnemy(Action(ActionType.AbilityChargeChange, seconds)));

        Assert.That(charge.TimeLeft, Is.EqualTo(timeLeft));
    }

    [Test]
    public void PassiveHitsStackCritChanceForAllShipsOfTheDesign()
    {
        int passive = AddPassive(new { }, OnSelf(Aura(AuraType.IncreaseParam, AuraParam.CritChance, "40")));
        AddShip("Stacker", new { m_tagsEnum = Tagged(UnitTags.Type.EnableCritChanceStack), m_passiveAbilities = new[] { passive } });
        Stage("Stacker,Stacker", "Stacker");
        static float Ask(Unit unit, AbilityType type) => BattleCalculator.StackCritChance(unit, type, 0);

        // The order of the calls matters, since each passive question adds 40 to the stack. The
        // ally on the same side reads the first 40, the same design on the other side reads 0, and
        // the third passive call would make 120 but is cut to 100.
        float[] chances =
        [
            Ask(Own, AbilityType.Passive), Ask(Ally(BattlePos.Left), AbilityType.Auto), Ask(Foe, AbilityType.Auto),
            Ask(Own, AbilityType.Passive), Ask(Own, AbilityType.Passive),
        ];

        Assert.That(chances, Is.EqualTo(new[] { 40, 40, 0, 80, 100 }));
    }

    [Test]
    public void AFollowUpStrikesWhomTheFirstAbilityStruckWhileThatOneLives()
    {
        int opener = AddAbility(0, 5, Sequence(ActionSide.Enemy, ActionTarget.Far, Damage("1"))).Id;
        // The follow-up is recognised by its fixed id, so it is put into the storage by hand under
        // that number.
        TestData.Add(AbilityStorage.Instance, Make<AbilityData>(new { m_id = 4420, m_actionSequences = new[] { OnEnemy(Damage("20")) } }));
        AddShip("Heron", new { m_activeAbilities = new[] { opener, 4420 } });
        Stage("Heron", "Dummy,,,Dummy");
        void Use(int index)
        {
            Fight.Agressor.UseAbility(BattlePos.Front, false, index);
            Pass(0.5);
        }

        Use(0);
        Use(1);
        // The opener aims at the far ship, and the follow-up, which would normally strike the
        // front, goes after it: 1 + 20 = 21 at the back and nothing in front.
        Assert.That(Fight.Defender.Units.Select(Lost), Is.EqualTo(new[] { 0, 21 }));

        // Once the marked ship is dead the follow-up falls back to its own aim and hits the front
        // for 20.
        Kill(Enemy(BattlePos.Back));
        Use(1);
        Assert.That(Lost(Foe), Is.EqualTo(20));
    }

    [TestCase("Bear,Fox", "Dummy,Dummy,Dummy", ExpectedResult = "Left")]
    [TestCase("Bear,Fox", ",,Dummy,Dummy", ExpectedResult = "Back")]
    [TestCase("Bear,,,Fox", "Dummy,,,Dummy", ExpectedResult = "Front", TestName = "the front shields the back from a freeze")]
    [TestCase("Bear,Dummy", "Dummy,Dummy", ExpectedResult = "", TestName = "only snow ships carry the freeze")]
    [TestCase("Dummy,Fox", "Dummy,Dummy", ExpectedResult = "", TestName = "no bear, no freeze")]
    public string TheShotOfASnowShipCarriesTheBearsFreezeTo(string attackers, string defenders)
    {
        // The freeze belongs to the bear's gun, but the fox's shot has to deliver it. The case of
        // a bear beside a Dummy shows that the bear's own gun freezes nobody within the 3 s that
        // are run.
        int freezingGun = AddAbility(0, 99, Shot(Damage("1"), Condition(ConditionType.DamageDebuff, 5, "0.2"))).Id;
        AddShip("Bear", new { m_tagsEnum = Tagged(UnitTags.Type.PolarBear), m_autoAbilities = new[] { freezingGun } });
        AddShip("Fox", new { m_tagsEnum = Tagged(UnitTags.Type.Snow) });
        Stage(attackers, defenders, RoundFeatures.AgressorAuto);
        Pass(3);
        IEnumerable<Unit> frozen = Fight.Defender.Units.Where(unit => unit.Conditions.Has(ConditionType.DamageDebuff));
        // With nobody frozen the join gives an empty string, which is what the last two cases
        // expect.
        return string.Join(' ', frozen.Select(unit => unit.Cell!.Position));
    }

    [TestCase("Reveller", "Dummy,Pumpkin", 1, 110)]
    [TestCase("Reveller", "Dummy,Pumpkin", 0, 100)]
    [TestCase("Reveller", "Dummy/Pumpkin", 1, 100)]
    [TestCase("Dummy", "Dummy,Pumpkin", 1, 100)]
    public void TheFestiveSkinOfOneHeroCountsInTheWaveOfTheAutumnBoss(string attacker, string defenders, int skin, int lost)
    {
        // The bonus of 10 % needs three things together: this hero id, a skin index above 0 and
        // the boss in the current wave. Each further case takes one away, and the slash does so by
        // moving the boss to the second wave.
        HeroData reveller = AddShip("Reveller", new { m_id = 19051, m_skins = new[] { new UnitDataBase.SkinData() } });
        AddShip("Pumpkin", new { m_tagsEnum = Tagged(UnitTags.Type.HalloweenBoss) });
        HeroInstance owned = HeroInstance.Create(reveller.Id, 1)!;
        owned.SkinIndex = skin;
        BattleHost.Current = new OwnerHost(owned);
        Stage(attacker, defenders);

        Cast(Own, OnEnemy(Damage("100")));

        Assert.That(Lost(Foe), Is.EqualTo(lost));
    }

    [TestCase(UnitTags.Type.WakizashiAe, AbilityChargeState.Available, 2)]
    [TestCase(UnitTags.Type.Snow, AbilityChargeState.Preparing, 0)]
    public void OnlyAWakizashiDrainsAnAbilityThatIsBeingPrepared(UnitTags.Type tag, AbilityChargeState state, float timeLeft)
    {
        AddShip("Drainer", new { m_tagsEnum = Tagged(tag) });
        Stage("Drainer", "Dummy");
        AbilityCharge charge = Foe.GetCharge(AbilityType.Active, 0)!;
        // A cast in preparation has no time left to wait. The tagged ship's -2 breaks it off and
        // leaves 2 s, while from any other ship the state and the 0 stay as they are.
        charge.State = AbilityChargeState.Preparing;

        Cast(Own, OnEnemy(Action(ActionType.AbilityChargeChange, "-2")));

        Assert.That((charge.State, charge.TimeLeft), Is.EqualTo((state, timeLeft)));
    }

    [Test]
    public void ASnowShipBesideABearThatDoesNotFreezeJustShoots()
    {
        // This bear's gun carries no freeze, so the fox has nothing to pass on, and its shot must
        // still do the plain 100.
        AddShip("Bear", new { m_tagsEnum = Tagged(UnitTags.Type.PolarBear), m_autoAbilities = new[] { AddAbility(0, 99, Shot()).Id } });
        AddShip("Fox", new { m_tagsEnum = Tagged(UnitTags.Type.Snow) });
        Stage("Fox,Bear", "Dummy", RoundFeatures.AgressorAuto);
        Pass(2.5);
        Assert.That(Lost(Foe), Is.EqualTo(100));
    }

    [Test]
    public void DamageOfABossFightSaturatesInTheRoundsSum()
    {
        // 9 billion is more than a uint can hold, so the round's sum must stop at 4,294,967,295
        // and not wrap round to a small number.
        Stage("Dummy", "Dummy", adjust: battle => battle.Modifiers[1].SetHealth(9_000_000_000, 9_000_000_000));
        Kill(Foe);
        Runner.Finish();
        Assert.That(Fight.Defender.DamageReceivedInLastRound, Is.EqualTo(uint.MaxValue));
    }

    /// <summary>
    /// Supplies the player's own copy of the hero, which is where the chosen skin is recorded.
    /// </summary>
    private sealed class OwnerHost(HeroInstance hero) : BattleHost
    {
        public override IEnumerable<HeroInstance> OwnedHeroes => [hero];
    }
}
