using Server;
using static Game.Net.ServerResponseCodes;

namespace Tests;

public sealed class BoardTests : ServerTest
{
    private const string PAGE = "LeaderboardsService/GetLeaderboards";

    [SetUp]
    public void LoadRealTables() => GameContent.Load();

    [Test]
    public void ABoardIsPagedToItsEndWithTheOwnLineBehindEachPage()
    {
        using BareClient player = SavedPlayer(), stranger = Player("B");
        PostScore(player, new Board(LeaderboardType.Power), 1);
        PostScore(player, new Board(LeaderboardType.Power), 5000);
        PostScore(player, new Board(LeaderboardType.Power), 3000);

        List<PlayerLeaderboardInfo> lines = [];
        BareClient.Answer answer;
        while ((answer = player.Call(PAGE, LeaderboardType.Power, 0u, lines.Count, 40)).Code == OK)
        {
            List<PlayerLeaderboardInfo> page = [.. answer.As<List<ILeaderboardEntry>>().Cast<PlayerLeaderboardInfo>()];
            Assert.That((page[^1].ClientId, page[^1].Scores), Is.EqualTo((player.ClientId, 5000)));
            lines.AddRange(page[..^1]);
        }

        Assert.That(answer.Code, Is.EqualTo(NoData));
        Assert.That(lines.Select(line => line.Rank), Is.EqualTo(Enumerable.Range(0, Population.COUNT + 1)));
        Assert.That(lines.Select(line => line.Scores), Is.Ordered.Descending);
        Assert.That(lines.Select(line => line.ClientId), Is.Unique);

        PlayerProfileInfo profile = player.Call("PlayerProfileService/GetPlayerInfo", lines[0].ClientId).As<PlayerProfileInfo>();
        PlayerProfileStats figures = player.Call("PlayerProfileService/GetPlayerProfileStatistics", lines[0].ClientId)
            .As<PlayerProfileStats>();
        Assert.That((profile.Name, profile.AvatarData?.Id, profile.FrameData?.Id),
            Is.EqualTo((lines[0].Name, lines[0].AvatarData?.Id, lines[0].FrameData?.Id)));
        Assert.That((int)figures.FleetPower, Is.EqualTo(lines[0].Scores));

        var unranked = (PlayerLeaderboardInfo)stranger.Call(PAGE, LeaderboardType.Power, 0u, 0, 1).As<List<ILeaderboardEntry>>()[^1];
        Assert.That((unranked.Rank, unranked.Scores), Is.EqualTo((-1, 0)));
    }

    [TestCase(LeaderboardType.Flappy, 7, ExpectedResult = "PlayerLeaderboardInfo -1")]
    [TestCase(LeaderboardType.ClanWar, 0, ExpectedResult = "ClanLeaderboardInfo -1")]
    [TestCase(LeaderboardType.ClanCurrentBossDaily, 0, ExpectedResult = "ClanBossLeaderboardInfo -1")]
    public string AnEmptyBoardHoldsTheOwnLineAlone(LeaderboardType type, int identifier)
    {
        // While clans fight, their board isn't empty.
        Control("war prepare");
        using BareClient player = SavedPlayer();
        Assert.That(player.Call(PAGE, type, (uint)identifier, 1, 10).Code, Is.EqualTo(NoData));
        ILeaderboardEntry own = player.Call(PAGE, type, (uint)identifier, 0, 10).As<List<ILeaderboardEntry>>().Single();
        return $"{own.GetType().Name} {own.Rank}";
    }

    [Test]
    public void OnlyCountedThingsAreAddedUp()
    {
        using BareClient player = SavedPlayer();
        foreach (LeaderboardType type in new[] { LeaderboardType.ValentinesSent, LeaderboardType.Flappy })
        {
            PostScore(player, new Board(type), 4);
            PostScore(player, new Board(type), 3);
        }

        Assert.That(State.Boards.Read(new Board(LeaderboardType.ValentinesSent)).Single().Score, Is.EqualTo(7));
        Assert.That(State.Boards.Read(new Board(LeaderboardType.Flappy)).Single().Score, Is.EqualTo(4));
    }

    [Test]
    public void SimulatedScoresGrowTowardsTheTopAndStop()
    {
        int start = State.Now;
        State.Boards.Grow(LeaderboardType.FullStars, (board, _) => board == 3 ? new BoardCourse(start, start + 7 * 86400, [1000]) : null);
        Assert.That(State.Boards.Read(new Board(LeaderboardType.FullStars, 3)), Is.Empty);

        long[] tops = new long[3];
        for (int i = 0; i < tops.Length; i++)
        {
            Control($"clock +{4 * 86400}");
            tops[i] = State.Boards.Read(new Board(LeaderboardType.FullStars, 3))[0].Score;
        }

        Assert.That(tops[0], Is.InRange(400, 800));
        Assert.That(tops[1], Is.InRange(850, 1000).And.EqualTo(tops[2]));
        Assert.That(State.Boards.Read(new Board(LeaderboardType.FullStars, 4)), Is.Empty);
    }

    [Test]
    public void ARankingIsPaidOnceForEachPeriodAlsoAfterARestart()
    {
        var board = new Board(LeaderboardType.Flappy, 2);
        using BareClient first = SavedPlayer(), second = SavedPlayer("B"), idle = Player("C");
        PostScore(first, board, 10);
        PostScore(second, board, 20);
        PostScore(idle, board, 0);

        Pay(1);
        StopServer();
        StartServer();
        Pay(1);
        Assert.That((Mails(first), Mails(second), Mails(idle)), Is.EqualTo(("2: 5", "1: 7", "")));

        Pay(2);
        Assert.That(Mails(first), Is.EqualTo("2: 5, 2: 5"));

        void Pay(int period) => State.Boards.PayRanking(
            board, period, [Bracket(1, 7), Bracket(5, 5)], (bracket, rank) => new ArenaRewardMessage(bracket.items, rank));

        string Mails(BareClient player) =>
            string.Join(", ", State.Inbox.After(InboxStream.Of(player.ClientId), 0).OfType<ArenaRewardMessage>()
            .Select(mail => $"{mail.Rank}: {mail.Reward!.Single().Count}"));

        static ArenaLeagueReward Bracket(int places, int gold) =>
            new() { count = places, items = [new SecureItemPack(TestItems.GOLD, gold)] };
    }
}
