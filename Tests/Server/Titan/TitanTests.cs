using Server;

namespace Tests;

/// <summary>The titan's seasons, with the leagues that the game is shipped with.</summary>
public sealed class TitanTests : ServerTest
{
    private const int DAY = 86400;

    private int m_posts;

    [SetUp]
    public void BeginSeason()
    {
        GameContent.Load();
        Champion.Begin();
        Control("event Titan");
    }

    [Test]
    public void ALeaguesPlayersShareOneTitanAndEachBlowCountsOnce()
    {
        using BareClient ada = Join("A", level: 20), wren = Join("B", level: 25), veteran = Join("C", level: 62);
        TitanBattleInfo before = Ask(ada);
        long health = Ask(wren).TitanDescription!.CurrentDurabilityLong;
        Assert.That((before.State, before.LeagueId, Ask(veteran).LeagueId), Is.EqualTo((ServiceState.Active, 1, 4)));
        Assert.That(before.Season, Is.EqualTo(State.Content.Titan.Revision));

        Control("lose PostEvents");
        var blow = new TitanDamageMessage { Id = "1", Season = before.Season, Damage = 30_000 };
        Assert.That(() => Post(ada, blow), Throws.InstanceOf<HttpRequestException>());
        Post(ada, blow);
        Strike(wren, before.Season, 20_000);
        Strike(wren, before.Season - 1, 20_000);
        Strike(wren, before.Season, -50_000);

        Assert.That(Ask(wren).TitanDescription!.CurrentDurabilityLong, Is.EqualTo(health - 50_000).Within(2000));
        List<Standing> board = Board(ada);
        Assert.That(board.Take(2), Is.EqualTo(new[] { new Standing(ada.ClientId, 30_000), new Standing(wren.ClientId, 20_000) }));
        Assert.That(board, Has.Count.EqualTo(10));
        Assert.That(Board(veteran), Has.None.Property("Id").EqualTo(ada.ClientId));
    }

    [Test]
    public void SimulatedPlayersLeaveTheMarksToRealOnes()
    {
        using BareClient ada = Join("A", level: 20);
        TitanBattleInfo info = Ask(ada);
        long all = info.TitanDescription!.MaxDurabilityLong, health = all / 2;

        // Just above three quarters of the health.
        Strike(ada, info.Season, (int)(all - health / 4 * 3 - 500) / 2);
        Control($"clock +{DAY}");
        Strike(ada, info.Season, (int)(Ask(ada).TitanDescription!.CurrentDurabilityLong - health / 4 * 3 - 500));
        Control($"clock +{10 * DAY}");
        Assert.That(Ask(ada).TitanDescription!.CurrentDurabilityLong, Is.InRange(health / 4 * 3 + 1, health / 4 * 3 + 500));

        // In the last tenth they hold back altogether.
        Strike(ada, info.Season, (int)(health / 4 * 3 - all / 20));
        long left = Ask(ada).TitanDescription!.CurrentDurabilityLong;
        Control($"clock +{DAY}");
        Assert.That(Ask(ada).TitanDescription!.CurrentDurabilityLong, Is.EqualTo(left));
    }

    [Test]
    public void WhoeverClaimsTheMostTakesAShareOnEachDayOnWhichHisGameHasAsked()
    {
        using BareClient greedy = Join("A", level: 20), other = Join("B", level: 20);
        TitanBattleInfo info = Ask(greedy);
        Assert.That(Claim(), Is.InRange(0.6, 0.67));

        Control($"clock +{3 * DAY}");
        Assert.That(Claim(), Is.InRange(0.5, 0.67), "nothing has refilled his lives");

        Ask(greedy);
        Assert.That(Claim(), Is.InRange(0.15, 0.34));

        double Claim()
        {
            for (int i = 0; i < 20; i++)
                Strike(greedy, info.Season, int.MaxValue);
            return Ask(other).TitanDescription!.CurrentDurabilityLong / (double)info.TitanDescription!.MaxDurabilityLong;
        }
    }

    [TestCase(true)]
    [TestCase(false, TestName = "also when the server was off at the end")]
    public void TheSeasonsEndPaysThePlaceAndBringsANewTitan(bool isServerOn)
    {
        using BareClient player = Join("A", level: 20);
        TitanBattleInfo info = Ask(player);
        long durability = info.TitanDescription!.MaxDurabilityLong;
        for (int day = 0; day < 3; day++)
        {
            Assert.That(Ask(player).TitanDescription!.IsDead, Is.False);
            Strike(player, info.Season, int.MaxValue);
            Control($"clock +{DAY}");
        }

        Assert.That(Ask(player).TitanDescription!.IsDead);

        Control($"clock +{10 * DAY}");
        Assert.That((Ask(player).State, Ask(player).TitanDescription!.IsDead), Is.EqualTo((ServiceState.Inactive, true)));
        if (!isServerOn)
        {
            StopServer();
            StartServer();
            GameContent.Load();
        }

        Control($"clock +{DAY}");
        Control("clock +60");

        TitanRewardMessage mail = State.Inbox.After(InboxStream.Of(player.ClientId), 0).OfType<TitanRewardMessage>().Single();
        ArenaLeagueReward first = State.Content.Titan.TitanLeaguesInfo[0].rewards[0];
        Assert.That(mail.Rank, Is.EqualTo(1));
        Assert.That(mail.Reward!.Sum(pack => pack.Count), Is.EqualTo(first.items.Concat(first.bonusItems).Sum(pack => pack.Count)));

        if (!isServerOn)
            return;

        TitanBattleInfo next = Ask(player);
        Assert.That((next.Season, next.State), Is.EqualTo((info.Season + 1, ServiceState.Active)));
        Assert.That(next.TitanDescription!.MaxDurabilityLong, Is.EqualTo(durability * 4),
            "a few battles took it all, so this one is as strong as allowed");
    }

    private static TitanBattleInfo Ask(BareClient client) => client.Call("TitanService/GetTitanInfo").As<TitanBattleInfo>();

    private static void Post(BareClient client, EventDataBase post) =>
        client.Call("InboxService/PostEvents", new List<EventDataBase> { post });

    private void Strike(BareClient client, int season, int damage) =>
        Post(client, new TitanDamageMessage { Id = $"blow {++m_posts}", Season = season, Damage = damage });

    private List<Standing> Board(BareClient client) =>
        [.. State.Boards.GetPage(new Board(LeaderboardType.Titan), client.ClientId, 0, 20)!.SkipLast(1)
            .Cast<PlayerLeaderboardInfo>().Select(line => new Standing(line.ClientId, line.Scores))];

    private BareClient Join(string installation, int level)
    {
        BareClient client = Player(installation);
        Assert.That(client.Call("DataSyncService/CommitPlayerData",
            Champion.MakeRecord(installation, level)).As<bool>());
        return client;
    }
}
