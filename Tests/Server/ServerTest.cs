using Server;

namespace Tests;

/// <summary>Base of tests that call a server from outside. Tests with windows too derive from <see cref="GameTest"/>.</summary>
public abstract class ServerTest : EngineTest
{
    private TestServer m_server = null!;

    protected GameServer Host => m_server.Host;
    protected ServerState State => m_server.State;
    protected string Address => m_server.Address;
    protected string Entrance => m_server.Entrance;

    /// <summary>The server can be reached by others, and asks for its word.</summary>
    protected virtual bool IsForFriends => false;

    protected static string DataFolder => TestServer.DataFolder;

    [SetUp]
    public void StartServer()
    {
        // Publishing looks at the episodes.
        TestData.Install();
        m_server = new TestServer(isForFriends: IsForFriends);
    }

    [TearDown]
    public void StopServer() => m_server.Dispose();

    protected BareClient Player(string installation = "A") => new BareClient(Entrance).LogIn(installation);

    /// <summary>One who has committed a record. Nobody can do anything to others before.</summary>
    protected BareClient SavedPlayer(string installation = "A")
    {
        BareClient player = Player(installation);
        player.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(new PlayerSummary { Name = installation }));
        return player;
    }

    /// <summary>What the server has noted in a folder with a file a day. Midnight may fall into a test, so all days count.</summary>
    protected static string[] DailyLinesOf(string folder)
    {
        string path = Path.Combine(DataFolder, folder);
        return Directory.Exists(path) ? [.. Directory.GetFiles(path, "????-??-??.jsonl").Order().SelectMany(OpenFile.ReadLines)] : [];
    }

    protected void Control(string line) => m_server.Control(line);

    protected static long SizeOf(string folder) =>
        new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories).Sum(file => file.Length);

    protected static void PostScore(BareClient client, Board board, int score) => client.Call(
        "LeaderboardsService/PostScores",
        new List<LeaderboardScore> { new() { Type = board.Type, Identifier = board.Identifier, Score = score } });

    /// <summary>Moves the clock into it.</summary>
    protected GameplayEvent BeginEvent(string name, EventActivity activity, EventType? type = null)
    {
        Control($"event {name}");
        return State.Content.General.GameplayEventsData.AllEventsList.Find(
            live => live.HasActivityType(activity) && live.Type == (type ?? live.Type) && live.GetState(State.Now) == EventTimeState.Now)!;
    }
}
