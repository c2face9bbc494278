namespace Server;

/// <summary>Everything that services work on.</summary>
public sealed class ServerState
{
    /// <summary>The id of this game server, in the server list and in every account.</summary>
    public const string ID = "local";

    private volatile int m_clockOffset;

    public ServerState(ServerSite site, ServerOptions options, LogFile log)
    {
        (Options, Log, m_clockOffset) = (options, log, options.ClockOffset);
        (Database, ChatPort) = (site.Database, site.ChatAddress.Port);
        Accounts = new AccountStore(Database);
        Records = new RecordStore(Database);
        Inbox = new InboxStore(Database);
        Scores = new ScoreStore(Database);
        Sessions = new SessionTable(() => Now);
        Crashes = new CrashStore(Path.Combine(site.Folder, "crashes"));
        Publisher = new Publisher(this);
        Recommendations = new Recommendations(this);
    }

    public ServerOptions Options { get; }
    public LogFile Log { get; }
    public Database Database { get; }
    public AccountStore Accounts { get; }
    public RecordStore Records { get; }
    public InboxStore Inbox { get; }
    public ScoreStore Scores { get; }
    public SessionTable Sessions { get; }
    public CrashStore Crashes { get; }
    public Recommendations Recommendations { get; }

    /// <summary>Hands out the configuration.</summary>
    public Publisher Publisher { get; }

    /// <summary>The configuration as it is published now. Waits for the first publication.</summary>
    public RemoteContent Content => Publisher.Current.Content;

    /// <summary>In Unix seconds.</summary>
    public int Now => (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds() + m_clockOffset;

    public bool IsInMaintenance { get; set; }
    public int ChatPort { get; }

    public void MoveClock(int seconds) => m_clockOffset += seconds;
}
