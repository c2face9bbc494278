using System.Globalization;
using System.Text;

namespace Game.Foundation;

/// <summary>
/// Collects what the engine logs, and takes the first unhandled error as fatal: it writes a dump, posts a crash report
/// and ends the game with code 1. Only the start of the client makes one.
/// </summary>
public sealed class ErrorReporter : Component
{
    public const int MAX_LOG_SIZE = 655360;

    private const string CrashFormat =
        "------------------------------------------------------------------------------\r\n{0} {1}[{2}]\r\n{3}\r\n{4}";
    private const string ANALYTICS_FORMAT = "{0} [{1}] [{2}] [{3}] {4}";
    private const float FAREWELL_SECONDS = 4;

    private static ErrorReporter? s_instance;

    [Serialize] private bool m_logEnabled = true;
    [Serialize] private bool m_sendScreenshot = true;

    private bool m_pusherReady = true;
    private bool m_reportPushed;
    private string m_crashCallstack = "";

    public bool exceptionHapped { get; private set; }

    public StringBuilder DebugText { get; } = new();

    /// <summary>For developers: the first error is dumped and reported, but the game goes on.</summary>
    public bool KeepsGoing { get; set; }

    /// <summary>Sends a full debug report to the game server. Nothing is collected afterwards.</summary>
    public static void PushLogToRemoteServer() => s_instance.Alive()?.PushLogToRemote(justDebug: true);

    public void PushLogToRemote(bool justDebug)
    {
        m_reportPushed = true;
        StartRoutine(SendDebugToServer(justDebug));
    }

    /// <summary>Ends when the server has answered, or at once without a channel to it. Nothing is collected meanwhile.</summary>
    public IEnumerator SendDebugToServer(bool justDebug)
    {
        m_pusherReady = false;
        try
        {
            byte[]? screenshot = null;
            KzLog.Warning(m_sendScreenshot ? "Start Sending report with screenshot" : "Start Sending report (no screenshot)");
            if (m_sendScreenshot)
            {
                yield return Wait.frameEnd;
                screenshot = Screen.Capture(ImageKind.Jpeg);
                KzLog.Warning($"Screenshot size: {screenshot.Length}");
            }

            bool isAnswered = RemoteWebService.instance == null;
            GameState state = GameCore.Instance?.GameState ?? GameState.None;
            CrashReportsServiceProxy.RemoteInstance.ProcessCrashData(
                Device.name, Device.model, "none", DebugText.ToString(), m_crashCallstack, state.ToString(), screenshot,
                justDebug, CrashReporter.GetVersionType().ToLowerInvariant(), VersionNumber.DebugVersionString, SerializePlayerData(),
                code =>
                {
                    KzLog.Info($"Debug report: {code}");
                    isAnswered = true;
                });
            yield return Wait.While(() => !isAnswered);
        }
        finally
        {
            m_pusherReady = true;
        }
    }

    public void CaptureLog(string condition, string stacktrace, LogKind type)
    {
        if (m_reportPushed || !m_logEnabled || exceptionHapped)
            return;

        if (DebugText.Length > MAX_LOG_SIZE)
            DebugText.Remove(0, MAX_LOG_SIZE);
        if (!m_pusherReady)
            return;

        if (type == LogKind.Exception)
            HandleFatal(condition, stacktrace);
        else
            DebugText.Append(Entry(CrashFormat, condition, stacktrace, type));
    }

    /// <summary>Writes the collected log into the directory, or under the time's name into the profile's <c>exc</c> folder.</summary>
    public void WriteCrashToDisk(string? directory = null)
    {
        string name = directory != null ? "exception.txt" : DateTime.Now.ToString("M_d_yyyy_hh_mm_ss", CultureInfo.InvariantCulture);
        directory ??= Path.Combine(App.savePath, "exc");
        SafeFile.Write(Path.Combine(SafeFile.Folder(directory), name), Encoding.UTF8.GetBytes(DebugText.ToString()));
    }

    protected override void OnEnable()
    {
        s_instance = this;
        Log.received += CaptureLog;
    }

    protected override void OnDisable() => Log.received -= CaptureLog;

    protected override void OnStart()
    {
        KzLog.Info("Enabling remote logging");
        DebugText.Append(Device.model).Append("\r\n");
    }

    private static string Entry(string format, string condition, string stacktrace, LogKind type) =>
        string.Format(CultureInfo.InvariantCulture, format, type, (float)Time.real, DateTime.Now, condition, stacktrace);

    private static void Guard(string step, Action action)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            Log.Write(LogKind.Warning, $"{step} failed: {error.Message}");
        }
    }

    private static IEnumerator SendErrorToTAnalytics(string message, Task report)
    {
        Guard("Telling analytics", () => EventManager.ShutdownOnException(message.Replace('\r', ' ').Replace('\n', ' ')));
        for (float left = FAREWELL_SECONDS; left > 0 && !HasAllLeft(); left -= Time.unscaledDelta)
            yield return null;

        bool HasAllLeft()
        {
            // Shut down, the queue lets go of what has arrived only when it is told to look.
            if (EventManager.Instance.EventCount > 0)
                Guard("Clearing the analytics queue", EventManager.Instance.RoutineStep);
            return report.IsCompleted && EventManager.Instance.EventCount == 0;
        }
    }

    private static byte[]? SerializePlayerData()
    {
        try
        {
            return Rududa.Serialize(PlayerData.WorkingCopy);
        }
        catch (Exception error)
        {
            KzLog.Warning($"Can't serialize PlayerData\n{error}");
            return null;
        }
    }

    // Whatever broke the game may break any of these steps too, and none must keep the game from ending.
    private void HandleFatal(string condition, string stacktrace)
    {
        exceptionHapped = true;
        m_crashCallstack = Entry(CrashFormat, condition, stacktrace, LogKind.Exception);
        DebugText.Append(m_crashCallstack);

        Task report = Task.CompletedTask;
        Guard("Writing the error dump", () => WriteCrashToDisk());
        Guard("Sending the crash report", () => report = CrashReporter.Send(condition, stacktrace, LogKind.Exception, DebugText));
        if (KeepsGoing)
            return;

        var farewell = new DelegateTask(SendErrorToTAnalytics(Entry(ANALYTICS_FORMAT, condition, stacktrace, LogKind.Exception), report));
        farewell.OnCompletedCallback = farewell.OnStoppedCallback = _ => App.Quit(1);
        Guard("Waiting for the reports", () => farewell.Run());
        if (farewell.State == TaskState.Active)
            Guard("Showing the spinner", () => ModalWindowManager.Instance.AddModalTask(new SpinnerTask(farewell)));
        else
            App.Quit(1);
    }
}
