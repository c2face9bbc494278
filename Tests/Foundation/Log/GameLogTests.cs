/*
 * Follows messages from KzLog and the loggers to the console and to the daily, encrypted log file.
 * Start prepares the save folder, creates the flag file if asked and then sets up logging, so a
 * test chooses with one argument whether a file is written. Messages from other threads wait for a
 * frame on the main thread, which is why those tests step frames before they look.
 */
namespace Tests;

public sealed class GameLogTests : EngineTest
{
    /// <summary>Of one day, or of two if midnight falls into the test.</summary>
    private static string[] Files => Directory.Exists(LogManager.Folder) ? [.. Directory.GetFiles(LogManager.Folder).Order()] : [];

    /// <summary>
    /// The handlers are static, so each level is emptied here before a test decides with Start
    /// which ones it gets.
    /// </summary>
    [SetUp]
    public void SwitchLogsOff()
    {
        InitKzLog.UserLogsEnabled = false;
        foreach (KzLog.Type level in Enum.GetValues<KzLog.Type>())
            KzLog.Set(level, null);
    }

    [TearDown]
    public void CloseTheFile() => LogManager.Configure();

    [Test]
    public void WithoutTheFlagFileNothingIsWrittenOrEvenFormatted()
    {
        Start(flag: false);
        int formatted = 0;
        // The increment is inside the interpolated text, so the counter stays at 0 only if a
        // disabled level skips the formatting altogether.
        KzLog.Info($"{formatted++}");
        LogManager.GetLogger("Test").Error($"{formatted++}");
        KzLog.Error("lost");
        Assert.That((formatted, Logged.Count, Directory.Exists(LogManager.Folder)), Is.EqualTo((0, 0, false)));
    }

    [Test]
    public void AMessageStandsOnceOnTheConsoleAndOnceEncryptedInTheFile()
    {
        Start(flag: true);
        // Start has called Init already. A second call must not add a second output, or the file
        // would hold four lines instead of two.
        LogManager.Init();
        KzLog.Warning($"hull - at {0.5:F2}");
        KzLog.Warning("hull - at 0.50");

        string[] lines = [.. Files.SelectMany(OpenFile.ReadLines)];
        Assert.That(TakeLogged(LogKind.Warning), Is.EqualTo(new[] { "hull - at 0.50", "hull - at 0.50" }));
        // Each encrypted part is 22 Base64 characters and two padding signs, which makes 16 bytes;
        // the two parts are separated by two question marks.
        Assert.That(lines,
            Has.Length.EqualTo(2).And.All.Match(@"^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\.\d{3} WARN  ZedivoLog - [\w+/]{22}==\?\?[\w+/]{22}==$"));
        // The first 40 characters are the time (23), a space, the padded level with its space (6),
        // the logger name (9) and a space. What follows must differ although both messages have
        // the same text.
        Assert.That(lines[0][40..], Is.Not.EqualTo(lines[1][40..]));
        Assert.That(Files.SelectMany(LogReader.Read), Has.All.EndsWith("ZedivoLog - hull - at 0.50"));
    }

    [Test]
    public void ADebugLoggerNeedsNoLogFileAndNamesItsClass()
    {
        new ZedivoDebugLogger(typeof(GameLogTests)).Warn("leak", new IOException("wet"));
        new ZedivoDebugLogger(null).Warn("dry");
        EmptyDebugLogger.Instance.Warn("lost");
        Assert.That(TakeLogged(LogKind.Warning), Is.EqualTo(new[] { "Tests.GameLogTests: leak System.IO.IOException: wet", "null: dry" }));
    }

    [Test]
    public void MessagesOfFourThreadsAllReachTheFileWithTheirCallStack()
    {
        Start(flag: true);
        List<Thread> threads = [.. Enumerable.Range(0, 4).Select(number => new Thread(() => Chatter(number)))];
        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());
        // The threads have ended, but their messages are still queued; the next frame writes them.
        Assert.That(Files, Is.Empty);
        Frames();

        List<string> lines = [.. Files.SelectMany(LogReader.Read)];
        // Takes the text between the logger name and the first line break, which leaves out the
        // call stack. Four threads with 1000 messages each must give 4000 different texts.
        Assert.That(lines.Select(line => line.Split(" - ")[1].Split('\n')[0]).Distinct().Count(), Is.EqualTo(4000));
        Assert.That(lines[0], Does.Contain(nameof(MessagesOfFourThreadsAllReachTheFileWithTheirCallStack)).Or.Contain(nameof(Chatter)));
        Assert.That(Files.SelectMany(OpenFile.ReadLines).Where(line => line.Contains("message ")), Is.Empty);
    }

    [Test]
    public void AFailingHandlerGetsEachMessageOnce()
    {
        Start(flag: false);
        var heard = new List<char>();
        KzLog.Set(KzLog.Type.Info, message =>
        {
            // Noted before the throw, so a repeated delivery would show up as aab.
            heard.Add($"{message}"[0]);
            if (heard.Count == 1)
                throw new InvalidOperationException();
        });
        var worker = new Thread(() => Array.ForEach(["a", "b"], text => KzLog.Info(text)));
        worker.Start();
        worker.Join();
        Frames(3);
        Assert.That(heard, Is.EqualTo("ab"));
        Assert.That(TakeLogged(LogKind.Exception), Has.Count.EqualTo(1));
    }

    [Test]
    public void EachDayHasItsFileAndTheNewestFiveStay()
    {
        // The appender is disposed before the files are read, so that they are closed and
        // complete.
        using (var appender = new DailyFileAppender(LogManager.Folder))
        {
            for (int day = 1; day <= 7; day++)
                appender.Append(new LogEntry(new DateTime(2026, 3, day, 9, 7, 3, 123), LogLevel.Info, "Test", "hello"));
        }

        string[] files = [.. Directory.GetFiles(LogManager.Folder).Order()];
        // Seven days are written and the newest five stay, so days 3 to 7 remain and files[2]
        // below is day 5.
        Assert.That(files.Select(Path.GetFileName), Is.EqualTo(Enumerable.Range(3, 5).Select(day => $"log_2026030{day}.txt")));
        Assert.That(File.ReadAllLines(files[2]), Is.EqualTo(new[] { "2026-03-05 09:07:03.123 INFO  Test - hello" }));
    }

    [Test]
    public void AnUnwritableFolderIsReportedOnce()
    {
        Start(flag: true);
        // With a file in its place the folder cannot be created, so each write fails. Only the
        // first failure is reported, and the console still gets both messages.
        File.WriteAllText(LogManager.Folder, "a file in the folder's place");
        KzLog.Info("one");
        KzLog.Info("two");
        Assert.That(TakeLogged(LogKind.Warning), Has.Count.EqualTo(1));
        Assert.That(TakeLogged(LogKind.Log), Is.EqualTo(new[] { "one", "two" }));
    }

    private static void Chatter(int thread)
    {
        for (int i = 0; i < 1000; i++)
            KzLog.Info($"message {thread}.{i}");
    }

    /// <summary>
    /// The order matters: the folder must exist before the flag file is written, and the flag must
    /// be there before the logging set-up looks for it.
    /// </summary>
    private static void Start(bool flag)
    {
        Directory.CreateDirectory(App.savePath);
        if (flag)
            File.WriteAllText(InitKzLog.LogsEnableTriggerFilePath, "");
        InitKzLog.OnRuntimeMethodLoad();
        LogManager.Init();
    }
}
