/*
 * Plays a crusade to its end on the player's board and on the clans' board, and checks places and
 * mails. Each test begins the event, posts scores through a client, moves the clock a day past the
 * end and then calls PayDue. The mails are read from the inbox of the player, the standings from
 * State.Boards.
 */
using Server;

namespace Tests;

/// <summary>The boards of the real calendar's crusade, with the ships that the game is shipped with.</summary>
public sealed class CrusadeBoardTests : ServerTest
{
    private const int DAY = 86400;

    [SetUp]
    public void LoadRealTables() => GameContent.Load();

    [Test]
    public void WhoeverComesToTheCrusadeForOneDayIsPaidToo()
    {
        GameplayEvent live = BeginEvent("GreatPortal", EventActivity.Crusade, EventType.Crusade);
        // The board of one event is found by the event's ServerId, so another crusade has a board
        // of its own.
        var board = new Board(LeaderboardType.EventCrusadeGlobal, (uint)live.ServerId);
        using BareClient player = SavedPlayer();
        PostScore(player, board, 1);
        Control($"clock {live.EndUnixTime + DAY - State.Now}");
        State.Get<EventBoards>().PayDue();

        EventRewardMessage mail = State.Inbox.After(InboxStream.Of(player.ClientId), 0).OfType<EventRewardMessage>().Single();
        List<Standing> lines = State.Boards.Read(board);
        // A single point puts the player last, so his rank equals the number of lines, and even
        // that place brings one reward.
        Assert.That((mail.Rank, mail.Reward!.Count), Is.EqualTo((lines.Count, 1)));
        Assert.That(lines.Where(line => Population.IsSimulated(line.Id)).Select(line => State.Population.Find(line.Id)!.Level),
            Is.All.AtLeast(GameParamsStorage.Player.CrusadePlayerLevel), "nobody else gets in");
    }

    [Test]
    public void ACrusadesClansHaveTheStagesOfTheirMembersAndAreRewardedOnce()
    {
        GameplayEvent live = BeginEvent("GreatPortal", EventActivity.Crusade, EventType.Crusade);
        using BareClient member = SavedPlayer(), other = SavedPlayer("B"), stranger = SavedPlayer("C");
        int[] clan = [member.ClientId, other.ClientId];
        // Replaces the lookup of clans: the two members are in clan 7, anybody else is in clan 8.
        State.Population.ClanOf = id =>
            new ClanDescriptionBase { ClanId = clan.Contains(id) ? 7 : 8, Name = clan.Contains(id) ? "Wicks" : "Moths" };
        var board = new Board(LeaderboardType.EventCrusadeClans, LeaderboardScore.IdentifierFromEventIdClanId(live.ServerId, 7));
        PostScore(member, board, 90_000);
        // A lower second score must change nothing. The clan has 90,000 + 5,000 = 95,000, the best
        // of each member and not the sum of all posts.
        PostScore(member, board, 80_000);
        PostScore(other, board, 5000);
        PostScore(stranger, board, 999_999);

        // Asking with clan 8's identifier gives the same board, led by clan 7. The stranger's
        // 999,999, posted under clan 7, has lifted neither clan above it.
        Standing first = State.Boards.Read(board with { Identifier = LeaderboardScore.IdentifierFromEventIdClanId(live.ServerId, 8) })[0];
        Assert.That((first.Id, first.Score, first.Name), Is.EqualTo((7, 95_000, "Wicks")));
        var members = new Board(LeaderboardType.EventCrusadeCurrentClans, board.Identifier);
        PostScore(other, members, 500);
        Assert.That(State.Boards.Read(members).Select(line => (line.Id, line.Score)), Is.EqualTo(new[] { (other.ClientId, 500) }));

        Control($"clock {live.EndUnixTime + DAY - State.Now}");
        State.Get<EventBoards>().PayDue();
        EventRewardMessage[] mails = [.. State.Inbox.After(InboxStream.Of(member.ClientId), 0).OfType<EventRewardMessage>()];
        // Comparing the whole list shows that there is one mail, and that the board of members
        // brings none.
        Assert.That(mails.Select(mail => (mail.LeaderboardType, mail.Rank)), Is.EqualTo(new[] { (LeaderboardType.EventCrusadeClans, 1) }));
        Assert.That(State.Inbox.After(InboxStream.Of(stranger.ClientId), 0).OfType<EventRewardMessage>(), Is.Empty,
            "has won nothing for his own clan");
    }
}
