using Server;

namespace Tests;

/// <summary>The boards of the real calendar's events, with the ships that the game is shipped with.</summary>
public sealed class EventBoardTests : ServerTest
{
    private const int DAY = 86400;

    [SetUp]
    public void LoadRealTables() => GameContent.Load();

    [TestCase(true)]
    [TestCase(false, TestName = "also when the server was off at the end")]
    public void AnEventsEndBringsOneMailWithThePlace(bool isServerOn)
    {
        (GameplayEvent live, Board board) = Begin("FoolsPassage", EventActivity.FlappyCrusade, LeaderboardType.Flappy);
        using BareClient player = Player();
        Post(player, board, 1_000_000);
        Assert.That(State.Boards.Read(board)[0].Id, Is.EqualTo(player.ClientId));

        if (!isServerOn)
        {
            StopServer();
            StartServer();
            GameContent.Load();
        }

        Control($"clock {live.EndUnixTime + DAY - State.Now}");
        Control("clock +60");

        EventRewardMessage mail = State.Inbox.After(InboxStream.Of(player.ClientId), 0).OfType<EventRewardMessage>().Single();
        Assert.That((mail.Rank, mail.EventId, mail.LeaderboardType), Is.EqualTo((1, live.ServerId, LeaderboardType.Flappy)));
        Assert.That(mail.Reward, Is.Not.Empty);
    }

    [Test]
    public void ADailyBoardIsPaidAndEmptyEachMidnight()
    {
        (GameplayEvent live, Board board) = Begin("FirstWheel", EventActivity.GenericRoulette1, LeaderboardType.GenericRoulette1Spins);
        using BareClient player = Player();
        Post(player, board, 1000);
        Control($"clock +{12 * 3600}");
        int simulated = State.Boards.Read(board).Count;

        Control($"clock +{DAY - State.Now % DAY}");

        List<EventDataBase> news = State.Inbox.After(InboxStream.Of(player.ClientId), 0);
        Assert.That(news.OfType<EventRewardMessage>().Single().Rank, Is.EqualTo(1));
        Assert.That(news.OfType<DailyRatingResetRequestMessage>().Single().EventId, Is.EqualTo(live.ServerId));
        Assert.That(State.Boards.Read(board), Has.Count.LessThan(simulated).And.None.Property("Id").EqualTo(player.ClientId));
    }

    private static void Post(BareClient client, Board board, int score) => client.Call(
        "LeaderboardsService/PostScores",
        new List<LeaderboardScore> { new() { Type = board.Type, Identifier = board.Identifier, Score = score } });

    private (GameplayEvent, Board) Begin(string name, EventActivity activity, LeaderboardType type)
    {
        Control($"event {name}");
        GameplayEvent live = State.Content.General.GameplayEventsData.AllEventsList.Find(
            live => live.HasActivityType(activity) && live.GetState(State.Now) == EventTimeState.Now)!;
        return (live, new Board(type, (uint)live.ServerId));
    }
}
