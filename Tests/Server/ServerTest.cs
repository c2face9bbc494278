using System.Net;
using Server;

namespace Tests;

/// <summary>Base of tests with a server inside this process, on a free port and an empty folder.</summary>
public abstract class ServerTest : EngineTest
{
    private LogFile m_log = null!;

    protected GameServer Host { get; private set; } = null!;
    protected ServerState State => Host.State;
    protected string Address => $"{Host.Site.Http.Address}";

    protected static string DataFolder => Path.Combine(App.savePath, "host");

    [SetUp]
    public void StartServer()
    {
        m_log = new LogFile(Path.Combine(App.savePath, "host.log"));
        var options = new ServerOptions(VersionNumber.ServerVersionString, Task.FromResult(RemoteContent.Load()))
        {
            TraceFile = Path.Combine(App.savePath, "host.trace"),
            EventsKey = TAConfig.Instance.Key,
        };
        Host = new GameServer(new ServerSite(DataFolder, IPAddress.Loopback), options, m_log);

        // Publishing looks at the episodes.
        TestData.Install();
        Assert.That(State.Publisher.Publish(), Is.Null);
    }

    [TearDown]
    public void StopServer()
    {
        Host.Dispose();
        m_log.Dispose();
    }

    protected BareClient Player(string installation = "A") => new BareClient(Address).LogIn(installation);

    protected void Control(string line) => Assert.That(Host.Control.Run(line), Is.EqualTo(ServerProcess.DONE));
}
