using System.Net;
using Server;

namespace Tests;

/// <summary>A server inside this process, on a free port and with a folder of its own in the test's profile.</summary>
public sealed class TestServer : IDisposable
{
    public const string ADMINISTRATOR = "tusk", PASSWORD = "no scratches";

    /// <summary>
    /// So that the tests begin on <see cref="EngineTest.START_TIME"/>, with the same seasons and events on every day. One for all servers,
    /// since no clock may go back when one takes over the folder of another.
    /// </summary>
    private static readonly int s_clockOffset = EngineTest.START_TIME - (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    private readonly LogFile m_log = new(Path.Combine(App.savePath, "host.log"));

    /// <summary>The tables must be there, because publishing looks at the episodes.</summary>
    /// <param name="port">0 takes a free one.</param>
    /// <param name="isForFriends">Others can reach it, so it asks for the word.</param>
    public TestServer(int port = 0, bool isForFriends = false)
    {
        var options = new ServerOptions(VersionNumber.ServerVersionString, Task.FromResult(RemoteContent.Load()))
        {
            ClockOffset = s_clockOffset,
            TraceFile = Path.Combine(App.savePath, "host.trace"),
            EventsKey = TAConfig.Instance.Key,
            Administrator = (ADMINISTRATOR, PASSWORD),
        };
        Host = new GameServer(new ServerSite(DataFolder, isForFriends ? IPAddress.Any : IPAddress.Loopback, port), options, m_log);
        Assert.That(State.Publisher.Publish(), Is.Null);
    }

    public static string DataFolder => Path.Combine(App.savePath, "host");

    public GameServer Host { get; }
    public ServerState State => Host.State;
    public string Address => $"{IPAddress.Loopback}:{Host.Site.Http.Address.Port}";

    /// <summary>The address, with the word where the server asks for it.</summary>
    public string Entrance =>
        Host.Site.Invitation == null ? Address : $"{Address}/{File.ReadAllText(Path.Combine(DataFolder, "word.txt"))}";

    /// <summary>Carries out one of the <see cref="ServerControl"/> lines.</summary>
    public void Control(string line) => Assert.That(Host.Control.Run(line), Is.EqualTo(ServerProcess.DONE));

    public void Dispose()
    {
        Host.Dispose();
        m_log.Dispose();
    }
}
