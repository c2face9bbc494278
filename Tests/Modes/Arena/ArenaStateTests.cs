/*
 * Checks what the arena's record pays, sells and forgets, using server answers made by hand.
 * BeginSeason runs before each test: it builds a league with prices and streak steps, sets the
 * record to the first battle of season 4 and shows an answer without a streak. A test that needs a
 * streak calls Answer again, which always brings the same league with it. Set stands for the
 * server moving on to another season, pick or battle.
 */
namespace Tests;

/// <summary>The arena's section of the record between two answers of the server.</summary>
public sealed class ArenaStateTests : RealContentTest
{
    private const int SEASON = 4;

    private static PlayerData Me => PlayerData.Current;
    private static ArenaState Arena => Me.ArenaState;

    private ArenaLeagueConfig m_league = null!;

    [SetUp]
    public void BeginSeason()
    {
        BeginWithEveryShip();
        m_league = new ArenaLeagueConfig
        {
            PvpPoints = 10,
            BuffPrice = new ResourcePrice(CurrencyType.Gold, 100),
            RepickPrice = new ResourcePrice(CurrencyType.Silver, 30),
            StreakRewards = [Step(3, 5), Step(2, 7), Step(5, 9)],
        };
        ArenaState.Init();
        Arena.Set(SEASON, pickNum: 1, battleNum: 1, enemy: null);
        Answer(streak: 0);
    }

    [TestCase(0, ExpectedResult = 0)]
    [TestCase(2, ExpectedResult = 5)]
    [TestCase(3, ExpectedResult = 0)]
    [TestCase(4, ExpectedResult = 7)]
    [TestCase(10, ExpectedResult = 0, TestName = "nothing lies beyond the last step")]
    public int AVictoryPaysTheStepThatItCompletes(int streak)
    {
        // The counts of the steps add up, so the steps end at 3, 3 + 2 = 5 and 5 + 5 = 10
        // victories. After a streak of 4, the fifth victory completes the second step and pays 7.
        Answer(streak);
        return Arena.GetBattleReward().Items.Sum(pack => pack.Count);
    }

    [Test]
    public void AVictoryIsPaidAndToldButNotWhenTheServerHasMovedOn()
    {
        Answer(streak: 2);
        Assert.That((Arena.Start(), Arena.Start()), Is.EqualTo((true, false)), "a battle is entered once");
        Arena.ProcessBattleResult(new BattleResult(BattleType.Arena, BattleEndType.Victory));
        // The streak of 2 and this victory make the three that Won3ArenaBattles asks for.
        Assert.That((Arena.Result, Me.Won3ArenaBattles), Is.EqualTo((ArenaState.ResultType.Victory, true)));

        Arena.Set(SEASON, 1, 2, null);
        Arena.Start();
        // The battle number moves from 2 to 3 between start and result, so the victory belongs to
        // a battle that is no longer the current one and must leave no result.
        Arena.Set(SEASON, 1, 3, null);
        Arena.ProcessBattleResult(new BattleResult(BattleType.Arena, BattleEndType.Victory));
        Assert.That(Arena.Result, Is.EqualTo(ArenaState.ResultType.None));
    }

    [Test]
    public void ABuffGrowsDearerAndEndsWithTheSeason()
    {
        ArenaConfig.Current = new ArenaConfig { BuffMult = 1.5f, BuffLimit = 2, BuffValue = 5 };
        Me.Inventory.SetResource(CurrencyType.Gold, 1000, ignoreCap: true);
        for (int i = 0; i < 3; i++)
            Arena.AddBuff(forFree: false);
        // Three purchases meet a limit of two. The first costs 100, the second 100 * 1.5 = 150,
        // and the third takes nothing. Two buffs of 5 make 10 percent.
        Assert.That((Arena.ArenaBuff!.BuffInPercent, Me.Inventory.GetResource(CurrencyType.Gold)), Is.EqualTo((10, 1000 - 100 - 150)));

        SampleModes.Show(info: null, league: null);
        Arena.ArenaBuff = null;
        Arena.AddBuff(forFree: false);
        Assert.That(Arena.ArenaBuff, Is.Null, "without a price nothing is sold");

        Arena.ArenaBuff = new PlayerBuff();
        // A new pick within the season keeps the buff; only the change of season removes it.
        Arena.Set(SEASON, 2, 1, null);
        Assert.That(Arena.ArenaBuff, Is.Not.Null);
        Arena.Set(SEASON + 1, 2, 1, null);
        Assert.That(Arena.ArenaBuff, Is.Null);
    }

    [Test]
    public void ARepickCostsItsPriceOnceUntilTheServerHasAnswered()
    {
        Me.Inventory.SetResource(CurrencyType.Silver, 100, ignoreCap: true);
        // No answer arrives between the two calls, so the second is refused and 30 of the 100
        // silver are taken once.
        Assert.That((Arena.Repick(), Arena.Repick()), Is.EqualTo((true, false)));
        Assert.That(Me.Inventory.GetResource(CurrencyType.Silver), Is.EqualTo(70));
    }

    /// <summary>
    /// The victories are counted from the end of the step before, not from the start of the streak.
    /// </summary>
    private static ArenaStreakReward Step(int victories, int gold) =>
        new() { victoryCount = victories, items = [new SecureItemPack(CurrencyStorage.Const.GoldId, gold)] };

    private void Answer(int streak) => SampleModes.Show(
        new ArenaInfoFull
            { IsActive = true, State = ServiceState.Active, StreakLength = streak, Enemy = SampleFleets.Opponent() }, m_league);
}
