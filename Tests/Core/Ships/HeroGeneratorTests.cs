/*
 * Checks how fleets and armies of a wished power are put together and how single units and whole
 * waves are scaled to a power. Setup adds four ready ships, a ready ship of rank five (VETERAN)
 * and one without the ready flag to the tables of TestData. Tests that need another choice of
 * ships install a filtered hero table before they ask the generator. The results are read back
 * through HeroPower, so the generator and the power formula are checked against each other.
 */
namespace Tests;

/// <summary>Runs without a player record, as the server does.</summary>
public sealed class HeroGeneratorTests : EngineTest
{
    private const int VETERAN = 11009;

    [SetUp]
    public void InstallTables()
    {
        TestData.Install();
        TestData.Add(HeroStorage.Instance,
            [.. Enumerable.Range(11001, 4).Select(id => TestData.Hero(new { m_id = id, m_matchmakingReady = true }))]);
        TestData.Add(HeroStorage.Instance, TestData.Hero(new { m_id = VETERAN, m_rank = 5, m_matchmakingReady = true }),
            TestData.Hero(new { m_id = 11010 }));
    }

    [Test]
    public void FleetsAreAsStrongAsAskedAndHaveNoShipTwice()
    {
        // A line reads "power: ship, ship, ...". Splitting at both signs leaves the power at index
        // 0 and the ships behind it, and the first five characters of a ship are its id.
        string[][] fleets =
            [.. ShipCommands.Fleet(["5000", "1000"]).Split('\n').Select(line => line.Split([':', ','], StringSplitOptions.TrimEntries))];

        Assert.That(fleets.Select(fleet => int.Parse(fleet[0])), Has.Exactly(1000).InRange(5000, 5500));
        Assert.That(fleets.Select(fleet => fleet.Skip(1).DistinctBy(ship => ship[..5]).Count()), Is.All.EqualTo(4));
        Assert.That(fleets.SelectMany(fleet => fleet.Skip(1)).Select(ship => int.Parse(ship[..5])).Distinct(),
            Has.Exactly(6).Items.And.None.EqualTo(VETERAN));
    }

    [Test]
    public void WithTooFewShipsTheRankRuleGoesFirstAndThenUniqueness()
    {
        // Three ships are left for four places. The veteran, which the fleets above leave out, is
        // therefore taken third, and the fourth place has to repeat a ship.
        HeroStorage.Instance.Install(
            [.. HeroStorage.Instance.Items.Where(hero => hero.Id is TestData.WINDLASS or TestData.PLUMBLINE or VETERAN)]);

        int[] ids = [.. HeroGenerator.Default.GetArmyWithPower(5000).Units.Select(unit => unit.Id)];

        Assert.That(ids[..2], Is.EquivalentTo(new[] { TestData.WINDLASS, TestData.PLUMBLINE }));
        Assert.That(ids[2], Is.EqualTo(VETERAN));
        Assert.That(HeroData.Exist(ids[3]));
    }

    [TestCase(0, false, 1, 1, 1, 0)]
    [TestCase(12900, false, 100, 5, 1, 0)]
    [TestCase(30000, false, 100, 10, 10, 0)]
    [TestCase(17300, true, 100, 10, 10, 3)]
    public void BeyondTheLevelsComeUpgradesAndThenExtraSteps(int power, bool allowExtra, int level, int upgrade, int rankUpgrade, int extra)
    {
        var unit = UnitInfo.Create(TestData.SNAG);

        // The returned power is compared instead of the asked one, because 30000 is out of reach
        // without extra steps: the unit stops at 100, 10, 10.
        int given = HeroGenerator.Default.SetTargetPower(unit, power, allowExtra);

        Assert.That((unit.Level, unit.UpgradeLevel, unit.RankUpgradeLevel, unit.ExtraUpgradeLevel),
            Is.EqualTo((level, upgrade, rankUpgrade, extra)));
        Assert.That(HeroPower.GetPower(unit), Is.EqualTo(given).Within(3));
    }

    [Test]
    public void ArmiesAreScaledInProportion()
    {
        ArmyInfo[] waves = [TestData.Wave(TestData.SNAG, -1), TestData.Wave(TestData.SNAG, TestData.SNAG, TestData.SNAG), new()];

        // The waves hold one, three and no mobs, so 8000 is split into 2000, 6000 and 0.
        HeroGenerator.MobGenerator.SetTargetPower(waves, 8000);

        Assert.That(waves.Select(HeroPower.GetPower), Is.EqualTo(new[] { 2000, 6000, 0 }).Within(10).Percent);
        Assert.That(HeroPower.GetPower(TestData.Wave(TestData.WINDLASS)), Is.Zero, "only mobs count");
        Assert.That(HeroPower.GetIntPowerForUI(new HeroInstanceDeck()), Is.Zero);
    }

    [Test]
    public void ThreadsAndTheStartUpRoutineAgree()
    {
        static float PowerAt(int maxLevel) =>
            HeroPower.GetPower([.. HeroGenerator.ConvertArmyToHeroes(HeroGenerator.GetHeroGenerator(maxLevel).GetArmyWithPower(900))
                .OfType<HeroInstance>()]);
        HeroStorage.Instance.Install([.. HeroStorage.Instance.Items.Where(hero => hero.Id != VETERAN)]);

        // Generators for a hundred level caps are requested from several threads at once.
        // AsOrdered keeps the results in the order of the caps, so they can be compared one by one
        // with the later sequential run.
        float[] raced = [.. Enumerable.Range(1, 100).AsParallel().AsOrdered().Select(PowerAt)];
        HeroStorage.Instance.Install(HeroStorage.Instance.Items);
        HeroGenerator.InitSync();

        Assert.That(raced, Is.EqualTo(Enumerable.Range(1, 100).Select(PowerAt)));
    }

    /// <summary>
    /// The halves 500.5 and 501.5 both go to their even neighbour, 500 and 502.
    /// </summary>
    [TestCase(1001, ExpectedResult = 500)]
    [TestCase(1003, ExpectedResult = 502)]
    public int TheFirstOpponentIsHalvedToAnEvenNumber(int power) => BattleHelper.RecalculateFirstTimeBattleOpponentBattlePower(power);
}
