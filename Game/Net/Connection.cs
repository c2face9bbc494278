namespace Game.Net;

public enum ConnectionState { Off, Starting, LoggedIn, Offline }

/// <summary>The game's way to its server. It is made in the background, and nothing waits for it.</summary>
public static class Connection
{
    private static ConnectTask? s_connecting;
    private static Question? s_question;

    static Connection() => App.reset += () => (s_connecting, s_question, LocalServer, CrashReporter.CollectorAddress) = (null, null, null, "");

    /// <summary>Null when <c>--server</c> names another, and before <see cref="StartServer"/>.</summary>
    public static LocalServer? LocalServer { get; private set; }

    public static ConnectionState State =>
        s_question is { HasFinished: false } || MaintenanceHandler.InProgress || SessionErrorHandler.InProgress ? ConnectionState.Offline
        : s_connecting == null ? LocalServer == null ? ConnectionState.Off : ConnectionState.Starting
        : !s_connecting.HasLoggedIn ? ConnectionState.Starting
        : RemoteWebService.IsOnline && LocalServer is not { Running: null } ? ConnectionState.LoggedIn
        : ConnectionState.Offline;

    /// <summary>Why the game is offline, in the player's language; null while it isn't.</summary>
    public static string? Message =>
        State != ConnectionState.Offline ? null
        : s_question is { HasFinished: false } ? s_question.Message.Text
        : TextStorage.GetText(MaintenanceHandler.InProgress ? "error_maintainance" : "error_host_unreachable");

    /// <summary>Whether the latest login has come as far as asking for the player's record.</summary>
    public static bool IsComplete => s_connecting is { HasFinished: true };

    /// <summary>Starts the local server, unless one runs or <c>--server</c> names another.</summary>
    public static void StartServer()
    {
        if (Switches.Value("server") is { } address)
            NetConfig.Instance.UseLocalServer(address);
        else
            LocalServer ??= Unloadable.CreateHost(nameof(LocalServer)).Add<LocalServer>();
    }

    /// <summary>Registers and logs in with a new session, as soon as the server answers.</summary>
    public static void LogIn()
    {
        GameCore core = GameCore.Instance ?? throw new InvalidOperationException("The session belongs to GameCore: create that first");
        StartServer();
        s_connecting?.Stop();
        s_connecting = new ConnectTask(core);
        s_connecting.Run();
    }

    /// <summary>Takes the step again that has left the game offline.</summary>
    public static void Repeat()
    {
        if (s_question is { HasFinished: false } question)
        {
            question.Stop();
            question.Message.OnClick?.Invoke();
            return;
        }

        LocalServer?.Revive();
        InfoServiceProxy.RemoteInstance.Ping(null);
    }

    /// <summary>Makes a message the <see cref="Message"/> until <see cref="Repeat"/> answers it, where a window would be in the way.</summary>
    public static TaskBase Ask(NetMessage message) => (s_question = new Question(message)).Run();

    private sealed class Question(NetMessage message) : TaskBase
    {
        public NetMessage Message => message;

        protected override IEnumerator Routine()
        {
            while (true)
                yield return null;
        }
    }
}
