using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tests;

/// <summary>
/// Somebody has found the port of a server for friends, and tries from outside whatever once kept it from others. A player plays on, and
/// must notice nothing.
/// </summary>
[Category("Programs")]
public sealed class UninvitedTests : EngineTest
{
    private const int MEGABYTE = 1 << 20, MOST_MEMORY = 300 * MEGABYTE;

    private readonly List<TcpClient> m_open = [];
    private IPAddress m_outside = null!;
    private ServerProcess m_server = null!;
    private ServerProcess.Ports m_ports;

    [OneTimeSetUp]
    public void GoOutside() => m_outside = OtherAddress.Require();

    [SetUp]
    public void Start()
    {
        m_server = new ServerProcess(LocalServer.DataFolder, default, "--bind", "0.0.0.0");
        m_ports = m_server.Ready.Result!.Value;
    }

    [TearDown]
    public void Stop()
    {
        m_open.ForEach(client => client.Dispose());
        m_open.Clear();
        m_server.Dispose();
    }

    [TestCase("connections", 1200)]
    [TestCase("connections", 19_000, Explicit = true)]
    [TestCase("chats", 1200)]
    [TestCase("chats", 19_000, Explicit = true)]
    [TestCase("half headers", 800)]
    [TestCase("half headers", 5000, Explicit = true)]
    [TestCase("slow bodies", 800)]
    [TestCase("registrations", 500)]
    [TestCase("registrations", 2400, Explicit = true)]
    [TestCase("crash reports", 500)]
    [TestCase("crash reports", 2200, Explicit = true)]
    public void NobodyNoticesWhoWasNotInvited(string what, int count)
    {
        string word = File.ReadAllText(Path.Combine(LocalServer.DataFolder, "word.txt"));
        using BareClient player = new BareClient($"{m_ports.Address}/{word}").LogIn();
        Assert.That(player.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(0, kilobytes: 100)).As<bool>());
        var chat = new ChatClient(new ClientChatFactory()) { Key = () => player.Session!.Key };
        chat.Connect(new ChatClientCredentials(new ChatConnectionStrings($"127.0.0.1:{m_ports.Chat}", null), player.ClientId, ""));
        SayAndHear(chat, "The tide is turning.");

        var attack = Task.Run(() =>
        {
            for (int i = 0; i < count; i++)
                Try(what, player.ClientId);
        });
        TimeSpan slowest = default;
        for (int revision = 1; revision < 20 || !attack.IsCompleted; revision++)
        {
            long start = Stopwatch.GetTimestamp();
            Assert.That(player.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(revision, kilobytes: 100)).As<bool>());
            slowest = new[] { slowest, Stopwatch.GetElapsedTime(start) }.Max();
            Thread.Sleep(50);
        }

        long memory = Process.GetProcessById(m_server.Id).PeakWorkingSet64;
        TestContext.Out.WriteLine($"{what}: {slowest.TotalMilliseconds:0} ms, {memory / MEGABYTE} MB");
        attack.Wait();
        Assert.That(slowest, Is.LessThan(TimeSpan.FromSeconds(PATIENCE / 10)));
        Assert.That(memory, Is.LessThan(MOST_MEMORY));
        Assert.That(Path.Combine(LocalServer.DataFolder, "crashes"), Does.Not.Exist);
        Assert.That(OpenFile.ReadLines(LocalServer.LogPath).Count(), Is.LessThan(10));
        SayAndHear(chat, "Still the same connection.");
    }

    private static void SayAndHear(ChatClient chat, string line)
    {
        chat.SendMessage(line, clanChat: false);
        Await(() =>
        {
            chat.ProcessMessages();
            return chat.GetMessageFromQueue()?.message == line;
        });
    }

    /// <param name="victim">The account of the player.</param>
    private void Try(string what, int victim)
    {
        if (what is "registrations" or "crash reports")
        {
            using var stranger = new BareClient(m_ports.Address, m_outside);
            HttpStatusCode answer = what == "registrations" ? stranger.Call("AuthService/Reg", "Empty_A", "", "", null).Status
                : stranger.Http.PostAsync(CrashReporter.COLLECTOR_PATH, new MultipartFormDataContent { { new StringContent("x"), "Id" } })
                    .Result.StatusCode;
            Assert.That(answer, Is.EqualTo(HttpStatusCode.Unauthorized));
            return;
        }

        var client = new TcpClient(new IPEndPoint(m_outside, 0));
        m_open.Add(client);
        client.Connect(IPAddress.Loopback, what == "chats" ? m_ports.Chat : m_ports.Http);
        byte[] join = [(byte)ChatCommand.CL_JOIN, 1, 0, 0, 0, .. BitConverter.GetBytes(victim), 0];
        string request = what switch
        {
            "chats" => Encoding.Latin1.GetString(join),
            "half headers" => $"POST /AuthService/Reg HTTP/1.1\r\nHost: here\r\nX: {new string('x', 19_000)}",
            "slow bodies" => $"POST /AuthService/Reg HTTP/1.1\r\nHost: here\r\nContent-Length: 32000\r\n\r\n{new string('x', 300)}",
            _ => "",
        };
        try
        {
            client.GetStream().Write(Encoding.Latin1.GetBytes(request));
        }
        catch (IOException)
        {
            // He was sent away already.
        }
    }
}
