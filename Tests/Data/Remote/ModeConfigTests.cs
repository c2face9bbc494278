/*
 * Checks the arithmetic and lookups of the game mode configs: arena points, opponents and
 * brackets, grand arena leagues, crusade opponents, clan bosses, clan war seasons and event boss
 * prices. Most cases set a few round numbers on a config and compare the answer at a boundary, so
 * the rows show which ends are inclusive and how results are rounded or capped. Clan boss tests go
 * through Describe, which joins three values into one string.
 */
namespace Tests;

public sealed class ModeConfigTests : DataTest
{
    /// <summary>
    /// Builds a new league on each read, so a test that compares entries by IndexOf has to hold one
    /// instance in a local.
    /// </summary>
    private static ArenaLeagueConfig Arena => new()
    {
        MinPower = 1000,
        MaxPower = 3000,
        PvpPoints = 5,
        PvpPointsMultiplierShift = 0.5f,
        EnemyDefaultMinPower = -10,
        EnemyDefaultMaxPower = 10,
        EnemyPowerShift = 5,
        StreakRewards = [new(), new(), new() { victoryCount = 3 }],
        LeagueRewards = [new() { count = 3 }, new(), new() { count = 2 }],
    };

    /// <summary>
    /// A win gives 5 * (1 + 0.5 * streak): a streak of 1 gives 7.5, rounded to 8, and two losses
    /// bring it to 6. With 3 and 9 the penalty would fall below the base, so 5 remains. Negative
    /// streaks and losses count as 0.
    /// </summary>
    [TestCase(0, 0, ExpectedResult = "5 5")]
    [TestCase(1, 2, ExpectedResult = "8 6")]
    [TestCase(3, 9, ExpectedResult = "12 5", TestName = "12.5 goes to the even neighbour, and losses never take the base")]
    [TestCase(-1, -4, ExpectedResult = "5 5")]
    public string AVictoryIsWorth(int streak, int losses) => $"{Arena.GetPoints(streak)} {Arena.GetPointsWithPenalty(streak, losses)}";

    [TestCase(999.9f, ExpectedResult = false)]
    [TestCase(1000, ExpectedResult = true)]
    [TestCase(3000, ExpectedResult = false)]
    public bool AnArenaLeagueHasItsLowerEnd(float power) => Arena.Match(power);

    [Test]
    public void ArenaOpponentsRiseWithTheStreak()
    {
        // The percentages move by 5 for each win: -10 + 2 * 5 = 0 leaves 1001 as the minimum, and
        // 10 + 2 * 5 = 20 makes the maximum 1201.2.
        Assert.That((Arena.GetEnemyMinPower(1001, 2), Arena.GetEnemyMaxPower(1001, 2)), Is.EqualTo((1001f, 1201.2f)).Within(0.01f));
        Assert.That(Arena.GetMaxStreak(), Is.EqualTo(5));
    }

    /// <summary>
    /// Ranks start at 0. The first bracket covers 0 to 2 and the third 3 to 4; rank 5 is past them,
    /// so the reward is null and start is the number of places passed.
    /// </summary>
    [TestCase(2, ExpectedResult = "0 at 0")]
    [TestCase(3, ExpectedResult = "2 at 3", TestName = "a bracket without places is passed over")]
    [TestCase(5, ExpectedResult = "-1 at 5")]
    public string ThePlaceDecidesTheBracket(int rank)
    {
        ArenaLeagueConfig league = Arena;
        ArenaLeagueReward? reward = league.GetSeasonReward(rank, out int start);
        return $"{(reward == null ? -1 : league.LeagueRewards.IndexOf(reward))} at {start}";
    }

    [Test]
    public void OnlyAPriceThatIsSetToNothingIsReplaced()
    {
        var league = new ArenaLeagueConfig { BuffPrice = null! };
        ArenaLeagueConfig read = Rududa.Deserialize<ArenaLeagueConfig>(Rududa.Serialize(league))!;
        Assert.That(read.RepickPrice, Is.TypeOf<FreePrice>());
        Assert.That(read.BuffPrice, Is.TypeOf<ResourcePrice>().With.Property(nameof(ResourcePrice.Count)).EqualTo(50));
    }

    /// <summary>
    /// The leagues are out of order on purpose of the case: GetData picks the lowest Rank above the
    /// player's, so Rank is an exclusive upper end.
    /// </summary>
    [TestCase(0, ExpectedResult = 10)]
    [TestCase(10, ExpectedResult = 100)]
    [TestCase(99, ExpectedResult = 100)]
    [TestCase(100, ExpectedResult = 500)]
    [TestCase(10_000, ExpectedResult = 500, TestName = "the last league has no end")]
    public int TheGrandArenasLeague(int rank) =>
        new GrandArenaConfig { Leagues = [new() { Rank = 100 }, new() { Rank = 500 }, new() { Rank = 10 }] }.GetData(rank).Rank;

    [TestCase(1000, 0, ExpectedResult = 900)]
    [TestCase(1000, 5, ExpectedResult = 1000)]
    [TestCase(1001, 0, ExpectedResult = 900, TestName = "900.9 is cut")]
    public int ACrusadesOpponents(float power, int stage) =>
        new CrusadeLeagueConfig { EnemyDefaultMinPower = -10, EnemyPowerShift = 2 }.GetMinEnemyPower(power, stage);

    /// <summary>
    /// Health and shield each start from half of DefaultHealth, and power from its own 3000, which
    /// a larger health leaves alone. The debuff is a share taken off, so 2 ends at 0 and not below.
    /// In the huge case the result must be exact at a size where a float can't hold each whole
    /// number.
    /// </summary>
    [TestCase(3, 2, 0, ExpectedResult = "2550 2550 4200")]
    [TestCase(-1, 1, 0, ExpectedResult = "1500 1500 3000")]
    [TestCase(1, 1, 0.5f, ExpectedResult = "750 750 1500")]
    [TestCase(1, 1, 2, ExpectedResult = "0 0 0")]
    [TestCase(1, 1, 0.1f, 100_000_000u, ExpectedResult = "45000000 45000000 2700", TestName = "a tenth less of a huge boss is a tenth")]
    public string AClanBossGrows(int cycle, int decks, float debuff, uint health = 3000) =>
        Describe(new ClanBossData { DefaultHealth = health }, cycle, decks, debuff);

    /// <summary>
    /// A formula that can't be evaluated acts as a multiplier of 1. One that can is kept in range:
    /// -1 gives 0, and 1500 * 100000000 stops at 2000000000, which still fits an int.
    /// </summary>
    [TestCase("1 +", ExpectedResult = "1500 1500 3000")]
    [TestCase("[moon] * 2", ExpectedResult = "1500 1500 3000")]
    [TestCase("-1", ExpectedResult = "0 0 0")]
    [TestCase("100000000", ExpectedResult = "2000000000 2000000000 2000000000")]
    public string ABadFormulaLeavesTheBaseValue(string formula) =>
        Describe(new ClanBossData { FuncHealthMultiplier = formula, FuncPowerMultiplier = formula }, 1, 1, 0);

    /// <summary>
    /// The count is capped before it is multiplied: 5 times become MaxCount 3, and 3 * 10 percent
    /// is 0.3. Cycle 2 has no entry in Debuffs and so no debuff.
    /// </summary>
    [TestCase(1, 5, ExpectedResult = 0.3f)]
    [TestCase(2, 5, ExpectedResult = 0f)]
    [TestCase(0, -1, ExpectedResult = 0f)]
    public float CompletedCyclesWeakenTheClanBoss(int cycle, int times) =>
        new ClansData { Debuffs = [new() { MaxCount = 3, HealthPercent = 10 }] }.GetDurabilityDebuff01(cycle, times);

    /// <summary>
    /// A season runs 3600 seconds, from 1000 to 4600, and neither end counts as inside. Battles
    /// come 300 seconds after the start and then 900 apart, hence 1300 and 2200. An answer of -1
    /// means there is none, and the schedule need not be sorted.
    /// </summary>
    [TestCase(1000, ExpectedResult = "-1 9000 1300")]
    [TestCase(1001, ExpectedResult = "4600 9000 1300")]
    [TestCase(1300, ExpectedResult = "4600 9000 2200", TestName = "whoever comes too late for these battles waits for the next")]
    [TestCase(4600, ExpectedResult = "-1 9000 9300")]
    [TestCase(9000, ExpectedResult = "-1 -1 9300")]
    [TestCase(99000, ExpectedResult = "-1 -1 -1")]
    public string TheClanWarsSeason(int now)
    {
        var war = new ClanWarConfig { SeasonSchedule = [new() { StartUnixTime = 9000 }, new() { StartUnixTime = 1000 }] };
        return $"{war.GetSeasonEndTime(now)} {war.GetNextSeasonStartTime(now)} {war.GetNextBattleTime(now)}";
    }

    [Test]
    public void TheEventBosssPricesComeFromItsTables()
    {
        ImmortalEventBossConfig boss = ImmortalEventBossConfig.DefaultConfig;
        Assert.That(boss.GetBuffPriceAtLevel(2).GetPriceString(), Is.EqualTo("30[Symbol_Gold]"));
        Assert.That(boss.GetTryPrice(1)!.GetPriceString(), Is.EqualTo("25[Symbol_Gold]"));
        // The upper bound in the message is exclusive: index 2 is the last that has a price.
        Assert.That(() => boss.GetBuffPriceAtLevel(3), Throws.Exception.With.Message.EqualTo("Index must be between 0 and 3 but was 3"));
    }

    private static string Describe(ClanBossData boss, int cycle, int decks, float debuff) =>
        $"{boss.GetMaxHealth(cycle, decks, debuff)} {boss.GetMaxShield(cycle, decks, debuff)} {boss.GetPower(cycle, decks, debuff)}";
}
