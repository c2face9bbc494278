using Server;
using Outcome = Game.Modes.GrandArenaState.ResultType;

namespace Tests;

/// <summary>The grand arena as the server plays it, asked as the game asks.</summary>
public sealed class GrandArenaTests : ServerTest
{
    private const int DAY = 86400;

    private GrandArenaState m_state = null!;
    private BareClient m_player = null!;

    [SetUp]
    public void Begin()
    {
        GameContent.Load();
        Control("event GrandArena");
        m_player = Player();
        m_state = new GrandArenaState();
        Champion.Begin();
        m_player.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord("A", level: 30));
    }

    [TearDown]
    public void End() => m_player.Dispose();

    [Test]
    public void AFightIsScoredOnceAndOnlyAgainstWhoWasOffered()
    {
        Ask();
        Control("points 200");
        GrandArenaInfo before = Ask(Outcome.Repick);
        Assert.That(before.Enemies.Select(enemy => enemy.ClientId), Is.Unique.And.Exactly(5).Items);
        Assert.That(before.Enemies.Select(enemy => before.Rank - enemy.Rank), Is.All.InRange(1, 25));
        Assert.That(before.Enemies.Select(enemy => enemy.Decks!.Count), Is.All.EqualTo(3));

        PlayerLeaderboardInfo enemy = before.Enemies[2];
        m_state.SelectedEnemyId = 77;
        m_state.GenerateId();
        Assert.That(Ask(Outcome.Victory).Points, Is.EqualTo(200), "against a stranger");

        m_state.SelectedEnemyId = enemy.ClientId;
        GrandArenaInfo won = Ask(Outcome.Victory);
        Assert.That((won.Points, won.LastDelta), Is.EqualTo((200 + enemy.ScoresDelta, enemy.ScoresDelta)));
        Assert.That(won.Enemies.Select(next => won.Rank - next.Rank), Is.All.InRange(1, 25), "above the new place");
        GrandArenaInfo again = Ask(Outcome.Victory);
        Assert.That((again.Points, again.LastDelta), Is.EqualTo((won.Points, enemy.ScoresDelta)));
        Assert.That(Ask(Outcome.Repick).Points, Is.EqualTo(won.Points));

        GrandArenaBattleRecord record = Records(m_player).Single();
        Assert.That(Describe(record), Is.EqualTo((enemy.ClientId, enemy.ScoresDelta, Outcome.Victory, false)));
        Assert.That(m_player.Call("GrandArenaService/GetBattleRecords", 1, 50).Code, Is.EqualTo(ServerResponseCodes.NoData));
    }

    [TestCase(Outcome.Victory, -5, Outcome.Defeat)]
    [TestCase(Outcome.Defeat, 2, Outcome.Victory)]
    [TestCase(Outcome.Draw, 0, Outcome.Draw)]
    public void ADefenderReadsOfTheFightAndHasOtherPoints(Outcome result, int delta, Outcome own)
    {
        using BareClient other = Player("B");
        other.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord("B", level: 30));
        Ask();
        other.Call("GrandArenaService/GetGrandArenaInfo", new GrandArenaState(), true);
        Control("points 9000");
        GrandArenaInfo offer = Ask(Outcome.Repick);
        for (int i = 0; i < 20 && !offer.Enemies.Exists(enemy => enemy.ClientId == other.ClientId); i++)
            offer = Ask(Outcome.Repick);
        int before = offer.Enemies.Find(enemy => enemy.ClientId == other.ClientId)!.Scores;
        m_state.SelectedEnemyId = other.ClientId;
        m_state.GenerateId();
        Ask(result);

        GrandArenaBattleRecord record = Records(other).Single();
        Assert.That(Describe(record), Is.EqualTo((m_player.ClientId, delta, own, true)));
        GrandArenaInfo info = other.Call("GrandArenaService/GetGrandArenaInfo", new GrandArenaState(), true).As<GrandArenaInfo>();
        Assert.That(info.Points, Is.EqualTo(before + delta));
    }

    [Test]
    public void ADayBringsAttacksAMailAndSomebodyAboveTheFirst()
    {
        LoseAFight();
        Control("points 9000");
        Assert.That(Ask().Rank, Is.Zero);
        Assert.That(Ask().Enemies, Has.Count.EqualTo(5));

        StopServer();
        StartServer();
        GameContent.Load();
        m_player.Dispose();
        m_player = Player();
        Control($"clock +{DAY}");
        GrandArenaInfo next = Ask();
        Assert.That((next.Rank, next.NextReward > State.Now), Is.EqualTo((1, true)));
        Assert.That(Records(m_player).Count(record => record.IsDefense), Is.InRange(1, 6));
        GrandArenaRewardMessage mail = State.Inbox.After(InboxStream.Of(m_player.ClientId), 0).OfType<GrandArenaRewardMessage>().Single();
        Assert.That((mail.Rank, mail.IsClan), Is.EqualTo((1, false)));

        Control($"clock +{7 * DAY}");
        Assert.That(Ask(), Has.Property("Season").EqualTo(next.Season + 1).And.Property("Points").LessThan(1000));
    }

    [Test]
    public void WhoStaysAwayForSeasonsIsPaidForEachDayOfTheOneInWhichHeFought()
    {
        LoseAFight();
        int midnight = State.Now - State.Now % DAY + DAY;

        Control($"clock +{30 * DAY}");
        Ask();

        Assert.That(State.Inbox.After(InboxStream.Of(m_player.ClientId), 0).OfType<GrandArenaRewardMessage>().Select(mail => mail.PostTime),
            Is.EqualTo(Enumerable.Range(0, 7).Select(day => midnight + day * DAY)), "each bears its own date");
    }

    [TestCase("join fight", ExpectedResult = 1)]
    [TestCase("join fight expel", ExpectedResult = 1, TestName = "whoever is thrown out has earned his part of the clan's reward")]
    [TestCase("join fight leave", ExpectedResult = 0, TestName = "whoever leaves his clan gives up its reward")]
    [TestCase("fight join", ExpectedResult = 0, TestName = "a clan's place pays nobody for what he has done before he joined")]
    public int AClansPlacePaysThoseWhoHaveFoughtForIt(string way)
    {
        Clans clans = State.Get<Clans>();
        int leader = State.Population.Simulated.First(player => player.Level >= 20).ClientId;
        foreach (string step in way.Split(' '))
        {
            if (step == "join")
                clans.Found("Iron Kettle", "", ClanType.Open, [leader, m_player.ClientId]);
            else if (step == "fight")
                LoseAFight();
            else if (step == "expel")
                clans.Expel(leader, m_player.ClientId);
            else
                clans.Leave(m_player.ClientId);
        }

        Control($"clock +{7 * DAY}");
        return State.Inbox.After(InboxStream.Of(m_player.ClientId), 0).OfType<GrandArenaRewardMessage>().Count(mail => mail.IsClan);
    }

    private static (int, int, Outcome, bool) Describe(GrandArenaBattleRecord record) =>
        (record.EnemyInfo!.ClientId, record.ScoreDelta, record.Result, record.IsDefense);

    private static List<GrandArenaBattleRecord> Records(BareClient player) =>
        player.Call("GrandArenaService/GetBattleRecords", 0, 50).As<List<GrandArenaBattleRecord>>();

    /// <summary>That is enough to be paid for a place.</summary>
    private void LoseAFight()
    {
        m_state.SelectedEnemyId = Ask().Enemies[0].ClientId;
        m_state.GenerateId();
        Ask(Outcome.Defeat);
    }

    /// <summary>A fight takes its time.</summary>
    private GrandArenaInfo Ask(Outcome result = Outcome.None)
    {
        if (result == Outcome.Victory)
            Control("clock +5");
        m_state.Result = result;
        return m_player.Call("GrandArenaService/GetGrandArenaInfo", m_state, false).As<GrandArenaInfo>();
    }
}
