/*
 * Runs series of the grand arena by handing finished results to the record, so no battle is really
 * fought. A series needs decks, an answer that contains the opponent, and that opponent's id as
 * the selected one, before Start takes a life. After that, ProcessBattleResult is called for as
 * long as IsBattleActive holds. The other tests change the static ArenaConfig or the record
 * itself, to see what a rank, a restart or a new season does to them.
 */
using Outcome = Game.Modes.GrandArenaState.ResultType;

namespace Tests;

/// <summary>Series of battles in the grand arena, fleet against fleet.</summary>
public sealed class GrandArenaStateTests : RealContentTest
{
    private static PlayerData Me => PlayerData.Current;
    private static GrandArenaState Series => Me.GrandArenaState;

    [SetUp]
    public void BeginSeason()
    {
        BeginWithEveryShip();
        GrandArenaState.Init();
        GrandArenaState.ArenaConfig.ChampionAdvantageEnabled = false;
        // A series takes one of these three, which is why two are expected after a start.
        Series.Lives = 3;
    }

    // "A" and "-" are fleets with and without ships; "w", "l" and "q" are battles that are won, lost and left.
    [TestCase("A", "A", "w", ExpectedResult = "Victory after 1")]
    [TestCase("A", "A", "q", ExpectedResult = "Defeat after 1")]
    [TestCase("AA", "AA", "wl", ExpectedResult = "Draw after 2")]
    [TestCase("AAA", "AAA", "ww", ExpectedResult = "Victory after 2", TestName = "two victories decide three battles")]
    [TestCase("AAA", "AAA", "wq", ExpectedResult = "Defeat after 2", TestName = "who leaves a battle has lost them all")]
    [TestCase("A-A", "AAA", "wl", ExpectedResult = "Defeat after 2", TestName = "an empty fleet loses without a battle")]
    [TestCase("AA", "A-", "l", ExpectedResult = "Draw after 1", TestName = "a missing opponent is beaten without a battle")]
    [TestCase("--A", "AAA", "", ExpectedResult = "Defeat after 0", TestName = "empty fleets decide before the first battle")]
    public string ASeriesEndsAsItsBattlesDo(string own, string others, string battles)
    {
        // One fleet gives the league of value 0 and three give that of value 2, so this relies on
        // the enum's values following the number of fleets.
        var league = (LeagueType)(own.Length - 1);
        GrandArenaState.ArenaConfig.Leagues = [new GrandLeagueData { Rank = 100, Type = league }];
        // The index chooses both the deck and the ship, so no ship stands in two decks. A "-"
        // leaves its deck empty.
        foreach ((int i, char fleet) in own.Index().Where(entry => entry.Item == 'A'))
            Me.HeroCollection.GrandArenaAttackDecks[i].Add(Me.HeroCollection.Heroes[i].Id);
        var opponent = new PlayerLeaderboardInfo(SampleFleets.Opponent(), rank: 5, scores: 10)
        {
            ClientId = 50,
            Decks = [.. others.Select(fleet => fleet == 'A' ? SampleFleets.Deck(1) : new HeroInstanceDeck())],
        };
        SampleModes.Show(new GrandArenaInfo { State = ServiceState.Active, Enemies = [opponent] });
        Series.SelectedEnemyId = opponent.ClientId;

        bool isEntered = Series.Start();
        // The life is taken even when empty fleets decide the series at once. Start then answers
        // false, as for "--A", whose list of battles is empty.
        Assert.That((isEntered, Series.Lives), Is.EqualTo((battles.Length > 0, 2)));
        int fought = 0;
        // The record decides when the series ends, and the list must hold a letter for each battle
        // it asks for, or the index would run past its end. For "A-A" the middle fleet loses
        // unfought, then "w" and "l" make one victory of three: a defeat after 2.
        while (Series.IsBattleActive)
        {
            BattleEndType end =
                battles[fought++] switch { 'w' => BattleEndType.Victory, 'l' => BattleEndType.Defeat, _ => BattleEndType.Quit };
            Series.ProcessBattleResult(new BattleResult(BattleType.GrandArena, end));
        }

        return $"{Series.Result} after {fought}";
    }

    // The best fifty may have their fleets change places.
    [TestCase(LeagueType.TRIPLE, 50, ExpectedResult = true)]
    [TestCase(LeagueType.TRIPLE, 51, ExpectedResult = false)]
    [TestCase(LeagueType.DOUBLE, 5, ExpectedResult = false, TestName = "two fleets never change places")]
    public bool APlayerIsToldWhoseFleetsMayChangePlaces(LeagueType league, int rank)
    {
        GrandArenaState.ArenaConfig.ChampionAdvantageEnabled = true;
        GrandArenaState.ArenaConfig.Leagues = [new GrandLeagueData { Rank = 100, Type = league }];
        return GrandArenaState.IsOrderUnknown(rank);
    }

    [Test]
    public void ASeriesThatARestartHasEndedIsLostAndAnotherCanBegin()
    {
        SampleModes.GrandArenaSeries();
        GrandArenaDebriefingWindow.BattlePreloadRequested = true; // from its second battle on
        Series.OnRestart();
        // The series was still open, so the restart counts it as lost and CheckNews has something
        // to report. Afterwards no battle may wait for the debriefing window, although its flag
        // was set above.
        Assert.That((Series.CheckNews(), Series.Result), Is.EqualTo((true, Outcome.Defeat)));
        Assert.That(BattleCore.GetMode(BattleType.GrandArena).Look.WaitsForWindow, Is.False);
        Assert.That(Series.Start(), Is.True);
    }

    [Test]
    public void ANewSeasonFillsLivesUpAndSellsThemAfresh()
    {
        GrandArenaState.ArenaConfig.Lives = 20;
        Series.Season = 1;
        Series.Lives = 23;
        Series.LivesPurchases = 2;
        // The season is the same, so neither the lives nor the count of purchases may change.
        Series.ApplyInfo(new GrandArenaInfo { Season = 1 });
        Assert.That((Series.Lives, Series.LivesPurchases), Is.EqualTo((23, 2)));
        Series.ApplyInfo(new GrandArenaInfo { Season = 2 });
        // A new season forgets the purchases but takes no lives away: 23 stay, though the season
        // grants only 20. With 4 left, the next season fills them up to 20.
        Assert.That((Series.Lives, Series.LivesPurchases), Is.EqualTo((23, 0)));
        Series.Lives = 4;
        Series.ApplyInfo(new GrandArenaInfo { Season = 3 });
        Assert.That(Series.Lives, Is.EqualTo(20));
    }
}
