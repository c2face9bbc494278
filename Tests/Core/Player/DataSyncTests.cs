/*
 * Tests how a DataSync.Base channel keeps its working copy, its local file and the server's copy
 * in step. Instead of a network, the static hooks RemoteGetData and RemoteSendData work on fields
 * of this class. A fetch is answered at once from m_server, whereas a commit waits in m_answer
 * until the test calls it, which leaves room for changes, a restart or a dropped lock in between.
 * Reopen puts a new channel on the same file, so whatever is known afterwards came from disk or
 * from the server.
 */
namespace Tests;

/// <summary>The channel of one record against a server that the test plays. Its file lies in the profile.</summary>
public sealed class DataSyncTests : EngineTest
{
    private const string FILE = "record.bin";

    /// <summary>
    /// Holds the serialized bytes in the order of sending, so later changes to the record don't
    /// alter them.
    /// </summary>
    private readonly List<byte[]> m_sent = [];
    /// <summary>
    /// While this is null, a fetch is answered with HostUnreachable.
    /// </summary>
    private SyncRecord? m_server;
    /// <summary>
    /// The reply of the latest commit. Until a test calls it, that commit counts as unanswered and
    /// the channel stays locked.
    /// </summary>
    private Action<bool, ServerResponseCodes>? m_answer;
    private DataSync.Base<SyncRecord> m_channel = null!;

    /// <summary>
    /// Asks the channel anew each time, since a fetch or a reset may replace the record.
    /// </summary>
    private SyncRecord Mine => m_channel.WorkingCopy!;
    private static SyncRecord Saved => Rududa.Deserialize<SyncRecord>(File.ReadAllBytes(Path.Combine(App.savePath, FILE)))!;

    [SetUp]
    public void OpenChannel()
    {
        m_sent.Clear();
        m_server = null;
        m_answer = null;
        Reopen();
    }

    [TestCase(0, 7, false, ExpectedResult = "server at 7", TestName = "a fresh installation takes the server's copy")]
    [TestCase(7, 7, true, ExpectedResult = "mine at 7", TestName = "equal revisions keep what was done without the server")]
    [TestCase(7, 9, true, ExpectedResult = "server at 9", TestName = "at a start the newer copy of the server wins")]
    [TestCase(9, 7, true, ExpectedResult = "server at 7", TestName = "and so does an older one")]
    [TestCase(7, 9, false, ExpectedResult = "mine at 7", TestName = "in the middle of a game the player decides")]
    public string Fetch(int local, int server, bool resyncing)
    {
        m_channel.LocalLoad();
        Mine.Revision = local;
        Mine.Text = "mine";
        m_server = new SyncRecord { Revision = server, Text = "server" };
        DataSync.Resyncing = resyncing;

        m_channel.Update();

        // A differing server copy in the middle of a game logs a "Resync" error and leaves the
        // choice open. A local revision of 0 has nothing to lose and takes the server's copy
        // silently.
        Assert.That(TakeLogged(LogKind.Error).Exists(text => text.StartsWith("Resync ")), Is.EqualTo(!resyncing && local != 0));
        // When 9 gives way to the server's 7, the local save with the higher revision is set aside
        // in a file.
        Assert.That(m_channel.NewerSave, local > server ? Does.Exist : Is.Null);
        return $"{Mine.Text} at {Mine.Revision}";
    }

    [Test]
    public void ACommitIsSentOnceAndNotWithoutAChange()
    {
        m_channel.LocalLoad();
        Mine.Text = "a";
        m_channel.Commit();
        // Changed while "a" is still unanswered: the answer raises the revision to 1 and saves "b"
        // with it, but "b" itself is sent by the next commit.
        Mine.Text = "b";
        m_answer!(true, ServerResponseCodes.OK);

        Assert.That((Mine.Revision, Saved.Revision, Saved.Text), Is.EqualTo((1, 1, "b")), "later changes are saved with the new revision");

        m_channel.Commit();
        m_answer(true, ServerResponseCodes.OK);
        // Nothing has changed since "b" was accepted, so this adds no third entry to m_sent.
        m_channel.Commit();
        Assert.That(m_sent.ConvertAll(content => Rududa.Deserialize<SyncRecord>(content)!.Text), Is.EqualTo(new[] { "a", "b" }));
    }

    [TestCase(1, "found", TestName = "a commit whose answer was lost is found, also after a new start")]
    [TestCase(2, "mismatch", TestName = "one revision further it could be another device's")]
    public void LostAnswer(int serverRevision, string outcome)
    {
        m_channel.LocalLoad();
        Mine.Revision = 5;
        Mine.Text = "a";
        m_channel.Commit();
        m_answer!(false, ServerResponseCodes.HostUnreachable);
        Mine.Text = "b";
        m_channel.LocalSave();
        // The server's copy is made from the very bytes that were sent. At revision 6, one above
        // the local 5, it is recognised as the lost commit: the revision follows and the later "b"
        // stays. At 7 it is not, and the record remains at 5.
        m_server = Rududa.Deserialize<SyncRecord>(m_sent[0])!;
        m_server.Revision = 5 + serverRevision;

        Reopen();
        // Runs without LocalLoad: "b" was never sent, so the channel must have read it from its
        // file.
        m_channel.Update();

        bool isFound = outcome == "found";
        Assert.That((Mine.Text, Mine.Revision), Is.EqualTo(("b", isFound ? 6 : 5)));
        Assert.That(TakeLogged(LogKind.Error).Exists(text => text.StartsWith("LostAndFound")), Is.EqualTo(isFound));
    }

    /// <summary>A friend may give his server the word of this one, let in everybody, and hand out a save of their first day.</summary>
    [TestCase("hands out the same revision", 6)]
    [TestCase("takes a commit", 5)]
    [TestCase("says first that it has none", 5)]
    public void ASaveOfAnotherServerDoesNotWinHere(string trick, int revision)
    {
        m_channel.LocalLoad();
        Mine.Revision = 5;
        Mine.Text = "here";
        m_channel.Commit();
        m_answer!(true, ServerResponseCodes.OK);
        // The home server's copy as it stands after accepting the commit, one revision above the 5
        // that was sent.
        SyncRecord here = Rududa.Deserialize<SyncRecord>(m_sent[0])!;
        here.Revision = 6;

        m_server = new SyncRecord { Revision = revision, Text = "elsewhere" };
        Reopen();
        DataSync.Resyncing = true;
        if (trick == "says first that it has none")
        {
            Action<Action<byte[]?, ServerResponseCodes>>? fetch = DataSync.Base<SyncRecord>.RemoteGetData;
            // Hearing that there is no record, the channel offers its own as the first one.
            DataSync.Base<SyncRecord>.RemoteGetData = static reply => reply(null, ServerResponseCodes.NoData);
            m_channel.Update();
            // Must be restored before the commit is refused: no further Update is called here, so
            // the refusal itself makes the channel fetch "elsewhere".
            DataSync.Base<SyncRecord>.RemoteGetData = fetch;
            m_channel.Commit();
            m_answer(false, ServerResponseCodes.OK);
        }
        else
        {
            m_channel.Update();
        }

        Assert.That(Mine.Text, Is.EqualTo("elsewhere"));
        if (trick == "takes a commit")
        {
            Mine.Text = "elsewhere, later";
            m_channel.Commit();
            // Lifts the foreign save from 5 to 6, the same number that the home server holds.
            m_answer(true, ServerResponseCodes.OK);
        }

        m_server = here;
        Reopen();
        DataSync.Resyncing = true;
        // Both sides are at 6, where equal revisions would normally keep the local copy. Here the
        // home server must win, so the number alone can't decide.
        m_channel.Update();
        Assert.That((Mine.Text, Mine.Revision), Is.EqualTo(("here", 6)));
    }

    /// <summary>Older games gave the save the time stamp of each commit that they sent.</summary>
    [TestCase(false, 5, TestName = "what was done while the server was away is kept")]
    [TestCase(true, 5, TestName = "also by an older game")]
    [TestCase(true, 6, TestName = "and if that had just found a commit whose answer was lost")]
    public void WithoutAnAnswer(bool isOlder, int revision)
    {
        m_channel.LocalLoad();
        Mine.Revision = 5;
        Mine.Ts = 77;
        // Both commits are sent and both fail, so the server may hold neither of them or just the
        // first.
        foreach (string text in (string[])["a", "b"])
        {
            Mine.Text = text;
            m_channel.Commit();
            m_answer!(false, ServerResponseCodes.HostUnreachable);
        }

        List<SyncRecord> sent = m_sent.ConvertAll(content => Rududa.Deserialize<SyncRecord>(content)!);
        Mine.Revision = revision;
        // Imitates the older save, which carries the stamp of the last commit sent although no
        // answer came.
        if (isOlder)
            Mine.Ts = sent[1].Ts;
        m_channel.LocalSave();

        // At revision 5 the server still has the stamp 77 from before both commits; at 6 it has
        // that of the first one. In either case "b" is newer and must stay.
        m_server = new SyncRecord { Revision = revision, Ts = revision == 5 ? 77 : sent[0].Ts };
        Reopen();
        DataSync.Resyncing = true;
        m_channel.Update();
        Assert.That(Mine.Text, Is.EqualTo("b"));
    }

    [TestCase("ours", 5, TestName = "a failed fetch keeps the local copy")]
    [TestCase("damaged", 5, TestName = "so does one that can't be read")]
    [TestCase("none", 0, TestName = "a server without a record takes ours as the first")]
    public void WithoutACopyOfTheServer(string reason, int revision)
    {
        int updates = 0;
        DataSync.Base<SyncRecord>.AfterUpdate = () => updates++;
        // The three reasons differ in the reply: unreadable bytes with OK, nothing with NoData, or
        // nothing with HostUnreachable.
        DataSync.Base<SyncRecord>.RemoteGetData = reply => reply(
            reason == "damaged" ? [1, 99, 99] : null,
            reason == "damaged" ? ServerResponseCodes.OK : reason == "none" ? ServerResponseCodes.NoData
            : ServerResponseCodes.HostUnreachable);
        m_channel.LocalLoad();
        Mine.Revision = 5;
        Mine.Text = "ours";

        m_channel.Update();

        // The record stays, but NoData sets its revision from 5 back to 0 so that it can be the
        // server's first. The two updates count LocalLoad and Update together, and even a failed
        // fetch must release the lock.
        Assert.That((Mine.Text, Mine.Revision, updates, m_channel.IsLock), Is.EqualTo(("ours", revision, 2, false)));
        TakeLogged(LogKind.Error);
    }

    [Test]
    public void WhileAnAnswerIsAwaitedOrTheSessionIsLostACommitSavesLocally()
    {
        m_channel.LocalLoad();
        m_channel.Commit();
        Mine.Text = "locked";
        m_channel.Commit();
        // The file has the new text although a single commit went out: a locked channel saves
        // without sending.
        Assert.That((Saved.Text, m_sent.Count), Is.EqualTo(("locked", 1)));

        m_channel.Unlock();
        m_answer!(true, ServerResponseCodes.OK);
        // Had the late answer been accepted, the revision would have gone up to 1.
        Assert.That(Mine.Revision, Is.Zero, "an answer after the lock was dropped is ignored");

        DataSync.Enabled = false;
        Mine.Text = "disabled";
        m_channel.Commit();
        Assert.That((Saved.Text, m_sent.Count), Is.EqualTo(("disabled", 1)));
        Assert.That(TakeLogged(LogKind.Error), Is.Empty);
    }

    [TestCase(DataSync.ResetMode.Default, ExpectedResult = " at 0")]
    [TestCase(DataSync.ResetMode.SaveRevision, ExpectedResult = " at 5")]
    [TestCase(DataSync.ResetMode.LoadCheckpointOrCreateNew, ExpectedResult = "checkpoint at 5")]
    public string Reset(DataSync.ResetMode mode)
    {
        m_channel.LocalLoad();
        Mine.Text = "checkpoint";
        // Taken at revision 0, before the 5 is set. Restoring it therefore brings back the text
        // but keeps the current revision, hence "checkpoint at 5".
        m_channel.CreateCheckpoint();
        Mine.Revision = 5;
        Mine.Text = "later";
        SyncRecord old = Mine;

        m_channel.Reset(mode);

        // Without this, a record no longer in use would go on reacting to events.
        Assert.That(old.HasStopped, Is.True, "a replaced record no longer listens");
        return $"{Mine.Text} at {Mine.Revision}";
    }

    [Test]
    public void ADetachedRecordIsNeitherSavedNorSent()
    {
        m_channel.LocalLoad();
        m_channel.Detach();
        Mine.Text = "made up";

        m_channel.LocalSave();
        m_channel.Commit();

        // The file still has the text from before the change, so neither call wrote to it.
        Assert.That((Saved.Text, m_sent.Count), Is.EqualTo(("", 0)));
    }

    /// <summary>As after a new start of the game.</summary>
    private void Reopen()
    {
        // These switches and hooks are static and shared by all channels of the type, so they are
        // set again before a new channel is made.
        DataSync.Enabled = true;
        DataSync.Resyncing = false;
        DataSync.Base<SyncRecord>.RemoteGetData = reply =>
        {
            // Looks at m_server when the fetch happens, so a test may set it after opening the
            // channel.
            if (m_server == null)
                reply(null, ServerResponseCodes.HostUnreachable);
            else
                reply(Rududa.Serialize(m_server), ServerResponseCodes.OK);
        };
        DataSync.Base<SyncRecord>.RemoteSendData = (content, reply) =>
        {
            m_sent.Add(content);
            m_answer = reply;
        };
        m_channel = new DataSync.Base<SyncRecord>(FILE);
    }

    public sealed class SyncRecord : IVersioned, IListeningSection
    {
        [Member(1)] public string Text { get; set; } = "";
        [Member(2)] public int Revision { get; set; }
        [Member(3)] public long Ts { get; set; }

        public bool IsValid => true;
        /// <summary>
        /// Has no Member attribute and so is not part of the saved form.
        /// </summary>
        public bool HasStopped { get; private set; }

        public void StopListening() => HasStopped = true;
    }
}
