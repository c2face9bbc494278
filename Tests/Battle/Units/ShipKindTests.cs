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
        var charge = Foe.GetCharge(AbilityType.Active, 0)!;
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
        Assert.That(Fight.Defender.Units.Select(Lost), Is.EqualTo(new[] { 0, 21 }));

        Kill(Enemy(BattlePos.Back));
        Use(1);
        Assert.That(Lost(Foe), Is.EqualTo(20));
    }

    [Test]
    public void ASnowShipBesideABearThatDoesNotFreezeJustShoots()
    {
        AddShip("Bear", new { m_tagsEnum = Tagged(UnitTags.Type.PolarBear), m_autoAbilities = new[] { AddAbility(0, 99, Shot()).Id } });
        AddShip("Fox", new { m_tagsEnum = Tagged(UnitTags.Type.Snow) });
        Stage("Fox,Bear", "Dummy", RoundFeatures.AgressorAuto);
        Pass(2.5);
        Assert.That(Lost(Foe), Is.EqualTo(100));
    }

    [Test]
    public void DamageOfABossFightSaturatesInTheRoundsSum()
    {
        Stage("Dummy", "Dummy", adjust: battle => battle.Modifiers[1].SetHealth(9_000_000_000, 9_000_000_000));
        Kill(Foe);
        Runner.Finish();
        Assert.That(Fight.Defender.DamageReceivedInLastRound, Is.EqualTo(uint.MaxValue));
    }
}
