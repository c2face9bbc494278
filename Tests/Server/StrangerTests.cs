using System.Diagnostics;
using System.Net;
using Server;

namespace Tests;

/// <summary>What somebody may try who reaches the server, without a session or with one.</summary>
public sealed class StrangerTests : ServerTest
{
    [TestCase("", "", ExpectedResult = HttpStatusCode.OK)]
    [TestCase("Origin", "http://page.example", ExpectedResult = HttpStatusCode.Forbidden)]
    [TestCase("Origin", "null", ExpectedResult = HttpStatusCode.Forbidden, TestName = "a page from a file or a frame")]
    [TestCase("Host", "page.example", ExpectedResult = HttpStatusCode.Forbidden, TestName = "a name that was made to point here")]
    [TestCase("Host", "localhost", ExpectedResult = HttpStatusCode.OK)]
    [TestCase("Host", "[::1]:80", ExpectedResult = HttpStatusCode.OK)]
    public HttpStatusCode AWebPageGetsNoAnswer(string header, string value)
    {
        using var client = new BareClient(Address);
        using var form = new HttpRequestMessage(HttpMethod.Post, CrashReporter.COLLECTOR_PATH);
        form.Content = new MultipartFormDataContent { { new StringContent("a page"), "Comments" } };
        if (header.Length > 0)
            form.Headers.TryAddWithoutValidation(header, value);

        HttpStatusCode answer = client.Http.Send(form).StatusCode;
        Assert.That(Directory.Exists(Path.Combine(DataFolder, "crashes")), Is.EqualTo(answer == HttpStatusCode.OK));
        return answer;
    }

    [Test]
    public void NeitherAForeignQuestionNorAWrongAnswerSpoilsALogin()
    {
        using BareClient owner = Player(), stranger = new(Address);
        byte[] answer = owner.Solve();

        for (int i = 0; i < 200; i++)
            stranger.Call("AuthService/AuthRequest", owner.ClientId);
        Assert.That(Respond(stranger, new byte[16]), Is.EqualTo(ServerResponseCodes.WrongChallangeResponse));

        Assert.That((Respond(owner, answer), Respond(stranger, answer)),
            Is.EqualTo((ServerResponseCodes.OK, ServerResponseCodes.WrongChallangeResponse)));

        ServerResponseCodes Respond(BareClient client, byte[] hash) =>
            client.Call("AuthService/AuthChallangeResponse", owner.ClientId, hash).Code;
    }

    /// <summary>A game that is refused would post the same again for ever, so whatever is too much is left out.</summary>
    [Test]
    public void TooLongAListIsTakenAsFarAsAllowedAndHoldsNobodyUp()
    {
        using BareClient sender = SavedPlayer(), other = Player("B");
        Task<ServerResponseCodes> longest = Task.Run(() =>
            sender.Call("InboxService/PostEvents", Letters(10 * Operation.LONGEST_LIST, other)).Code);
        TimeSpan slowest = default;
        for (int revision = 0; revision == 0 || !longest.IsCompleted; revision++)
        {
            long start = Stopwatch.GetTimestamp();
            Assert.That(other.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(revision, 500)).Code,
                Is.EqualTo(ServerResponseCodes.OK));
            slowest = new[] { slowest, Stopwatch.GetElapsedTime(start) }.Max();
        }

        Assert.That((longest.Result, slowest < TimeSpan.FromSeconds(PATIENCE / 10)), Is.EqualTo((ServerResponseCodes.OK, true)),
            $"a commit took {slowest}");
        Assert.That(State.Database.Number("SELECT count(*) FROM posts"), Is.EqualTo(Operation.LONGEST_LIST));
    }

    [Test]
    public void HugeLettersStayOutOfTheInbox()
    {
        using BareClient sender = SavedPlayer(), receiver = Player("B");
        for (int i = 0; i < 3; i++)
        {
            string id = $"{i}" + new string('x', 5 << 20);
            List<EventDataBase> letter = [new PlayerMessage { Id = id, ReceiverId = receiver.ClientId, Message = "hello" }];
            Assert.That(sender.Call("InboxService/PostEvents", letter).Code, Is.EqualTo(ServerResponseCodes.OK));
        }

        BareClient.Answer news = receiver.Call("InboxService/GetEvents", 0, 0, 0);
        Assert.That(news.As<EventsPack>().PrivateEvents.OfType<PlayerMessage>().Select(letter => letter.Message),
            Is.EqualTo(new[] { "hello", "hello", "hello" }));
        Assert.That(news.Body, Has.Length.LessThan(2000));
    }

    [Test]
    public void ManyLettersDontBuryAFriendsRequest()
    {
        using BareClient rude = SavedPlayer(), receiver = Player("B"), friend = SavedPlayer("Friend");
        for (int call = 0; call < 3; call++)
            rude.Call("InboxService/PostEvents", Letters(Operation.LONGEST_LIST, receiver, call));

        friend.Call("SocialService/SendFriendRequest", receiver.ClientId);

        List<EventDataBase> page = receiver.Call("InboxService/GetEvents", 0, 0, 0).As<EventsPack>().PrivateEvents;
        Assert.That(page.OfType<FriendInviteMessage>().Single().PlayerInfo!.Name, Is.EqualTo("Friend"));
        Assert.That(page.OfType<PlayerMessage>().Count(), Is.InRange(3, 10));
    }

    [Test]
    public void ManyStrangersDontBuryAFriendsLetter()
    {
        using BareClient receiver = SavedPlayer("receiver"), friend = SavedPlayer("friend");
        State.Get<Friends>().Join(receiver.ClientId, friend.ClientId);
        for (int i = 0; i < 20; i++)
        {
            using BareClient stranger = SavedPlayer($"stranger {i}");
            stranger.Call("InboxService/PostEvents", Letters(5, receiver));
        }

        friend.Call("InboxService/PostEvents", Letters(1, receiver));

        ILookup<bool, PlayerMessage> letters = State.Inbox.After(InboxStream.Of(receiver.ClientId), 0).OfType<PlayerMessage>()
            .ToLookup(letter => letter.SenderId == friend.ClientId);
        Assert.That((letters[true].Count(), letters[false].Count()), Is.EqualTo((1, 25)));
    }

    [Test]
    public void TheAccountsOfOneAddressLeaveRoomForTheNextStranger()
    {
        using BareClient receiver = SavedPlayer("receiver");
        using BareClient newcomer = new BareClient(Entrance, OtherAddress.Require()).LogIn("newcomer");
        newcomer.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(new PlayerSummary { Name = "newcomer" }));
        for (int i = 0; i < 60; i++)
        {
            using BareClient stranger = SavedPlayer($"stranger {i}");
            stranger.Call("InboxService/PostEvents", Letters(1, receiver));
            stranger.Call("SocialService/SendFriendRequest", receiver.ClientId);
        }

        newcomer.Call("InboxService/PostEvents", Letters(1, receiver));
        newcomer.Call("SocialService/SendFriendRequest", receiver.ClientId);

        List<EventDataBase> mail = State.Inbox.After(InboxStream.Of(receiver.ClientId), 0);
        Assert.That(mail.OfType<PlayerMessage>().Count(letter => letter.SenderId == newcomer.ClientId), Is.EqualTo(1));
        Assert.That(mail.OfType<FriendInviteMessage>().Count(request => request.SenderId == newcomer.ClientId), Is.EqualTo(1));
    }

    [TestCase("Bob", ExpectedResult = "Bob")]
    [TestCase(" two\r\nlines ", ExpectedResult = "two  lines")]
    [TestCase("\u202Eruoy", ExpectedResult = "ruoy", TestName = "a name that turns the text")]
    [TestCase("Vic[/s[/sen]en]", ExpectedResult = "Vic", TestName = "a name with tags that no game shows")]
    [TestCase("\u200B\u3164", ExpectedResult = "", TestName = "a name that nobody sees")]
    [TestCase("Żółw 🚀", ExpectedResult = "Żółw 🚀")]
    [TestCase("*", ExpectedResult = "********************", TestName = "a name of half a megabyte")]
    public string? OthersGetANameInOneShortLine(string name)
    {
        using BareClient player = Player(), other = Player("B");
        if (name == "*")
            name = new string('*', 1 << 18);
        byte[] record = Rududa.Serialize(new PlayerSummary { Name = name });
        player.Call("DataSyncService/CommitPlayerData", record);

        Assert.That(player.Call("DataSyncService/GetPlayerData").As<PlayerSummary>().Name, Is.EqualTo(name), "his own record");
        player.Call("InboxService/PostEvents", Letters(1, other));
        EventsPack news = other.Call("InboxService/GetEvents", 0, 0, 0).As<EventsPack>();
        string? shown = other.Call("PlayerProfileService/GetPlayerInfo", player.ClientId).As<PlayerProfileInfo>().Name;
        Assert.That(news.PrivateEvents.OfType<PlayerMessage>().Single().SenderName, Is.EqualTo(shown));
        return shown;
    }

    private static List<EventDataBase> Letters(int count, BareClient receiver, int round = 0) =>
        [.. Enumerable.Range(0, count).Select(number => new PlayerMessage { Id = $"{round} {number}", ReceiverId = receiver.ClientId })];
}
