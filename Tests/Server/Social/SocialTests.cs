/*
 * Lets two logged-in players, Ada and Wren, act on each other through the server's services and
 * checks what reaches each of them. The setup commits a named record for both and empties their
 * inboxes, so a test finds only the news it causes. News reads a player's stream from the server's
 * state and deletes it, which makes each call return what came since the one before. Time passes
 * through clock commands, and limits and delays are tested by moving it between calls.
 */
using Server;
using static Game.Net.ServerResponseCodes;

namespace Tests;

/// <summary>Players who meet on a server: friends, gifts, letters, and what the simulated ones do.</summary>
public sealed class SocialTests : ServerTest
{
    /// <summary>
    /// In seconds, so State.Now % A_DAY is the time since midnight UTC.
    /// </summary>
    private const int A_DAY = 86400;

    private BareClient m_ada = null!, m_wren = null!;

    /// <summary>
    /// NUnit runs the setup of the base class first, so the server is up when the players log in.
    /// </summary>
    [SetUp]
    public void TwoPlayers()
    {
        m_ada = Player("A");
        m_wren = Player("B");
        Commit(m_ada, new PlayerSummary { Name = "Ada" });
        Commit(m_wren, new PlayerSummary { Name = "Wren" });
        // Gives letters such as the greeting for a new player time to come, so that the News calls
        // below discard them. Left in the inbox, they would break the Single calls in the tests.
        Control("clock +1");
        News(m_ada);
        News(m_wren);
    }

    /// <summary>
    /// Runs before the teardown of the base class, so the clients close while the server still
    /// exists.
    /// </summary>
    [TearDown]
    public void Leave()
    {
        m_ada.Dispose();
        m_wren.Dispose();
    }

    [Test]
    public void FriendshipTakesTwoAndBothAreTold()
    {
        Assert.That(Social(m_wren, "AcceptFriendRequest", m_ada), Is.EqualTo(LogicError), "nobody has asked");

        // Asked twice on purpose: the inbox must still hold just one invitation and one update.
        Social(m_ada, "SendFriendRequest", m_wren);
        Social(m_ada, "SendFriendRequest", m_wren);
        List<EventDataBase> news = News(m_wren);
        Assert.That(news.Select(record => record.GetType().Name), Is.EqualTo(new[] { "FriendInviteMessage", "FriendUpdateEvent" }));
        Assert.That((((FriendInviteMessage)news[0]).PlayerInfo!.Name, news[0].SenderId), Is.EqualTo(("Ada", m_ada.ClientId)));
        Assert.That(FriendsOf(m_wren).Requests, Is.EqualTo(new[] { m_ada.ClientId }));

        Assert.That(Social(m_wren, "AcceptFriendRequest", m_ada), Is.EqualTo(OK));
        // The Single calls do the checking here: each of the two must have received exactly one
        // record.
        Assert.That((News(m_ada).Single(), News(m_wren).Single()), Is.InstanceOf<(EventDataBase, EventDataBase)>());
        Assert.That((FriendsOf(m_ada).Friends.Single().Name, FriendsOf(m_wren).Friends.Single().Name), Is.EqualTo(("Wren", "Ada")));

        // One side is enough to end a friendship. Wren removes Ada, and it is Ada's list that must
        // be empty and Ada who gets a record about it.
        Social(m_wren, "RemoveFriend", m_ada);
        Assert.That(FriendsOf(m_ada).Friends, Is.Empty);
        Assert.That(News(m_ada), Has.Count.EqualTo(1));
    }

    [Test]
    public void WhoeverIsBlockedCanNeitherAskNorWrite()
    {
        // The setup stored revision 0, so this commit has to carry 1 to be accepted.
        Commit(m_wren, new PlayerSummary { Name = "Wren", Revision = 1, Blacklist = [m_ada.ClientId] });

        // The blocked player gets OK as if the request had gone through. Only Wren's empty inbox
        // shows that it was dropped.
        Assert.That(Social(m_ada, "SendFriendRequest", m_wren), Is.EqualTo(OK));
        Write(m_ada, m_wren.ClientId, "hello");
        Assert.That(News(m_wren), Is.Empty);

        // The block works in one direction, so Wren can still write to Ada. Her 5000 characters
        // are cut to 1000.
        Write(m_wren, m_ada.ClientId, new string('x', 5000));
        var letter = (PlayerMessage)News(m_ada).Single();
        Assert.That((letter.SenderName, letter.Message.Length), Is.EqualTo(("Wren", 1000)));
    }

    /// <summary>
    /// The gift limit follows the time zone in the giver's record. At five hours west midnight
    /// falls at 05:00 UTC, so the clock goes to 04:30 UTC, written as 28.5 hours to keep the
    /// difference positive. At 10:00 UTC that gives (102600 - 36000 + 86400) % 86400 = 66600
    /// seconds, or 18.5 hours ahead.
    /// </summary>
    [Test]
    public void AGiftADayEndsAtThePlayersOwnMidnight()
    {
        Befriend();
        Commit(m_ada, new PlayerSummary { Name = "Ada", Revision = 1, TimeZone = -5 * 3600 });

        // Half an hour before midnight at five hours west.
        Control($"clock {(29 * 3600 - 1800 - State.Now % A_DAY + A_DAY) % A_DAY}");
        Assert.That(Gift(m_ada, m_wren.ClientId), Is.EqualTo(OK));
        var gift = (GiftMessage)News(m_wren).Single();
        string fuel = $"{TestItems.IdOf(CurrencyType.Stamina)} x {State.Content.General.InviteRewards.StaminaGiftValue}";
        Assert.That((gift.PlayerInfo!.Name, $"{gift.Items!.Single()}"), Is.EqualTo(("Ada", fuel)));
        Assert.That(News(m_ada).OfType<GiftSentToFriendMessage>().Single().FriendClientId, Is.EqualTo(m_wren.ClientId));

        Assert.That(Gift(m_ada, m_wren.ClientId), Is.EqualTo(LogicError), "a second one on the same day");
        ClientFriendList friends = FriendsOf(m_ada);
        // The reset time is expressed in the player's local time, which is why it divides evenly
        // by a day although his midnight isn't midnight UTC.
        Assert.That((friends.GiftsSent.Single(), friends.GiftResetTs % A_DAY), Is.EqualTo((m_wren.ClientId, 0)));
        // Local time is five hours behind and midnight half an hour ahead. The five seconds allow
        // for the time the test itself takes.
        Assert.That(friends.GiftResetTs, Is.EqualTo(State.Now - 5 * 3600 + 1800).Within(5));

        // Ten seconds past the local midnight: the list of gifts sent is empty again and the same
        // friend can get another.
        Control("clock +1810");
        Assert.That(FriendsOf(m_ada).GiftsSent, Is.Empty);
        Assert.That(Gift(m_ada, m_wren.ClientId), Is.EqualTo(OK));
        Assert.That(Gift(m_ada, 4711), Is.EqualTo(LogicError), "no friend");
    }

    [Test]
    public void WhoeverClaimsToLiveElsewhereEachHourGivesNoMoreGifts()
    {
        Befriend();
        int given = 0;
        // Each round claims the zone in which it is 23:45 now. At 10:00 UTC that is 86400 - 900 -
        // 36000 = 49500 seconds east. The hour added at the end of the round then crosses midnight
        // in that zone, to 00:45.
        for (int hour = 0; hour < 48; hour++)
        {
            // A quarter of an hour before midnight, wherever that is now.
            int zone = (A_DAY - 900 - State.Now % A_DAY + A_DAY) % A_DAY;
            // Revision 0 comes from the setup, so the rounds carry 1 to 48.
            Commit(m_ada, new PlayerSummary { Name = "Ada", Revision = hour + 1, TimeZone = zone });
            given += Gift(m_ada, m_wren.ClientId) == OK ? 1 : 0;
            Control("clock +3600");
        }

        // Two days of 48 attempts may yield a few gifts, but not one for each claimed midnight.
        Assert.That(given, Is.InRange(2, 4));
    }

    [Test]
    public void LettersThatComeTooFastArriveALittleLaterAndInOrder()
    {
        // Five letters pass at once, and the last two are held back, not refused.
        for (int number = 1; number <= 7; number++)
            Write(m_ada, m_wren.ClientId, $"{number}");
        Assert.That(Letters(), Is.EqualTo(new[] { "1", "2", "3", "4", "5" }));

        Control("clock +16");
        Control("clock +15");
        Assert.That(Letters(), Is.EqualTo(new[] { "6", "7" }));

        // Reading also empties the inbox, so the second call sees just the letters that were held
        // back.
        IEnumerable<string> Letters() => News(m_wren).OfType<PlayerMessage>().Select(letter => letter.Message);
    }

    /// <summary>
    /// A carriage return goes and both line breaks stay. In the second case the leading mark
    /// vanishes, and the three characters between the words leave two spaces.
    /// </summary>
    [TestCase("Hello,\r\n\nAda", ExpectedResult = "Hello,\n\nAda", TestName = "lines stay")]
    [TestCase("\u202Eolleh\u0007\u200B\tthere", ExpectedResult = "olleh  there", TestName = "marks that turn or hide the text go")]
    public string OthersReadWhatIsWritten(string text)
    {
        Write(m_ada, m_wren.ClientId, text);
        return News(m_wren).OfType<PlayerMessage>().Single().Message;
    }

    /// <summary>
    /// Of 900 line breaks 29 remain, which makes 30 lines. What follows is not cut off: "down"
    /// still arrives, set apart by a space in place of the surplus breaks.
    /// </summary>
    [Test]
    public void NoLetterIsTallerThanAllOthers()
    {
        Write(m_ada, m_wren.ClientId, $"up{new string('\n', 900)}down");
        string letter = News(m_wren).OfType<PlayerMessage>().Single().Message;
        Assert.That((letter.Split('\n').Length, letter.EndsWith(" down")), Is.EqualTo((30, true)));
    }

    [Test]
    public void NoMoreGiftsThanTheLimitOfTheDay()
    {
        int limit = State.Content.General.InviteRewards.StaminaGiftMax;
        int[] friends = [.. Enumerable.Range(Population.FIRST_ID, limit + 1)];
        // Writes the friendships into the table directly, one row for each direction, so that no
        // requests are needed.
        Array.ForEach(friends, friend => State.Database.Execute("INSERT INTO friends VALUES ($1, $2), ($2, $1)", m_ada.ClientId, friend));

        // Each friend is offered a single gift, so the rule of one gift a day per friend can't
        // cause the refusal. Only the last gift, one above the limit, must fail.
        Assert.That(friends.Select(friend => Gift(m_ada, friend)), Is.EqualTo(Enumerable.Repeat(OK, limit).Append(LogicError)));
    }

    /// <summary>
    /// The clock first goes to noon of the next day: from 10:00 that is 14 hours to midnight and 12
    /// more. The simulated player doesn't accept at once, so the server can be stopped and started
    /// between the request and the answer, and the friendship must still come about.
    /// </summary>
    [Test]
    public void ASimulatedPlayerAcceptsReturnsAGiftAndAnswersInTheSameLanguage()
    {
        const int OTHER = Population.FIRST_ID + 3;

        // Shortly before midnight he would have no time left to answer.
        Control($"clock +{A_DAY - State.Now % A_DAY + A_DAY / 2}");
        m_ada.Call("SocialService/SendFriendRequest", OTHER);
        Assert.That(FriendsOf(m_ada).Friends, Is.Empty);

        // It counts although the server is off at that moment.
        StopServer();
        StartServer();
        Control("clock +60");
        // The earlier client was logged in at the server that has stopped. The same installation
        // name leads back to the same account, which is how the pending request is found again.
        m_ada = Player("A");
        Assert.That(FriendsOf(m_ada).Friends.Single().ClientId, Is.EqualTo(OTHER));
        News(m_ada);

        Gift(m_ada, OTHER);
        Write(m_ada, OTHER, "Привет! Как дела?");
        Write(m_ada, OTHER, "Ты тут?");
        // Waits an hour for the answers, but stays within the day: with 1800 seconds left it would
        // wait 1799.
        Control($"clock {Math.Min(3600, A_DAY - State.Now % A_DAY - 1)}");
        Control("clock +1");

        List<EventDataBase> news = News(m_ada);
        Assert.That(news.OfType<GiftMessage>().Single().PlayerInfo!.ClientId, Is.EqualTo(OTHER));
        // Two letters were written, yet Single demands one answer to both. It must bear the
        // simulated player's own name.
        PlayerMessage letter = news.OfType<PlayerMessage>().Single();
        Assert.That((letter.SenderId, letter.SenderName), Is.EqualTo((OTHER, State.Population.NameOf(OTHER))));
        Assert.That(Phrasebook.LanguageOf(letter.Message), Is.EqualTo("ru"));
    }

    [Test]
    public void SomebodyAsksForFriendshipNowAndThen()
    {
        FriendsOf(m_ada);

        Control($"clock +{3 * A_DAY}");

        List<int> asked = FriendsOf(m_ada).Requests;
        // Three days must bring exactly one request from the range of simulated players. Declining
        // it below has to empty the list again.
        Assert.That(asked, Has.One.InRange(Population.FIRST_ID, Population.FIRST_ID + Population.COUNT));
        m_ada.Call("SocialService/DeclineFriendRequest", asked[0]);
        Assert.That(FriendsOf(m_ada).Requests, Is.Empty);
    }

    /// <summary>
    /// A restore needs a conflict met by the same client with the same identifier. Wren is refused
    /// until her own attempt to attach "Empty_1" returns UsedSocial, and even then "Empty_2"
    /// remains refused.
    /// </summary>
    [Test]
    public void OnlyAProfileInConflictCanBeRestored()
    {
        Assert.That(Attach(m_ada, "Empty_1"), Is.EqualTo(OK));
        Assert.That(Restore(m_wren, "Empty_1"), Is.EqualTo(LogicError), "the session has found no conflict");
        Assert.That(Attach(m_wren, "Empty_1"), Is.EqualTo(UsedSocial));
        Assert.That(m_wren.Call("SocialService/GetPlayerInfoBySystemNetworkId", "Empty_1").As<PlayerInfo>().Name, Is.EqualTo("Ada"));
        Assert.That(Restore(m_wren, "Empty_2"), Is.EqualTo(LogicError));
        Assert.That(Restore(m_wren, "Empty_1"), Is.EqualTo(OK));
        // After the restore, installation B logs in to Ada's account.
        using (BareClient restored = Player("B"))
            Assert.That(restored.ClientId, Is.EqualTo(m_ada.ClientId));

        using BareClient third = SavedPlayer("C");
        // Forcing takes the identifier away from its holder: the third player has it and Ada is no
        // longer attached.
        Assert.That(Attach(third, "Empty_1", isForced: true), Is.EqualTo(OK));
        Assert.That(third.Call("SocialService/GetSocialData").As<SocialAggregator>().platformId, Is.EqualTo("Empty_1"));
        Assert.That(m_ada.Call("SocialService/GetSocialData").As<SocialAggregator>().IsNetworkAttached, Is.False);

        static ServerResponseCodes Restore(BareClient client, string id) =>
            client.Call("SocialService/RegisterProfileRestoreByNetworkId", id).Code;
    }

    [Test]
    public void AMuteIsToldWhenItBeginsAndWhenItEnds()
    {
        State.Get<Mutes>().Set(m_ada.ClientId, State.Now + 60);
        Assert.That(((ChatMutedUpdateEvent)News(m_ada).Single()).RemoveMute, Is.False);

        // One second past the end of the mute, so the record with RemoveMute set is due. The
        // second step shows that the end is told only once.
        Control("clock +61");

        Assert.That(((ChatMutedUpdateEvent)News(m_ada).Single()).RemoveMute);
        Control("clock +61");
        Assert.That(News(m_ada), Is.Empty);
    }

    /// <summary>
    /// Both messages are in the common stream before the player exists. After a day and a second
    /// only the one with an expiry still ahead reaches him. He commits twice, and Single makes sure
    /// that this brings one greeting.
    /// </summary>
    [Test]
    public void ANewPlayerIsWelcomedOnceAndSparedOldNews()
    {
        State.Inbox.Append(InboxStream.Common, new TextMessage { Id = "old" });
        State.Inbox.Append(InboxStream.Common, new TextMessage { Id = "long", ExpTime = State.Now + 3 * A_DAY });
        Control($"clock +{A_DAY + 1}");
        using BareClient player = Player("C");
        Commit(player, new PlayerSummary());
        Commit(player, new PlayerSummary { Revision = 1 });
        Control("clock +2");

        // Asks through the service, since News reads the private stream alone and the common one
        // matters here.
        EventsPack pack = player.Call("InboxService/GetEvents", 0, 0, 0).As<EventsPack>();
        Assert.That(pack.CommonEvents.OfType<TextMessage>().Select(record => record.Id), Is.EqualTo(new[] { "long" }));
        var mail = (GenericMessage)pack.PrivateEvents.Single();
        Assert.That(mail.Items, Is.Not.Empty);
        Assert.That(mail.Content.localizedStrings.Keys, Is.SupersetOf(TextStorage.ActiveLanguages));
    }

    [Test]
    public void PurchasesAreToldFromWhatWasFiled()
    {
        // The code only says whether there is anything to tell. The history itself arrives as an
        // inbox record, with the price text "5" turned into the number 5.
        Assert.That(Ask(), Is.EqualTo(NoData));
        m_ada.Call("InboxService/PostEvents", new List<EventDataBase> { new RemotePurchaseCompletedMessage { Id = "1", Price = "5" } });
        Assert.That(Ask(), Is.EqualTo(OK));
        Assert.That(((PurchaseHistoryMessage)News(m_ada).Single()).History!.Values, Is.EqualTo(new[] { 5 }));

        ServerResponseCodes Ask() => m_ada.Call("PlayerProfileService/RequestPurchaseHistory").Code;
    }

    /// <summary>
    /// Asserts that the record was stored, because a refused commit would leave the test running on
    /// old data. The revision has to match the stored one, so later commits count up from 0.
    /// </summary>
    private static void Commit(BareClient client, PlayerSummary record) =>
        Assert.That(client.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(record)).As<bool>());

    private static ServerResponseCodes Social(BareClient client, string operation, BareClient other) =>
        client.Call($"SocialService/{operation}", other.ClientId).Code;

    private static ServerResponseCodes Gift(BareClient client, int friend) => client.Call("SocialService/SendGift", friend, false).Code;

    private static ServerResponseCodes Attach(BareClient client, string id, bool isForced = false) =>
        client.Call("SocialService/AttachSystemNetwork", id, "name", isForced).Code;

    /// <summary>
    /// The letter claims a false sender name, so a test that finds "Wren" in it proves that the
    /// server put in the real one.
    /// </summary>
    private static void Write(BareClient client, int receiver, string text)
    {
        var letter = new PlayerMessage { SenderName = "somebody else", ReceiverId = receiver, Message = text };
        client.Call("InboxService/PostEvents", new List<EventDataBase> { letter });
    }

    private static ClientFriendList FriendsOf(BareClient client) => client.Call("SocialService/GetFriendList").As<ClientFriendList>();

    /// <summary>
    /// Two crossing requests make a friendship without an acceptance. The news about it is dropped,
    /// so that a test starts with empty inboxes.
    /// </summary>
    private void Befriend()
    {
        Social(m_ada, "SendFriendRequest", m_wren);
        Social(m_wren, "SendFriendRequest", m_ada);
        News(m_ada);
        News(m_wren);
    }

    /// <summary>What has come since the last call.</summary>
    private List<EventDataBase> News(BareClient client)
    {
        // Goes to the server's state and not through GetEvents, so no inbox counter has to be
        // committed for the records to be deleted.
        var own = InboxStream.Of(client.ClientId);
        List<EventDataBase> news = State.Inbox.After(own, 0);
        State.Inbox.DeleteUpTo(own, State.Inbox.HeadOf(own));
        return news;
    }
}
