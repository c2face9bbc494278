namespace Tests;

/// <summary>The watch over the real server process.</summary>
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
        string log = Path.Combine(LocalServer.DataFolder, ServerProcess.LOG_FILE);
        File.WriteAllText(database, new string('x', 4096));

        Connection.StartServer();
        Await(() => m_windows.History != "");
        Seconds(60);
        Assert.That((m_windows.History, Watch.Launched), Is.EqualTo(("error_server_did_not_start", (ServerProcess?)null)));
        Assert.That(m_windows.Last.Text, Does.Contain(log));
        Assert.That(File.ReadAllText(log), Does.Contain("not a database"));

        File.Delete(database);
        m_windows.Click();
        Await(() => Watch.Running != null);
        Assert.That(PauseAfterACrash(), Is.EqualTo(1), "the failed start does not count as a crash");
    }

    [Test]
    public void PausesDoubleUpToHalfAMinuteAndBeginAnewAfterALongRun()
    {
        Connection.StartServer();
        Await(() => Watch.Running != null);

        Assert.That(Enumerable.Range(0, 7).Select(_ => PauseAfterACrash()).ToArray(), Is.EqualTo(new[] { 1, 2, 4, 8, 16, 30, 30 }));

        Seconds(31);
        Assert.That((PauseAfterACrash(), m_windows.History), Is.EqualTo((1, "")));
    }

    private static int PauseAfterACrash()
    {
        Watch.Launched!.Kill();
        Await(() => Watch.Launched == null);
        double crashed = Time.real;
        Until(() => Watch.Launched != null);
        return (int)Math.Round(Time.real - crashed);
    }
}
