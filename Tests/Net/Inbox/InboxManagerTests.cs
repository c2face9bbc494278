/*
 * Lets a logged-in game and a server that the test can reach into exchange records. Tests append
 * to State.Inbox on the server's side, make the client fetch with Poll, and then look at the mail
 * and counters in Me. LogInWithInbox must first bring the initial sync to its end. After that
 * m_fetches, raised by an answered GetEvents, tells when a fetch has come back.
 */
using Server;

namespace Tests;

/// <summary>The game and its server together: what each has for the other arrives, and takes effect once.</summary>
public sealed class InboxManagerTests : ServerTest
{
    private int m_fetches;

    private static PlayerData Me => PlayerData.Current;
    private static InboxManager Inbox => GameCore.Instance!.Session!.InboxManager;

    [SetUp]
    public void LogInWithInbox()
    {
        Switches.Set("--server", Address);
        _ = new WindowRecorder();
        GameCore.Create();
        LogIn();
        new InitDataSyncTask().Run();
        Await(() => DataSync.IsInit && !DataSync.Resyncing && !DataSync.IsAnyLock);
        RemoteWebService.OnAnswered += (answer, _) => m_fetches += answer.request.url.EndsWith("GetEvents") ? 1 : 0;
        // NUnit by default keeps one fixture instance for its tests, so the count has to start
        // anew.
        m_fetches = 0;
    }

    [Test]
    public void AnEventThatFailsHoldsUpNoOther()
    {
        Send(new PlayerMessage { Id = "1", SenderId = 7, Message = "first" });
        // The null item makes this record fail while the letters around it are good.
        Send(new ArenaRewardMessage { Id = "2", Reward = [null!] });
        Send(new PlayerMessage { Id = "3", SenderId = 7, Message = "last" });

        Poll();
        // The second poll proves that the counter has passed the failed record too: no letter is
        // doubled and the error is logged once.
        Poll();

        Assert.That(Me.Mail.Select(mail => mail.Id), Is.EqualTo(new[] { "1", "3" }));
        Assert.That(Me.InboxCounter, Is.EqualTo(3));
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("ArenaRewardMessage"));
    }

    [Test]
    public void TheCounterPassesTheHighestNumberWhateverTheOrder()
    {
        Me.CommonInboxCounter = 0;
        foreach (int gain in new[] { 1, 2, 4 })
            State.Inbox.Append(InboxStream.Common, new PlayerMessage { Id = $"{gain}" });
        // The counter is held against the server's own head, not against the number of letters.
        int head = State.Inbox.HeadOf(InboxStream.Common);

        Poll();

        Assert.That((Me.CommonInboxCounter, Me.Mail.Count), Is.EqualTo((head, 3)));
    }

    [Test]
    public void AClientThatIsAheadLearnsItsPlaceFromTheServer()
    {
        // Nothing has been sent to this player yet, so 50 lies beyond the server's end and has to
        // fall back to 0.
        Me.InboxCounter = 50;
        Poll();
        Inbox.ForceSync();
        Await(() => Me.InboxCounter == 0);

        Send(new PlayerMessage { Id = "1" });
        Poll();

        Assert.That(Me.Mail, Has.Count.EqualTo(1));
        Assert.That(TakeLogged(LogKind.Error), Has.One.Contains("more msgs"));
    }

    [Test]
    public void ALostAnswerPostsALetterOnceMoreAndItArrivesOnce()
    {
        using BareClient friend = Player("B");
        Control("lose PostEvents");

        InboxManager.SendMessage(new PlayerMessage { ReceiverId = friend.ClientId, Message = "hello" });
        // HasEvent goes by the exact type: a waiting PlayerMessage is not found under its base
        // class.
        Assert.That(InboxManager.HasEvent(typeof(PlayerMessage)) && !InboxManager.HasEvent(typeof(MailDataBase)));
        Await(() => !DataSync.IsAnyLock);
        // The letter stays in the buffer until a post of it is acknowledged, so an empty buffer
        // means that the repetition is through.
        Until(() => InboxManager.buffer.Count == 0);

        EventsPack pack = friend.Call("InboxService/GetEvents", 0, int.MaxValue, int.MaxValue).As<EventsPack>();
        Assert.That(pack.PrivateEvents, Has.Count.EqualTo(1));
        Assert.That(MailHelper.GetThread(friend.ClientId).Single().Message, Is.EqualTo("hello"));
    }

    [Test]
    public void AShortCycleEndsByItself()
    {
        Poll();
        Inbox.SetCheckCycle(2, 5);

        List<int> polls = [];
        for (int second = 0; second < 33; second++)
        {
            // Comparing before and after lists a second once, however many fetches fell into it.
            int before = m_fetches;
            Seconds(1);
            Ping();
            if (m_fetches > before)
                polls.Add(second);
        }

        // A commit, or an answer that is still on its way, may hold up any of them.
        string times = string.Join(", ", polls);
        Assert.That(polls.Count(static second => second < 15), Is.GreaterThan(3), times);
        Assert.That(polls.Count(static second => second > 17), Is.LessThan(3), times);
    }

    private void Send(EventDataBase evt) => State.Inbox.Append(InboxStream.Of(PlayerSession.ClientId), evt);

    private void Poll()
    {
        // A lock holds up polls, so it must be gone first. The count is read after that wait, or a
        // fetch that ended meanwhile would pass for this one.
        Await(() => !DataSync.IsAnyLock);
        int before = m_fetches;
        Inbox.ForceSync();
        Await(() => m_fetches > before);
    }

    /// <summary>Lets the answers to earlier calls come in, also that to a commit, which holds up the polls.</summary>
    private static void Ping()
    {
        bool isAnswered = false;
        InfoServiceProxy.RemoteInstance.Ping(_ => isAnswered = true);
        Await(() => isAnswered && !DataSync.IsAnyLock);
    }
}
