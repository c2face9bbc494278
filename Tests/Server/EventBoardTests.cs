/*
 * Checks the leaderboards of timed events: who stands on them, how scores grow and what is paid at
 * the end. A test begins an event by a control command, posts scores through a client and moves
 * the server's clock, then reads State.Boards and the player's inbox. The boards also hold
 * simulated players, whose scores must fit their power, their profiles and what the event can
 * give. Begin serves the boards that are identified by the event alone, while tests of clans or
 * several boards take the event from BeginEvent and make their own. Scores have to be posted
 * before the clock passes the end.
 */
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
        Post(player, board, 1_000_000);
        // The million must beat the simulated players, since the mail is later expected to name
        // the first place.
        Assert.That(State.Boards.Read(board)[0].Id, Is.EqualTo(player.ClientId));

        if (!isServerOn)
        {
            // Restarts before the clock passes the end, so the posted score must outlast the
            // server that took it. The real tables have to be loaded again, as in SetUp.
            StopServer();
            StartServer();
            GameContent.Load();
        }

        Control($"clock {live.EndUnixTime + DAY - State.Now}");
        // Gives the server another turn after the end. Single below then fails if the mail is
        // missing and also if it came twice.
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
        // Divides out each player's power, so strong and weak ones can be held to one range. With
        // a power of 1000, a score of 7000 to 12,000 fits.
        Assert.That(first.Select(line => line.Score / State.Population.PowerOf(line.Id)), Is.All.InRange(7, 12), "each has fought once");

        Control($"clock +{DAY}");
        var later = State.Boards.Read(board).ToDictionary(line => line.Id, line => line.Score);
        // The lookup throws if somebody from the first hour has left the board. Nobody may lose
        // score, and at least one must have gained some.
        Assert.That(first.Select(line => later[line.Id] - line.Score), Is.All.Not.Negative.And.Some.Positive);
    }

    /// <summary>The winter's second board once counted damage, and the Drift's wheel pays far less than its ship gathers.</summary>
    [TestCase("MidwinterLanterns", EventActivity.Xmas2021, LeaderboardType.Xmas2021BossDamage, 10, 900, 2)]
    [TestCase("LanternDrift", EventActivity.SpinOfFortune, LeaderboardType.RouletteWheelCurrency, 1, 200, 5)]
    [TestCase("LanternDrift", EventActivity.SpaceAdventure, LeaderboardType.AdventurePoints, 1, 5000, 30)]
    public void NobodyGathersWhatAnEventCantPay(string name, EventActivity activity, LeaderboardType type, int days, int most, int step)
    {
        (_, Board board) = Begin(name, activity, type);
        // Stops an hour before the last day is over: for one day at 82,800 seconds, for ten at
        // 860,400.
        Control($"clock +{days * DAY - 3600}");
        List<Standing> lines = State.Boards.Read(board);
        // The leader must come near the limit without passing it, so for a most of 900 he needs
        // 450 to 900. A board of mere zeros would fail too.
        Assert.That(lines[0].Score, Is.InRange(most / 2, most));
        // Scores grow in whole finds: with a step of 30, 60 may stand on the board and 70 may not.
        Assert.That(lines.Select(line => line.Score % step), Is.All.Zero, "a lantern is found whole");
    }

    [Test]
    public void WhoeverComesToTheCrusadeForOneDayIsPaidToo()
    {
        GameplayEvent live = BeginEvent("GreatPortal", EventActivity.Crusade, EventType.Crusade);
        var board = new Board(LeaderboardType.EventCrusadeGlobal, (uint)live.ServerId);
        using BareClient player = SavedPlayer();
        // One point is the least sign of having taken part, and it leaves the player on the last
        // line.
        Post(player, board, 1);
        Control($"clock {live.EndUnixTime + DAY - State.Now}");
        State.Get<EventBoards>().PayDue();

        EventRewardMessage mail = State.Inbox.After(InboxStream.Of(player.ClientId), 0).OfType<EventRewardMessage>().Single();
        List<Standing> lines = State.Boards.Read(board);
        Assert.That((mail.Rank, mail.Reward!.Count), Is.EqualTo((lines.Count, 1)));
        // Simulated players must have the level from which the game opens the crusade. The real
        // player is left out of this check, as his id isn't simulated.
        Assert.That(lines.Where(line => Population.IsSimulated(line.Id)).Select(line => State.Population.Find(line.Id)!.Level),
            Is.All.AtLeast(GameParamsStorage.Player.CrusadePlayerLevel), "nobody else gets in");
    }

    [Test]
    public void EachDayOfARaidIsPaidOnceAlsoToWhoeverComesLate()
    {
        Champion.Begin();
        BeginEvent("RavelRaid", EventActivity.Invasion, EventType.Invasion);
        List<InvasionRegularReward> days = State.Content.General.Invasion.Configs[0].RegularRewards;
        using BareClient player = Playing("A");
        Control($"clock +{2 * DAY}");
        // Two days on, the mails must hold the rewards of the first two days, in the order of the
        // table.
        Assert.That(Paid(player), Is.EqualTo(days.Take(2).SelectMany(day => day.RegularReward).Select(pack => (pack.Id, pack.Count))));

        Control("clock +3600");
        using BareClient latecomer = Playing("B");
        Control($"clock +{DAY}");
        // The latecomer joined an hour into the third day and still ends with three packs like the
        // first player, so the days he missed are paid as well.
        Assert.That((Paid(player).Count(), Paid(latecomer).Count()), Is.EqualTo((3, 3)));

        BareClient Playing(string name)
        {
            BareClient client = Player(name);
            Assert.That(client.Call("DataSyncService/CommitPlayerData", Champion.MakeRecord(name, level: 12)).As<bool>());
            return client;
        }

        // Other mails may be GenericMessages too, so those of the raid are told by their English
        // subject. The packs of all of them are joined in one list, which shows a day paid twice.
        IEnumerable<(int, int)> Paid(BareClient client) => State.Inbox.After(InboxStream.Of(client.ClientId), 0).OfType<GenericMessage>()
            .Where(mail => mail.Subject[Language.English] == State.Content.ServerMail.Invasion.Subject[Language.English])
            .SelectMany(mail => mail.Items!).Select(pack => (pack.Id, pack.Count));
    }

    [Test]
    public void ADailyBoardIsPaidAndEmptyEachMidnight()
    {
        (GameplayEvent live, Board board) = Begin("FirstWheel", EventActivity.GenericRoulette1, LeaderboardType.GenericRoulette1Spins);
        using BareClient player = SavedPlayer();
        Post(player, board, 1000);
        Control($"clock +{12 * 3600}");
        // Counts all lines at this hour, the player's own among them.
        int simulated = State.Boards.Read(board).Count;

        // Goes on to the next midnight in UTC: if 30,000 seconds of the day have passed, 56,400
        // are added.
        Control($"clock +{DAY - State.Now % DAY}");

        List<EventDataBase> news = State.Inbox.After(InboxStream.Of(player.ClientId), 0);
        Assert.That(news.OfType<EventRewardMessage>().Single().Rank, Is.EqualTo(1));
        Assert.That(news.OfType<DailyRatingResetRequestMessage>().Single().EventId, Is.EqualTo(live.ServerId));
        // The new day's board must be shorter than the old one was and no longer show the player,
        // though the event itself goes on.
        Assert.That(State.Boards.Read(board), Has.Count.LessThan(simulated).And.None.Property("Id").EqualTo(player.ClientId));
    }

    [Test]
    public void AProfileHasNoFewerCasketsThanTheEventsBoard()
    {
        (GameplayEvent live, Board board) = Begin("RareCasket", EventActivity.Container3, LeaderboardType.EventContainer);
        // A minute before the end the scores are nearly at their highest, while the event still
        // runs.
        Control($"clock {live.EndUnixTime - 60 - State.Now}");
        List<Standing> lines = State.Boards.Read(board);
        Assert.That(lines, Has.Count.GreaterThan(100));
        // The profile counts caskets from all time and the board those of one event, so no line
        // may exceed its player's profile.
        Assert.That(lines.Where(line => State.Population.Find(line.Id)!.Statistics.ContainerRareRedOpenCount < line.Score), Is.Empty);
    }

    [Test]
    public void ASeasonOfTheJourneyHasOtherTravellersWhoStopAtItsEnd()
    {
        Control("event Journey");
        Occurrence season = State.Content.Calendar.Journey.GetLatest(State.Now);
        // A season's board goes by the number of the season, not by the id of an event.
        var board = new Board(LeaderboardType.BattlePass, (uint)season.Number);
        // Moves to the very second at which the season ends, to have a standing to compare with
        // later.
        Control($"clock {season.End - State.Now}");
        List<Standing> atEnd = State.Boards.Read(board);
        Assert.That(atEnd, Has.Count.GreaterThan(100));
        Assert.That(atEnd.Where(line => State.Population.Find(line.Id)!.Statistics.BattlepassExpEarned < line.Score), Is.Empty,
            "a profile that has earned less than its season's line");

        // The player asks for his place with the first visit in the next season.
        Control($"clock +{3 * DAY}");
        // Three days later the lines must be the same in order and score, so the simulated
        // travellers have stopped.
        Assert.That(State.Boards.Read(board), Is.EqualTo(atEnd));
        // A season that is far from having begun has no lines, not even simulated ones.
        Assert.That(State.Boards.Read(board with { Identifier = int.MaxValue }), Is.Empty);
    }

    [Test]
    public void ACrusadesClansHaveTheStagesOfTheirMembersAndAreRewardedOnce()
    {
        GameplayEvent live = BeginEvent("GreatPortal", EventActivity.Crusade, EventType.Crusade);
        using BareClient member = SavedPlayer(), other = SavedPlayer("B"), stranger = SavedPlayer("C");
        int[] clan = [member.ClientId, other.ClientId];
        // Anybody outside the array counts as clan 8, the simulated players too, so the board has
        // a rival for clan 7.
        State.Population.ClanOf = id =>
            new ClanDescriptionBase { ClanId = clan.Contains(id) ? 7 : 8, Name = clan.Contains(id) ? "Wicks" : "Moths" };
        var board = new Board(LeaderboardType.EventCrusadeClans, LeaderboardScore.IdentifierFromEventIdClanId(live.ServerId, 7));
        Post(member, board, 90_000);
        Post(member, board, 80_000);
        Post(other, board, 5000);
        Post(stranger, board, 999_999);

        Standing first = State.Boards.Read(board with { Identifier = LeaderboardScore.IdentifierFromEventIdClanId(live.ServerId, 8) })[0];
        // Of the member's two scores the higher counts: 90,000 + 5,000 = 95,000. The stranger's
        // post under a clan that isn't his adds nothing to it.
        Assert.That((first.Id, first.Score, first.Name), Is.EqualTo((7, 95_000, "Wicks")));
        var members = new Board(LeaderboardType.EventCrusadeCurrentClans, board.Identifier);
        Post(other, members, 500);
        // The board of members lists those who have posted to it. The member with 90,000 on the
        // clans' board is missing here.
        Assert.That(State.Boards.Read(members).Select(line => (line.Id, line.Score)), Is.EqualTo(new[] { (other.ClientId, 500) }));

        Control($"clock {live.EndUnixTime + DAY - State.Now}");
        State.Get<EventBoards>().PayDue();
        EventRewardMessage[] mails = [.. State.Inbox.After(InboxStream.Of(member.ClientId), 0).OfType<EventRewardMessage>()];
        Assert.That(mails.Select(mail => (mail.LeaderboardType, mail.Rank)), Is.EqualTo(new[] { (LeaderboardType.EventCrusadeClans, 1) }));
    }

    [Test]
    public void ABoardThatCantBePaidHoldsUpNoOtherAndIsTriedAgain()
    {
        GameplayEvent live = BeginEvent("GreatPortal", EventActivity.Crusade, EventType.Crusade);
        using BareClient player = SavedPlayer();
        // Kept in a variable, because the test breaks the lookup for a while and then puts this
        // same one back.
        Func<int, ClanDescriptionBase?> clanOf =
            id => id == player.ClientId ? new ClanDescriptionBase { ClanId = 7, Name = "Wicks" } : null;
        State.Population.ClanOf = clanOf;
        Post(player, new Board(LeaderboardType.EventCrusadeGlobal, (uint)live.ServerId), 1000);
        Post(player, new Board(
            LeaderboardType.EventCrusadeClans, LeaderboardScore.IdentifierFromEventIdClanId(live.ServerId, 7)), LeaderboardScore.HIGHEST);

        // From now on the clans' board can't be worked out, while the global board needs no clan
        // and can still be paid.
        State.Population.ClanOf = _ => throw new InvalidOperationException("No clan can be read");
        Control($"clock {live.EndUnixTime + 60 - State.Now}");
        // The failure must stay with its own board: the global mail is there, the other isn't.
        Assert.That(Paid(), Is.EqualTo(new[] { LeaderboardType.EventCrusadeGlobal }));

        State.Population.ClanOf = clanOf;
        // With the lookup mended, later turns of the clock have to bring the missing mail. The
        // comparison ignores order but not number, so a second global mail would fail.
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
        Post(player, clans, int.MaxValue);
        Post(other, clans, int.MaxValue);

        // The 2L makes the product a long. Two scores of int.MaxValue add up to 4,294,967,294,
        // which an int can't hold.
        Assert.That(State.Boards.Read(clans)[0].Score, Is.GreaterThanOrEqualTo(2L * LeaderboardScore.HIGHEST));
        // Goes 100,000 occurrences ahead in whole steps, so the id keeps its place within an
        // occurrence.
        int far = live.ServerId + CalendarEvent.IDS_PER_OCCURRENCE * 100_000;
        // Asks for each type of board with the far id, also those that don't belong to this event.
        // An empty answer will do, as long as the code is OK.
        Assert.That(Enum.GetValues<LeaderboardType>().Select(Ask), Is.All.EqualTo(ServerResponseCodes.OK));

        ServerResponseCodes Ask(LeaderboardType type) => player.Call("LeaderboardsService/GetLeaderboards", type, (uint)far, 0, 20).Code;
    }

    /// <summary>
    /// The answer isn't checked, so a refused score shows up just in what a test reads from the
    /// board afterwards.
    /// </summary>
    private static void Post(BareClient client, Board board, int score) => client.Call(
        "LeaderboardsService/PostScores",
        new List<LeaderboardScore> { new() { Type = board.Type, Identifier = board.Identifier, Score = score } });

    private (GameplayEvent, Board) Begin(string name, EventActivity activity, LeaderboardType type)
    {
        GameplayEvent live = BeginEvent(name, activity);
        return (live, new Board(type, (uint)live.ServerId));
    }

    private GameplayEvent BeginEvent(string name, EventActivity activity, EventType? type = null)
    {
        Control($"event {name}");
        // Without a type, live.Type is compared with itself and the activity decides alone. The
        // event has to be running at the present clock, or Find gives null and the test fails at
        // its first use.
        return State.Content.General.GameplayEventsData.AllEventsList.Find(
            live => live.HasActivityType(activity) && live.Type == (type ?? live.Type) && live.GetState(State.Now) == EventTimeState.Now)!;
    }
}
