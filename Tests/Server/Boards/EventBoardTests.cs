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
        using BareClient player = SavedPlayer();
        PostScore(player, board, 1_000_000);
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
    public void FromTheFirstHourOnOthersHaveDealtTheDamageOfWholeBattles()
    {
        (_, Board board) = Begin("GutteringKing", EventActivity.GenericImmortalBoss, LeaderboardType.ImmortalBossDamage);
        Control("clock +3600");
        List<Standing> first = State.Boards.Read(board);
        Assert.That(first, Has.Count.AtLeast(10));
        Assert.That(first.Select(line => line.Score / State.Population.PowerOf(line.Id)), Is.All.InRange(7, 12), "each has fought once");

        Control($"clock +{DAY}");
        var later = State.Boards.Read(board).ToDictionary(line => line.Id, line => line.Score);
        Assert.That(first.Select(line => later[line.Id] - line.Score), Is.All.Not.Negative.And.Some.Positive);
    }

    /// <summary>The winter's second board once counted damage, and the Drift's wheel pays far less than its ship gathers.</summary>
    [TestCase("MidwinterLanterns", EventActivity.Xmas2021, LeaderboardType.Xmas2021BossDamage, 10, 900, 2)]
    [TestCase("LanternDrift", EventActivity.SpinOfFortune, LeaderboardType.RouletteWheelCurrency, 1, 200, 5)]
    [TestCase("LanternDrift", EventActivity.SpaceAdventure, LeaderboardType.AdventurePoints, 1, 5000, 30)]
    public void NobodyGathersWhatAnEventCantPay(string name, EventActivity activity, LeaderboardType type, int days, int most, int step)
    {
        (_, Board board) = Begin(name, activity, type);
        Control($"clock +{days * DAY - 3600}");
        List<Standing> lines = State.Boards.Read(board);
        Assert.That(lines[0].Score, Is.InRange(most / 2, most));
        Assert.That(lines.Select(line => line.Score % step), Is.All.Zero, "a lantern is found whole");
    }

    [Test]
    public void ADailyBoardIsPaidAndEmptyEachMidnight()
    {
        (GameplayEvent live, Board board) = Begin("FirstWheel", EventActivity.GenericRoulette1, LeaderboardType.GenericRoulette1Spins);
        using BareClient player = SavedPlayer();
        PostScore(player, board, 1000);
        Control($"clock +{12 * 3600}");
        int simulated = State.Boards.Read(board).Count;

        Control($"clock +{DAY - State.Now % DAY}");

        List<EventDataBase> news = State.Inbox.After(InboxStream.Of(player.ClientId), 0);
        Assert.That(news.OfType<EventRewardMessage>().Single().Rank, Is.EqualTo(1));
        Assert.That(news.OfType<DailyRatingResetRequestMessage>().Single().EventId, Is.EqualTo(live.ServerId));
        Assert.That(State.Boards.Read(board), Has.Count.LessThan(simulated).And.None.Property("Id").EqualTo(player.ClientId));
    }

    [Test]
    public void AProfileHasNoFewerCasketsThanTheEventsBoard()
    {
        (GameplayEvent live, Board board) = Begin("RareCasket", EventActivity.Container3, LeaderboardType.EventContainer);
        Control($"clock {live.EndUnixTime - 60 - State.Now}");
        List<Standing> lines = State.Boards.Read(board);
        Assert.That(lines, Has.Count.GreaterThan(100));
        Assert.That(lines.Where(line => State.Population.Find(line.Id)!.Statistics.ContainerRareRedOpenCount < line.Score), Is.Empty);
    }

    [Test]
    public void ASeasonOfTheJourneyHasOtherTravellersWhoStopAtItsEnd()
    {
        Control("event Journey");
        Occurrence season = State.Content.Calendar.Journey.GetLatest(State.Now);
        var board = new Board(LeaderboardType.BattlePass, (uint)season.Number);
        Control($"clock {season.End - State.Now}");
        List<Standing> atEnd = State.Boards.Read(board);
        Assert.That(atEnd, Has.Count.GreaterThan(100));
        Assert.That(atEnd.Where(line => State.Population.Find(line.Id)!.Statistics.BattlepassExpEarned < line.Score), Is.Empty,
            "a profile that has earned less than its season's line");

        // The player asks for his place with the first visit in the next season.
        Control($"clock +{3 * DAY}");
        Assert.That(State.Boards.Read(board), Is.EqualTo(atEnd));
        Assert.That(State.Boards.Read(board with { Identifier = int.MaxValue }), Is.Empty);
    }

    [Test]
    public void ABoardThatCantBePaidHoldsUpNoOtherAndIsTriedAgain()
    {
        GameplayEvent live = BeginEvent("GreatPortal", EventActivity.Crusade, EventType.Crusade);
        using BareClient player = SavedPlayer();
        Func<int, ClanDescriptionBase?> clanOf =
            id => id == player.ClientId ? new ClanDescriptionBase { ClanId = 7, Name = "Wicks" } : null;
        State.Population.ClanOf = clanOf;
        PostScore(player, new Board(LeaderboardType.EventCrusadeGlobal, (uint)live.ServerId), 1000);
        PostScore(player, new Board(
            LeaderboardType.EventCrusadeClans, LeaderboardScore.IdentifierFromEventIdClanId(live.ServerId, 7)), LeaderboardScore.HIGHEST);

        State.Population.ClanOf = _ => throw new InvalidOperationException("No clan can be read");
        Control($"clock {live.EndUnixTime + 60 - State.Now}");
        Assert.That(Paid(), Is.EqualTo(new[] { LeaderboardType.EventCrusadeGlobal }));

        State.Population.ClanOf = clanOf;
        Control("clock +3600");
        Control("clock +3600");
        Assert.That(Paid(), Is.EquivalentTo(new[] { LeaderboardType.EventCrusadeGlobal, LeaderboardType.EventCrusadeClans }));

        IEnumerable<LeaderboardType> Paid() =>
            State.Inbox.After(InboxStream.Of(player.ClientId), 0).OfType<EventRewardMessage>().Select(mail => mail.LeaderboardType);
    }

    /// <summary>Both would once take for ever: a thousand years of play to work out, and a sum that no int holds.</summary>
    [Test]
    public void NeitherAFarEventNorTheHighestScoresHoldUpABoard()
    {
        GameplayEvent live = BeginEvent("GreatPortal", EventActivity.Crusade, EventType.Crusade);
        using BareClient player = SavedPlayer(), other = SavedPlayer("B");
        State.Population.ClanOf = _ => new ClanDescriptionBase { ClanId = 7, Name = "Wicks" };
        var clans = new Board(LeaderboardType.EventCrusadeClans, LeaderboardScore.IdentifierFromEventIdClanId(live.ServerId, 7));
        PostScore(player, clans, int.MaxValue);
        PostScore(other, clans, int.MaxValue);

        Assert.That(State.Boards.Read(clans)[0].Score, Is.GreaterThanOrEqualTo(2L * LeaderboardScore.HIGHEST));
        int far = live.ServerId + CalendarEvent.IDS_PER_OCCURRENCE * 100_000;
        Assert.That(Enum.GetValues<LeaderboardType>().Select(Ask), Is.All.EqualTo(ServerResponseCodes.OK));

        ServerResponseCodes Ask(LeaderboardType type) => player.Call("LeaderboardsService/GetLeaderboards", type, (uint)far, 0, 20).Code;
    }

    private (GameplayEvent, Board) Begin(string name, EventActivity activity, LeaderboardType type)
    {
        GameplayEvent live = BeginEvent(name, activity);
        return (live, new Board(type, (uint)live.ServerId));
    }
}
