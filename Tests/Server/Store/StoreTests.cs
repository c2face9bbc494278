/*
 * Tests how the server keeps records, inbox streams and its database. Commits are checked against
 * the stored revision, posts against repetition and unknown kinds, streams against deletion, and
 * migrations against being run twice or failing halfway. Most tests go through a client's calls
 * and then look into the server's state to see what was really kept. The private classes at the
 * end imitate data whose layout the tests need to control.
 */
using System.Net;
using System.Text;
using Server;
using static Game.Net.ServerResponseCodes;

namespace Tests;

public sealed class StoreTests : ServerTest
{
    private const string COMMIT = "DataSyncService/CommitPlayerData", FETCH = "DataSyncService/GetPlayerData";

    /// <summary>
    /// The values lie where adding one makes the number need another byte: 255 becomes 256, and
    /// 65535 becomes 65536. The text behind it must remain readable even if the bytes move.
    /// </summary>
    [Test]
    public void ARewrittenRevisionLeavesLaterTextsReadable([Values(0, 1, 255, 256, 65535, 65536)] int revision)
    {
        byte[] bytes = Rududa.Serialize(new TextBehindRevision { Revision = revision, Text = "still here" });

        TextBehindRevision read = Rududa.Deserialize<TextBehindRevision>(StoredRecord.Parse(bytes)!.Revise(revision + 1))!;

        Assert.That((read.Revision, read.Text), Is.EqualTo((revision + 1, "still here")));
    }

    [Test]
    public void ARealRecordIsStoredOnlyOverItsOwnRevision()
    {
        TestData.Install();
        Assert.That(PlayerStart.Begin());
        PlayerData record = PlayerData.Current;
        using BareClient player = Player(), other = Player("B");
        record.Name = "Wren";
        record.Level = 9;
        record.Ts = 77;
        record.Blacklist = [player.ClientId];

        Assert.That(player.Call(COMMIT, Rududa.Serialize(record)).As<bool>());
        // The same record still carries revision 0 while the stored one is at 1, so it is refused
        // with a plain false. The copy without its last byte can't be read at all and gets an
        // error code.
        Assert.That(player.Call(COMMIT, Rududa.Serialize(record)).As<bool>(), Is.False);
        Assert.That(player.Call(COMMIT, Rududa.Serialize(record)[..^1]).Code, Is.EqualTo(DataCorruption));

        PlayerData stored = player.Call(FETCH).As<PlayerData>();
        // The server raised the revision from 0 to 1 and left the time stamp as it was sent.
        Assert.That((stored.Revision, stored.Ts, stored.Name), Is.EqualTo((1, 77L, "Wren")));
        Assert.That(State.Records.Find(player.ClientId)!.Read<StoredFleet>().Heroes.Count,
            Is.Positive.And.EqualTo(record.HeroCollection.Count));
        Assert.That(other.Call(FETCH).Code, Is.EqualTo(NoData));
        // Names are compared without regard to case, and the quotes in the next line are looked up
        // as part of a name.
        Assert.That(other.Call("SocialService/PlayerWithNameExists", "wren").As<bool>());
        Assert.That(other.Call("SocialService/PlayerWithNameExists", "' OR ''='").As<bool>(), Is.False);
        // The player has put himself on his blacklist, so his own name comes back.
        Assert.That(player.Call("SocialService/GetBlacklistNames", player.ClientId).As<List<string>>(), Is.EqualTo(new[] { "Wren" }));
    }

    [Test]
    public void PostsCountOnceAndOnlyLettersAreSentOn()
    {
        using BareClient sender = SavedPlayer(), receiver = Player("B");
        // Only the first two may reach the receiver, and the false sender 5 must be replaced. The
        // letter to 0 and the generic message go to nobody, and the two purchase records are
        // filed.
        List<EventDataBase> posts =
        [
            new PlayerMessage { Id = "1", ReceiverId = receiver.ClientId, SenderId = 5, Message = "first" },
            new PlayerMessage { Id = "2", ReceiverId = receiver.ClientId, Message = "second" },
            new PlayerMessage { Id = "3", ReceiverId = 0, Message = "to everybody" },
            new GenericMessage { Id = "4", ReceiverId = receiver.ClientId },
            new RemotePurchaseReceivedOnClientMessage { Id = "5", SlotId = 900 },
            new RemotePurchaseCompletedMessage { Id = "6", ReceiverId = sender.ClientId, SlotId = 12 },
        ];

        // The server handles the next post but its answer is lost: the client throws although two
        // letters have arrived. Sending the same list again must give OK and add nothing, which
        // the inbox numbers 1 and 2 and the Single calls on the filed records confirm.
        Control("lose PostEvents");
        Assert.That(() => sender.Call("InboxService/PostEvents", posts), Throws.InstanceOf<HttpRequestException>());
        Assert.That(State.Inbox.HeadOf(InboxStream.Of(receiver.ClientId)), Is.EqualTo(2));
        Assert.That(sender.Call("InboxService/PostEvents", posts).Code, Is.EqualTo(OK));

        EventsPack pack = receiver.Call("InboxService/GetEvents", 0, 0, 0).As<EventsPack>();
        Assert.That(pack.PrivateEvents.Cast<PlayerMessage>().Select(letter => (letter.InboxId, letter.SenderId, letter.Message)),
            Is.EqualTo(new[] { (1, sender.ClientId, "first"), (2, sender.ClientId, "second") }));

        // The letter that greets him may have come by now.
        Assert.That(State.Inbox.After(InboxStream.Of(sender.ClientId), 0).Where(own => own is not GenericMessage), Is.Empty);
        Assert.That(State.Inbox.Filed<RemotePurchaseReceivedOnClientMessage>().Single().SlotId, Is.EqualTo(900));
        Assert.That(State.Inbox.Filed<RemotePurchaseCompletedMessage>().Single().SlotId, Is.EqualTo(12));
    }

    [Test]
    public void APostOfAnUnknownKindIsNotConfirmedAndHoldsUpNoOther()
    {
        using BareClient player = Player();
        // The one known post stands behind 50 unknown ones, so it is filed only if the server goes
        // on after each of them. The reply still reports corruption.
        List<ForeignEvent> posts = [.. Enumerable.Range(0, 50).Select(_ => new UnknownEvent()), new ForeignPurchase()];

        Assert.That(player.Call("InboxService/PostEvents", posts).Code, Is.EqualTo(DataCorruption));
        Assert.That(State.Inbox.Filed<RemotePurchaseReceivedOnClientMessage>().Single().SlotId, Is.EqualTo(7));

        Assert.That(OpenFile.ReadLines(Path.Combine(App.savePath, "host.log")).Count(line => line.Contains("unknown kind")), Is.EqualTo(1),
            "more would push everything else out of the log");
    }

    [Test]
    public void StreamsKeepTheirNumbersWhenReadEventsAreDeleted()
    {
        using BareClient player = Player();
        var own = InboxStream.Of(player.ClientId);
        // Two records in the player's own stream and one in each of three shared ones. He sees
        // only one of the two platform streams, hence a platform count of 1.
        foreach (InboxStream stream in new[] { own, own, InboxStream.Common, InboxStream.Of(SharedConsts.OS.UNKNOWN),
            InboxStream.Of(SharedConsts.OS.iOS) })
            State.Inbox.Append(stream, new GenericMessage());

        Assert.That(Counts(1, 0, 0), Is.EqualTo((1, 1, 1)));
        Assert.That(Counts(0, 99, 99), Is.EqualTo((2, 0, 0)), "shared counters that are ahead are no fault");
        // A private counter of 3 is beyond the two records there are. Unlike the shared counters,
        // this is an error.
        Assert.That(player.Call("InboxService/GetEvents", 3, 0, 0).Code, Is.EqualTo(LogicError));

        // No record is stored yet, so revision 5 doesn't fit and the commit is refused. The same
        // counter with revision 0 is accepted and deletes both private records.
        player.Call(COMMIT, Rududa.Serialize(new PlayerSummary { InboxCounter = 2, Revision = 5 }));
        Assert.That(Counts(0, 0, 0).Private, Is.EqualTo(2), "a refused commit deletes nothing");
        player.Call(COMMIT, Rududa.Serialize(new PlayerSummary { InboxCounter = 2 }));
        Assert.That(Counts(0, 0, 0), Is.EqualTo((0, 1, 1)));
        // The index stays at 2 although the stream is empty, so later records won't reuse a
        // number.
        Assert.That(player.Call("InboxService/GetReceivedIndex").As<int>(), Is.EqualTo(2));

        (int Private, int Common, int Platform) Counts(int mine, int common, int platform)
        {
            EventsPack pack = player.Call("InboxService/GetEvents", mine, common, platform).As<EventsPack>();
            return (pack.PrivateEvents.Count, pack.CommonEvents.Count, pack.PlatformEvents.Count);
        }
    }

    /// <summary>
    /// The value counts the steps that ran: FIRST sets 1, SECOND makes it 2, and the repeated call
    /// changes nothing. A list shorter than what has already run is refused.
    /// </summary>
    [Test]
    public void MigrationsRunOnceAndNeverBackwards()
    {
        const string FIRST = "CREATE TABLE probe (a INTEGER); INSERT INTO probe VALUES (1)", SECOND = "UPDATE probe SET a = a + 1";
        State.Database.Migrate("probe", FIRST);
        State.Database.Migrate("probe", FIRST, SECOND);
        State.Database.Migrate("probe", FIRST, SECOND);

        Assert.That(() => State.Database.Migrate("probe", FIRST), Throws.InstanceOf<IOException>());
        // The third step would make it 3, but the fourth fails. The value is still 2 afterwards,
        // so new steps take effect together or not at all.
        Assert.That(() => State.Database.Migrate("probe", FIRST, SECOND, SECOND, "nonsense"), Throws.Exception);
        Assert.That(State.Database.Number("SELECT a FROM probe"), Is.EqualTo(2));
    }

    /// <summary>
    /// The server reads number 55 as RemotePurchaseReceivedOnClientMessage, with the slot in member
    /// 1, and has no kind for 99. A separate hierarchy is what allows the test to send such a
    /// number.
    /// </summary>
    [As(55, typeof(ForeignPurchase)), As(99, typeof(UnknownEvent))]
    private abstract class ForeignEvent;

    private sealed class UnknownEvent : ForeignEvent;

    private sealed class ForeignPurchase : ForeignEvent
    {
        [Member(1)] public int SlotId { get; set; } = 7;
    }

    /// <summary>
    /// Text has the next higher member number, so that it comes after the revision in the bytes
    /// that Revise rewrites.
    /// </summary>
    private sealed class TextBehindRevision
    {
        [Member(1000)] public int Revision { get; set; }
        [Member(1001)] public string? Text { get; set; }
    }
}
