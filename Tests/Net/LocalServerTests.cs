/*
 * Drives the game's watch over its local server through failed starts, a silent process and
 * repeated crashes. Each test arranges the trouble on disk or by a switch, calls
 * Connection.StartServer and waits until the recorded windows or the watch show the outcome. The
 * tests take a server to be up once Running is set, while Launched is already set for a process
 * that has yet to answer. The watch lives beyond a test's last line, so the teardown destroys its
 * object.
 */
namespace Tests;

/// <summary>The watch over the real server process.</summary>
[Category("Programs")]
public sealed class LocalServerTests : EngineTest
{
    private WindowRecorder m_windows = null!;

    private static LocalServer Watch => Connection.LocalServer!;

    [SetUp]
    public void Record() => m_windows = new WindowRecorder();

    [TearDown]
    public void EndTheServer() => EngineObject.DestroyNow(Watch.obj);

    [Test]
    public void AServerThatWontStartIsToldWithItsLogAndStartsOnAClick()
    {
        GameContent.Load();
        string database = Path.Combine(SafeFile.Folder(LocalServer.DataFolder), "server.db");
        string log = LocalServer.LogPath;
        // A directory where the database file belongs keeps the server from opening it, so the log
        // has to name this path.
        Directory.CreateDirectory(database);

        Connection.StartServer();
        Await(() => m_windows.History != "");
        // During this minute no second attempt may follow: Launched stays null and the history
        // still holds one window.
        Seconds(60);
        Assert.That((m_windows.History, Watch.Launched), Is.EqualTo(("error_server_did_not_start", (ServerProcess?)null)));
        Assert.That(m_windows.Last.Text, Does.Contain(log));
        Assert.That(OpenFile.ReadText(log), Does.Contain("The server can't run").And.Contain(database));

        Directory.Delete(database);
        m_windows.Click();
        Await(() => Watch.Running != null);
        // One second is the first step of the row 1, 2, 4; had the failed start been counted, the
        // pause would be longer.
        Assert.That(PauseAfterACrash(), Is.EqualTo(1), "the failed start does not count as a crash");
    }

    /// <summary>A file in the folder's place is as good as a full disk, whatever the user's rights.</summary>
    [Test]
    public void AServerThatCantWriteIsToldWithItsFolderAndStartsOnAClickOnceItCan()
    {
        GameContent.Load();
        File.WriteAllText(LocalServer.DataFolder, "");

        Connection.StartServer();
        Await(() => m_windows.History != "");
        Assert.That((m_windows.History, m_windows.Last.Text), Is.EqualTo(("error_server_cant_write", Watch.FailureText)));
        Assert.That(Watch.FailureText, Does.Contain(LocalServer.DataFolder));

        // The obstacle must go before the click, because the click starts the server again.
        File.Delete(LocalServer.DataFolder);
        m_windows.Click();
        Await(() => Watch.Running != null);
    }

    [Test]
    public void AClockThatHasLostItsTimeIsTold()
    {
        GameContent.Load();
        // The switch takes an offset in seconds: now + (FIRST_DAY - now - 3600) puts the clock one
        // hour before FIRST_DAY.
        Switches.Set("--clock", $"{CalendarEntry.FIRST_DAY - DateTimeOffset.UtcNow.ToUnixTimeSeconds() - 3600}");

        Connection.StartServer();
        Await(() => m_windows.History != "");

        Assert.That(m_windows.History, Is.EqualTo("error_server_clock"));
    }

    [Test]
    public void WhileContentWaitsForASilentServerItsBoxNamesTheLogAndStartsItAgain()
    {
        Switches.Set("--http-content");
        NetWindowTask.Windows = new NetMessageWindows();
        // The handle allows no sharing and stays open until Dispose, so the launched process can't
        // take the lock. With the short patience below it is given up within moments.
        FileStream held = SafeFile.Open(Path.Combine(SafeFile.Folder(LocalServer.DataFolder), "lock"), FileMode.Create, FileShare.None);
        ServerProcess.Patience = TimeSpan.FromSeconds(0.2);
        Connection.StartServer();
        ServerProcess silent = Watch.Launched!;
        BundleManager.Instance.StartRoutine(GameContent.Start(Language.German));

        Await(() => ContentDownloadingWindow.Shown is { DialogWindowActive: true });
        Assert.That(silent.HasExited);
        Assert.That(ContentDownloadingWindow.Instance.obj.transform.Find("column/m_messageBoxPanel/m_messageBoxText")!.Get<Label>()!.text,
            Does.Contain("Protokoll").And.EndWith(LocalServer.LogPath));

        held.Dispose();
        // Patience is static, so it gets its usual length back before the click launches a process
        // that needs time to come up.
        ServerProcess.Patience = TimeSpan.FromSeconds(PATIENCE);
        Dev.Play($"click {nameof(ContentDownloadingWindow)}.m_messageBoxButton");
        Await(() => BundleDownloader.Instance.GetState(BundleDownloader.PackType.Config) == BundleDownloader.State.Success);
        Assert.That(ContentDownloadingWindow.Shown?.DialogWindowActive, Is.Not.True);
    }

    [Test]
    public void PausesDoubleUpToHalfAMinuteAndBeginAnewAfterALongRun()
    {
        Connection.StartServer();
        Await(() => Watch.Running != null);

        // Doubling would give 32 after 16, and the limit makes it 30 from there on.
        Assert.That(Enumerable.Range(0, 7).Select(_ => PauseAfterACrash()).ToArray(), Is.EqualTo(new[] { 1, 2, 4, 8, 16, 30, 30 }));

        Seconds(31);
        Assert.That((PauseAfterACrash(), m_windows.History), Is.EqualTo((1, "")));
    }

    [Test]
    public void TheServerKnowsWhoseEventsToTake()
    {
        Connection.StartServer();
        Await(() => Watch.Running != null);
        var report = new Event("""{"event_name":"A"}""") { IsException = true };

        report.Send();
        Await(() => report.IsDone);

        Assert.That(report.State, Is.EqualTo(Event.EState.Success));
    }

    private static int PauseAfterACrash()
    {
        // Needs a launched process. The time runs from the moment the watch notices the end until
        // it launches the next one, and rounding absorbs the length of a frame.
        Watch.Launched!.Kill();
        Await(() => Watch.Launched == null);
        double crashed = Time.real;
        Until(() => Watch.Launched != null);
        return (int)Math.Round(Time.real - crashed);
    }
}
