using System.Reflection;
using System.Runtime.CompilerServices;

namespace Server;

/// <summary>Everything that services work on.</summary>
public sealed class ServerState
{
    /// <summary>The id of this game server, in the server list and in every account.</summary>
    public const string ID = GameServerInfo.LOCAL_ID;

    private readonly Dictionary<Type, Store> m_stores = [];
    private readonly MovedClock m_clock;

    public ServerState(ServerSite site, ServerOptions options, LogFile log)
    {
        Options = options;
        Log = log;
        Database = site.Database;
        ChatPort = site.ChatAddress.Port;
        IsShared = site.IsShared;
        m_clock = new MovedClock(Database);

        // A new server makes many tables, and would wait for the disk after each.
        Database.Transaction(() =>
        {
            foreach (Type type in KindsOf<Store>())
                Get(type);
            return m_stores.Count;
        });
        Sessions = new SessionTable(() => Now);
        Crashes = new CrashStore(Path.Combine(site.Folder, "crashes"));
        Publisher = new Publisher(this);
        Jobs = new JobRunner(this);
    }

    public ServerOptions Options { get; }
    public LogFile Log { get; }
    public Database Database { get; }
    public AccountStore Accounts => Get<AccountStore>();
    public RecordStore Records => Get<RecordStore>();
    public InboxStore Inbox => Get<InboxStore>();
    public ScoreStore Scores => Get<ScoreStore>();
    public SessionTable Sessions { get; }
    public CrashStore Crashes { get; }
    public Recommendations Recommendations => Get<Recommendations>();

    /// <summary>Everybody whom a player can meet.</summary>
    public Population Population => Get<Population>();

    public Boards Boards => Get<Boards>();

    /// <summary>Carries out what players post.</summary>
    public PostHandlers Posts { get; } = new();

    public JobRunner Jobs { get; }

    /// <summary>Hands out the configuration.</summary>
    public Publisher Publisher { get; }

    /// <summary>The configuration as it is published now. Waits for the first publication.</summary>
    public RemoteContent Content => Publisher.Current.Content;

    /// <summary>In Unix seconds.</summary>
    public int Now => (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds() + Options.ClockOffset + m_clock.Offset;

    public bool IsInMaintenance { get; set; }
    public bool IsInMaintenanceForIOS { get; set; }
    public int ChatPort { get; }

    /// <summary>Whether others can reach the server, and it asks for its word.</summary>
    public bool IsShared { get; }

    /// <summary>Every class of stores has one instance. One may ask for another in its constructor.</summary>
    public T Get<T>() where T : Store => (T)Get(typeof(T));

    /// <summary>
    /// A moment of this server in UTC ticks, as the clocks of players' devices show it. By those the game tells who is online, also when
    /// this server's clock was moved.
    /// </summary>
    public long ToDeviceTicks(int time) => DateTime.UtcNow.AddSeconds(time - Now).Ticks;

    public void MoveClock(int seconds)
    {
        m_clock.Move(seconds);
        Jobs.RunDue();
    }

    /// <summary>
    /// Does the same with each, in a transaction of its own. What fails is logged, and keeps no other from being done.
    /// </summary>
    /// <returns>Those that failed, for whoever tries them again.</returns>
    public List<T> DoEach<T>(IEnumerable<T> all, Action<T> work, [CallerArgumentExpression(nameof(work))] string what = "")
    {
        List<T> failed = [];
        foreach (T one in all)
        {
            try
            {
                Database.Part(() => work(one));
            }
            catch (Exception error) when (error is not NotReadyException)
            {
                Log.Write($"{what} has failed for {one}, which waits for the next time: {error}");
                failed.Add(one);
            }
        }

        return failed;
    }

    /// <inheritdoc cref="Store.ForgetFuture"/>
    public void ForgetFuture() => DoEach(m_stores.Values, store => store.ForgetFuture());

    /// <summary>One of every subclass in this program, made with the state.</summary>
    internal static IEnumerable<T> MakeAll<T>(ServerState state) => KindsOf<T>().Select(type => (T)Make(type, state));

    private static IEnumerable<Type> KindsOf<T>() =>
        typeof(T).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(T)) && !type.IsAbstract);

    private Store Get(Type type) =>
        m_stores.GetValueOrDefault(type) ?? (m_stores[type] = (Store)Make(type, this));

    /// <summary>What its constructor throws arrives as it is: the start tells some faults apart.</summary>
    private static object Make(Type type, ServerState state) => Activator.CreateInstance(
        type, BindingFlags.Instance | BindingFlags.Public | BindingFlags.DoNotWrapExceptions, null, [state], null)!;
}
