/*
 * Checks how virus conditions spread, hurt and end, by staging a small fleet against one or more
 * enemies. The set-up adds ships under the ids that the virus code knows, so a test picks its
 * fleet by name and offers a virus straight to an enemy instead of waiting for a ship to fire.
 * Damage, resist and remaining conditions are read after the ticks and kills, so the order of
 * these steps decides the outcome.
 */
using Key = Game.Data.AbilityAction.Params.Type;
using Kind = Game.Data.ConditionType;

namespace Tests;

public sealed class VirusTests : ConditionTest
{
    private Unit[] Enemies => [.. Fight.Battlefield.GetAllUnits(BattleSide.Defender)];

    [SetUp]
    public void AddVirusShips()
    {
        // The expected numbers of the tests rest on these parameters: 10 and 5 take a blow of 100
        // down to 80, 8 becomes a resist of -8 per Zhen ship, and 3 or 7 per target make 30 or 70
        // over ten seconds.
        AddVirusShip("Kris", Virus.KRIS_ID, Adding(Kind.KrisVirus, 5, 0, (Key.KrisDamageDebuff, 10), (Key.KrisDamageDebuffIncrease, 5)));
        AddVirusShip("Zhen", Virus.ZHEN_ID, Adding(Kind.ZhenVirus, 5, 0, (Key.ZhenDamageResistDebuff, 8)));
        AddVirusShip("Lynx", Virus.LYNX_ID, Adding(Kind.LynxVirus, 5, 0, (Key.DamagePerTarget, 3)));
        AddVirusShip("Plague", Virus.PLAGUE_ID, Adding(Kind.PlagueVirus, 5, 0, (Key.DamagePerTarget, 4)));
        AddVirusShip("Cutter", Virus.CUTTER_ID, Adding(Kind.CutterVirus, 5, 0, (Key.DamagePerTarget, 7)));
        AddVirusShip("Stiletto", Virus.STILETTO_ID, Adding(Kind.Ignite, 0.5, 60));
    }

    [TestCase("Lynx", Kind.LynxVirus, 4)]
    [TestCase("Zhen", Kind.ZhenVirus, 4)]
    [TestCase("Kris", Kind.KrisVirus, 4)]
    [TestCase("Cutter", Kind.CutterVirus, 1)]
    [TestCase("Dummy", Kind.LynxVirus, 1, TestName = "nothing spreads without a passive")]
    public void AVirusReachesShipsThatNobodyShotAt(string ship, Kind kind, int infected)
    {
        Stage(ship, FOUR);
        Offer(Own, Foe, kind, 10, 100, Every(1), (Key.LynxIgniteChance, 100), (Key.ZhenIgniteChance, 100), (Key.KrisVirusChance, 100));

        Tick(Foe, 3);

        // A carrier counts only with exactly one instance, so a second copy on the same ship fails
        // the case too.
        Assert.That(Enemies.Count(enemy => enemy.Conditions.GetCount(kind) == 1), Is.EqualTo(infected));
    }

    // Own value 100 over 10 s, on two enemies. A Lynx ship adds 30 for each, a Cutter ship 70.
    [TestCase("Zhen", Kind.LynxVirus, 100)]
    [TestCase("Lynx", Kind.LynxVirus, 160)]
    [TestCase("Lynx,Lynx", Kind.LynxVirus, 220)]
    [TestCase("Lynx,Cutter", Kind.LynxVirus, 160)]
    [TestCase("Cutter,Lynx", Kind.CutterVirus, 240)]
    [TestCase("Zhen,Lynx,Cutter", Kind.ZhenVirus, 100)]
    [TestCase("Zhen,Lynx,Cutter,Kris", Kind.ZhenVirus, 300, TestName = "a Kris ship lends every bonus to every virus")]
    [TestCase("Plague,Lynx,Kris", Kind.PlagueVirus, 40)]
    [TestCase("Lynx", Kind.PlagueVirus, 0)]
    public void AVirusDrawsOnTheWholeFleet(string fleet, Kind kind, int total)
    {
        Stage(fleet, FOUR);
        Offer(Own, Foe, kind, 10, 100, Every(1));
        // The second carrier makes the bonus count twice: with one Lynx ship, 100 + 2 * 30 = 160.
        Offer(Own, Enemy(BattlePos.Left), kind, 10, 100, Every(1));

        // One tick is a tenth of the duration, hence the factor of 10. The resist is read after
        // the damage and scales the total: at -8, 300 becomes 324.
        Assert.That(Cost(Foe, () => Tick(Foe)) * 10, Is.EqualTo(total * (100 - Foe.DamageResist) / 100).Within(5));
    }

    /// <summary>
    /// A Zhen ship takes 8 off for its own virus. The Lynx virus needs a Kris ship to get the same,
    /// and the Plague virus gets nothing even then.
    /// </summary>
    [TestCase("Zhen,Zhen", Kind.ZhenVirus, -16)]
    [TestCase("Lynx,Zhen", Kind.LynxVirus, 0)]
    [TestCase("Lynx,Zhen,Kris", Kind.LynxVirus, -8)]
    [TestCase("Plague,Zhen,Kris", Kind.PlagueVirus, 0)]
    public void ZhenShipsLowerTheCarriersResist(string fleet, Kind kind, int resist)
    {
        Stage(fleet, "Dummy");
        Offer(Own, Foe, kind, 10, 100, Every(1));

        Assert.That(Foe.DamageResist, Is.EqualTo(resist));
    }

    /// <summary>
    /// 100 less 10 and two steps of 5 makes 80, although five offers follow the first. A second
    /// Kris ship costs one step more.
    /// </summary>
    [TestCase("Kris", 80)]
    [TestCase("Kris,Kris", 75)]
    public void EachFurtherStrainWeakensTheCarrierOnce(string fleet, int damage)
    {
        Stage(fleet, "Dummy");
        foreach (Kind kind in (Kind[])[Kind.KrisVirus, Kind.LynxVirus, Kind.LynxVirus, Kind.ZhenVirus, Kind.PlagueVirus, Kind.KrisVirus])
            Offer(Own, Foe, kind, 60, 0, Every(10));

        Assert.That(Cost(Own, () => Cast(Foe, Fleets.OnEnemy(Fleets.Damage("100")))), Is.EqualTo(damage));
    }

    [TestCase("Kris,Dummy,Dummy", 300, 4)]
    [TestCase("Kris,Dummy", 0, 0, TestName = "a breakout needs two survivors")]
    public void EachBreakoutVirusStrikesTheWholeFleetWhenItsCasterDies(string fleet, int damage, int active)
    {
        Stage(fleet, FOUR);
        foreach (Unit enemy in Enemies.Take(3))
            Plant(enemy);
        Tick(Foe);

        // Three planted carriers give three strikes of 100 on each of the four enemies, the
        // unplanted one included.
        Kill(Own, Foe);

        Assert.That(Enemies.Select(Lost), Is.All.EqualTo(damage));
        Assert.That(Enemies.Count(enemy => enemy.Conditions.Get<KrisVirus>(Kind.KrisVirus) is { UseDebuff: true }), Is.EqualTo(active));
    }

    [Test]
    public void ABreakoutCountsAlthoughTheFirstOneHasKilledItsCarrier()
    {
        Stage("Kris,Dummy,Dummy", FOUR);
        foreach (Unit enemy in Enemies.Take(3))
        {
            Plant(enemy);
            // A Dummy has 1000 health and 500 shield, so 50 remain and a single strike of 100
            // sinks it.
            Hit(enemy, 1450);
        }

        Kill(Own, Foe);

        Assert.That(Lost(Enemy(BattlePos.Back)), Is.EqualTo(300));
    }

    [Test]
    public void ACleanseOnlySendsAWokenVirusBackToSleep()
    {
        Stage("Kris", "Dummy");
        Plant(Foe);
        // The planted virus sleeps until this second offer wakes it; 200 over 10 s then make 20 a
        // tick.
        Offer(Own, Foe, Kind.KrisVirus, 10, 200, Every(1));
        Assert.That(Cost(Foe, () => Tick(Foe)), Is.EqualTo(20));

        Offer(Foe, Foe, Kind.ZealotNoDebuff, 1);
        Tick(Foe);

        Assert.That((Cost(Foe, () => Tick(Foe)), Foe.Conditions.Has(Kind.KrisVirus)), Is.EqualTo((0, true)));
    }

    [TestCase("Lynx,Dummy", Kind.LynxVirus, false, false)]
    [TestCase("Lynx,Kris", Kind.LynxVirus, false, true)]
    [TestCase("Lynx,Dummy", Kind.LynxVirus, true, true)]
    [TestCase("Plague,Dummy", Kind.PlagueVirus, true, false)]
    [TestCase("Cutter,Dummy", Kind.CutterVirus, false, true)]
    public void SomeVirusesDieWithTheirCaster(string fleet, Kind kind, bool guarded, bool stays)
    {
        Stage(fleet, "Dummy");
        Offer(Own, Foe, kind, 10, 100, Every(1));
        // The guard has to be on before the kill, because the virus goes with its caster. It saves
        // the Lynx virus but not the Plague virus.
        if (guarded)
            Offer(Own, Foe, Kind.BlockVirusRemove, 10);

        Kill(Own, Foe);

        Assert.That(Foe.Conditions.Has(kind), Is.EqualTo(stays));
    }

    [TestCase(7, 0)]
    [TestCase(8, 120, TestName = "an ignite shorter than a second ticks once")]
    public void AStilettoVirusIgnitesAtOnceAndPoisonsLater(int level, int ignite)
    {
        Stage(BattleSetup.Parse($"Stiletto@{level},Stiletto@1", "Dummy@1"));
        Offer(Own, Foe, Kind.StilettoVirus, 4, 40, Every(1), (Key.StilettoDamageDelay, 1.5));

        // From level 8 on, 60 over 0.5 s runs at 120 a second and lands in one tick. The virus
        // waits out its delay of 1.5 s, so its 10 a second show only in the second pair of
        // seconds, as 20.
        Assert.That(Cost(Foe, () => Tick(Foe, 2)), Is.EqualTo(ignite));
        Assert.That(Cost(Foe, () => Tick(Foe, 2)), Is.EqualTo(20));
    }

    /// <summary>
    /// The given id replaces the running one of AddShip. The passive has no actions, yet the
    /// spreading depends on it.
    /// </summary>
    private static void AddVirusShip(string name, int id, AbilityAction action) => Fleets.AddShip(name, new
    {
        m_id = id,
        m_activeAbilities = new[] { Fleets.AddAbility(7, 13, Fleets.OnEnemy(Fleets.Damage("[atk]"), action)).Id },
        m_passiveAbilities = new[] { Fleets.AddPassive(new { }, Fleets.OnSelf()) },
    });

    private void Plant(Unit carrier) =>
        Offer(Own, carrier, Kind.KrisVirus, 60, 100, Every(1), (Key.KrisVirusUseOnDie, 1), (Key.KrisDeathDamage, 100));
}
