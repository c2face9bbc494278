/*
 * Plays arena seasons against the test server in the role of the game: m_arena is what the game
 * remembers, and each question sends it along. Tell reports the outcome of a battle, and Ask
 * fetches the arena's state and takes over the numbers of season, pick and battle that name the
 * next battle. The server tells a new report from a repeated one by these numbers, so m_arena must
 * change only through an answer that arrived. Begin loads the content, opens the arena event and
 * commits a level 1 record before a test asks anything.
 */
using Server;

namespace Tests;

/// <summary>The arena as the server plays it, asked as the game asks.</summary>
public sealed class ArenaTests : ServerTest
{
    private const int DAY = 86400;

    private ArenaState m_arena = null!;
    private BareClient m_player = null!;

    [SetUp]
    public void Begin()
    {
        GameContent.Load();
        Control("event Arena");
        Assert.That(PlayerStart.Begin());
        m_player = Player();
        Assert.That(m_player.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord("A", level: 1)).As<bool>());
        m_arena = new ArenaState();
    }

    [TearDown]
    public void End() => m_player.Dispose();

    [Test]
    public void AnOutcomeCountsOnceHoweverOftenItIsTold()
    {
        ArenaInfoFull first = Ask();
        Assert.That((first.IsActive, first.StreakLength, first.Points, first.PointReward), Is.EqualTo((true, 0, 0, 10)));
        Assert.That(first.SeasonNumber, Is.EqualTo(State.Publisher.Current.Arena.Revision));
        Assert.That(new[] { first.PickEndTime, first.EndTime, first.NextStart }, Is.All.GreaterThan(State.Now));

        m_arena.Result = ArenaState.ResultType.Victory;
        Control("clock +20");
        // The server counts the victory, but the game never sees the answer and keeps both its old
        // battle number and its result. The next question repeats the report, and the streak must
        // still be 1 with 10 points.
        Ask(isLost: true);
        ArenaInfoFull second = Ask();
        Assert.That((second.StreakLength, second.Points, second.PointReward), Is.EqualTo((1, 10, 12)));
        Assert.That((second.Enemy!.ClientId == first.Enemy!.ClientId, m_arena.Result), Is.EqualTo((false, ArenaState.ResultType.None)));
    }

    /// <summary>His game is answered all the same, or it would send it for ever.</summary>
    [Test]
    public void AVictoryWithoutAShipIsADefeat()
    {
        m_player.Dispose();
        // This player's saved record has no ships. The battle number still goes up by one, which
        // is how the game learns that its report was handled, but there are no points and no
        // streak.
        m_player = SavedPlayer("empty");
        ArenaInfoFull first = Ask();

        ArenaInfoFull next = Tell(ArenaState.ResultType.Victory);
        Assert.That((next.BattleNumber, next.Points, next.StreakLength, next.BattleNumber - next.LastVictory),
            Is.EqualTo((first.BattleNumber + 1, 0, 0, 1)));
    }

    [Test]
    public void ADefeatKeepsStreakAndOpponentAndARepickOnlyTheStreak()
    {
        Tell(ArenaState.ResultType.Victory);
        ArenaInfoFull won = Tell(ArenaState.ResultType.Victory);
        ArenaInfoFull lost = Tell(ArenaState.ResultType.Defeat);
        Assert.That((lost.StreakLength, lost.Points, lost.Enemy!.ClientId), Is.EqualTo((2, 22, won.Enemy!.ClientId)));
        // Rewards grow by 2 with the streak: 10, 12, then 14 for the third win. The defeat lowers
        // that 14 to 13 and leaves the streak at 2.
        Assert.That((won.PointReward, lost.PointReward, lost.BattleNumber - lost.LastVictory), Is.EqualTo((14, 13, 1)));

        ArenaInfoFull other = Tell(ArenaState.ResultType.Repick);
        Assert.That((other.StreakLength, other.PointReward), Is.EqualTo((2, 13)));
        Assert.That(other.Enemy!.ClientId, Is.Not.EqualTo(lost.Enemy.ClientId));
    }

    [Test]
    public void ACompletedStreakHasNoOpponentUntilTheNextDay()
    {
        ArenaInfoFull info = Ask();
        var met = new HashSet<int>();
        while (info.Enemy != null)
        {
            Assert.That(info.Enemy.Deck!.Count, Is.InRange(1, 4));
            met.Add(info.Enemy.ClientId);
            info = Tell(ArenaState.ResultType.Victory);
        }

        // Ten victories complete a streak and pay 10 + 12 + ... + 28 = 190 points.
        Assert.That((info.StreakLength, info.Points), Is.EqualTo((10, 190)));
        Assert.That(met, Has.Count.AtLeast(4));
        Control($"clock +{DAY}");
        ArenaInfoFull next = Ask();
        // The new day resets the streak but not the points, which belong to the season.
        Assert.That((next.StreakLength, next.Points, next.Enemy != null), Is.EqualTo((0, 190, true)));
    }

    [Test]
    public void EachOpponentOfAStreakIsAnotherOneAndStrongerThanTheLast()
    {
        // In the higher leagues the window is narrow, and hardly anybody is just that strong.
        m_player.Dispose();
        m_player = Player("veteran");
        Assert.That(PlayerStart.Begin());
        RecordCommands.Level(["75"]);
        GrowCommand.Grow(["75"]);
        Assert.That(m_player.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord("veteran", level: 75)).As<bool>());

        List<(int Id, float Power)> met = [];
        for (ArenaInfoFull info = Ask(); info.Enemy != null; info = Tell(ArenaState.ResultType.Victory))
        {
            float power = HeroPower.GetPower(info.Enemy.Deck!);
            ArenaLeagueConfig league = State.Content.Arena.Leagues.Find(one => one.Id == info.LeagueId)!;
            // The bounds depend on the streak before the battle, so they are worked out from the
            // same answer that named the opponent, with 2 percent of slack on either side.
            Assert.That(power, Is.InRange(0.98f * league.GetEnemyMinPower(info.PlayerPower, info.StreakLength),
                1.02f * league.GetEnemyMaxPower(info.PlayerPower, info.StreakLength)), "as the page says");
            met.Add((info.Enemy.ClientId, power));
        }

        Assert.That(met.Select(one => one.Id), Is.Unique);
        Assert.That(met.Select(one => one.Power), Is.Ordered.Ascending);
        Assert.That(met, Has.Count.EqualTo(10));
        Assert.That(met[0].Power, Is.GreaterThan(5000));
    }

    [Test]
    public void TheSeasonsEndPaysThePlaceOfTheBoardOnceAndTakesNoMorePoints()
    {
        Tell(ArenaState.ResultType.Victory);
        using BareClient idle = SavedPlayer("B");
        // This player enters the season but never fights, so he ends it without points and must
        // get no mail.
        idle.Call("ArenaService/GetArenaInfo", new ArenaState(), true, false);
        int end = Ask().EndTime;
        // This stops 30 seconds before the season ends. The 60 seconds added below lead 30 seconds
        // into the next one, so the waiting victory arrives too late to count in either.
        Control($"clock {end - 30 - State.Now}");
        ArenaInfoFull last = Ask();
        var line = (PlayerLeaderboardInfo)m_player.Call("LeaderboardsService/GetLeaderboards", LeaderboardType.CurrentArena, 0u, 0, 100)
            .As<List<ILeaderboardEntry>>()[^1];
        Assert.That((line.Rank, line.Scores), Is.EqualTo((last.Rank, 10)));

        m_arena.Result = ArenaState.ResultType.Victory;
        Control("clock +60");
        ArenaInfoFull next = Ask();
        Assert.That((next.SeasonNumber, next.Points, next.StreakLength), Is.EqualTo((last.SeasonNumber + 1, 0, 0)));
        Assert.That(next.SeasonNumber, Is.EqualTo(State.Publisher.Current.Arena.Revision));
        // The rank in the answers counts from 0 and the rank in the mail from 1. Comparing the
        // whole list also shows that only one mail was sent.
        Assert.That(Mails(m_player).Select(mail => mail.Rank), Is.EqualTo(new[] { last.Rank + 1 }));
        Assert.That(Mails(idle), Is.Empty);
    }

    [Test]
    public void AFleetWithDoubledAndUnknownShipsIsMetWithoutThem()
    {
        Assert.That(PlayerStart.Begin());
        HeroCollection ships = PlayerData.Current.HeroCollection;
        int known = ships.Heroes[0].Id;
        PlayerData.Current.Revision = 1;
        // Members are matched by number, not by class, so the array stored as member 11 of
        // ForgedDeck is read as the ships of a HeroDeck. That gets a doubled ship, an unknown id
        // and a zero into the record.
        ships.ArenaDeck = Rududa.Deserialize<HeroDeck>(Rududa.Serialize(new ForgedDeck { Ships = [known, known, 12345, 0] }))!;
        m_player.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(PlayerData.Current));

        HeroInstanceDeck fleet = State.Population.FindReal(m_player.ClientId)!.ArenaDeck;
        Assert.That(fleet.HeroesAsList.Select(ship => ship.Id), Is.EqualTo(new[] { known }));
    }

    private List<ArenaRewardMessage> Mails(BareClient player) =>
        [.. State.Inbox.After(InboxStream.Of(player.ClientId), 0).OfType<ArenaRewardMessage>()];

    private ArenaInfoFull Tell(ArenaState.ResultType result)
    {
        // The season number is negative until the first answer arrives, and a result can only be
        // reported for a battle the server has named.
        if (m_arena.SeasonNumber < 0)
            Ask();
        m_arena.Result = result;
        Control("clock +20");
        return Ask();
    }

    /// <param name="isLost">The answer doesn't arrive.</param>
    private ArenaInfoFull Ask(bool isLost = false)
    {
        ArenaInfoFull info = m_player.Call("ArenaService/GetArenaInfo", m_arena, true, false).As<ArenaInfoFull>();
        (int, int, int) told = (m_arena.SeasonNumber, m_arena.PickNumber, m_arena.BattleNumber);
        // Taking over new numbers also clears the reported result. When the answer is lost or the
        // numbers are unchanged, m_arena stays as it is and the next question sends the same
        // report again.
        if (!isLost && told != (info.SeasonNumber, info.PickNumber, info.BattleNumber))
            m_arena.Set(info.SeasonNumber, info.PickNumber, info.BattleNumber, info.Enemy);
        return info;
    }

    /// <summary>What no game would save.</summary>
    public sealed class ForgedDeck
    {
        [Member(11)] public int[] Ships { get; set; } = [];
    }
}
