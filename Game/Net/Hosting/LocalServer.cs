namespace Game.Net;

/// <summary>
/// Runs the server beside the game, starts it again when it dies, and ends it with the game. It comes back on the same ports, unless
/// another program has taken one of them.
/// </summary>
public sealed class LocalServer : Component
{
    private const float FIRST_PAUSE = 1, LONGEST_PAUSE = 30;

    private static readonly string[] s_passedOn = ["trace", "clock", "developer", "published"];

    private ServerProcess.Ports m_ports;
    private bool m_isHeld, m_startsNow;
    private int m_exitCode;
    private TaskBase? m_failure;

    public static string DataFolder => Path.Combine(App.savePath, "server");
    public static string LogPath => Path.Combine(DataFolder, ServerProcess.LOG_FILE);

    /// <summary>Host and port; null until the server has been ready once.</summary>
    public string? Address => m_ports.Http == 0 ? null : m_ports.Address;

    /// <summary>The first start has failed; a message waits for the player, or <see cref="Repeat"/>.</summary>
    public bool HasFailed => m_failure is { HasFinished: false };

    /// <summary>Why the first start has failed, and what the player can do. The words are there before any bundle is.</summary>
    public string FailureText => string.Format(ContentDownloadingWindow.GetText(Failure.Key, "{0}"), Failure.Detail);

    /// <summary>False when every other try would fail of the same: then the player can only leave.</summary>
    public bool CanRepeat => m_exitCode != ServerProcess.DATA_IS_NEWER;

    /// <summary>Null while it is starting or down.</summary>
    public ServerProcess? Running { get; private set; }

    /// <summary>The process from its launch on; null during a pause.</summary>
    internal ServerProcess? Launched { get; private set; }

    private (string Key, string Detail) Failure => m_exitCode switch
    {
        ServerProcess.CANT_WRITE => ("error_server_cant_write", DataFolder),
        ServerProcess.CLOCK_IS_BEHIND => ("error_server_clock", TimeFormatter.GetDateString(DateTime.Now)),
        ServerProcess.DATA_IS_NEWER => ("error_server_newer_data", ""),
        _ => ("error_server_did_not_start", LogPath),
    };

    /// <summary>Ends the server as a crash would, and leaves it down until <see cref="Revive"/>.</summary>
    public void Kill()
    {
        m_isHeld = true;
        Running = null;
        Launched?.Kill();
    }

    /// <summary>Tries again after a failed first start, without the message.</summary>
    public void Repeat() => m_failure?.Stop();

    /// <summary>Starts a server that is down, without the pause.</summary>
    public void Revive()
    {
        m_isHeld = false;
        m_startsNow = Running == null;
    }

    protected override void OnWake()
    {
        App.quitting += Stop;
        StartRoutine(Watch());
    }

    protected override void OnDestroy()
    {
        App.quitting -= Stop;
        Stop();
    }

    private void Stop()
    {
        Launched?.Dispose();
        Launched = null;
        Running = null;
    }

    private IEnumerator Watch()
    {
        float pause = FIRST_PAUSE;
        while (true)
        {
            double started = Time.real;
            yield return RunOnce();
            Stop();
            if (Address == null)
            {
                m_failure = NetWindowTask.Show(CanRepeat
                    ? new NetMessage(NetMessageKind.Repeat, Failure.Key, Failure.Detail)
                    : NetMessage.BeforeTheEnd(Failure.Key, Failure.Detail));
                yield return Wait.While(() => !m_failure.HasFinished);
                m_failure = null;
                continue;
            }

            if (Time.real - started > LONGEST_PAUSE || m_isHeld)
                pause = FIRST_PAUSE;
            double end = Time.real + pause;
            pause = Math.Min(2 * pause, LONGEST_PAUSE);
            yield return Wait.While(() => m_isHeld || (Time.real < end && !m_startsNow));
        }
    }

    private IEnumerator RunOnce()
    {
        m_exitCode = 0;
        if ((Launched = Launch()) is not { } process)
            yield break;

        yield return Wait.While(() => !process.Ready.IsCompleted);
        m_startsNow = false;
        if (process.Ready.Result is not { } ports || process.HasExited)
        {
            // One that hangs would not hear a request to end either, and the game would stand still waiting for it.
            process.Kill();
            m_exitCode = process.ExitCode;
            yield break;
        }

        string? former = Address;
        m_ports = ports;
        Running = process;
        NetConfig.Instance.UseLocalServer(ports.Address);
        if (former != null && former != ports.Address)
            ServerSelection.Follow(former, ports.Address);
        CrashReporter.CollectorAddress = $"http://{ports.Address}{CrashReporter.COLLECTOR_PATH}";
        yield return Wait.While(() => !process.HasExited);
        KzLog.Warning("The local server has ended");
    }

    private ServerProcess? Launch()
    {
        try
        {
            IEnumerable<string> given = s_passedOn.Where(Switches.Has).SelectMany(name => Switches.Values(name).Prepend("--" + name));
            return new ServerProcess(DataFolder, m_ports.AreFree ? m_ports : default, ["--control", .. given]);
        }
        catch (System.ComponentModel.Win32Exception error)
        {
            KzLog.Error($"The local server can't be started: {error.Message}");
            return null;
        }
    }
}
