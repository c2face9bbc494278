/*
 * Runs a WebsocketChatConnector against a Kestrel server in the test's own process, whose sockets
 * are accepted and then send nothing. One connector and one pair of counters serve the whole
 * fixture: the callbacks given to Connect raise the counters, and the test waits for them with
 * Await. Its stages must keep their order, since the later counts build on the earlier ones.
 */
using System.Net;
using System.Net.WebSockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.Hosting;

namespace Tests;

/// <summary>The web build's connection, against a server that accepts everybody and says nothing.</summary>
public sealed class WebsocketChatConnectorTests : EngineTest
{
    private readonly WebsocketChatConnector m_connector = new();
    private WebApplication m_server = null!;
    private int m_opened, m_failed;

    [OneTimeSetUp]
    public void StartServer()
    {
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        // Port 0 lets the system pick a free port, so the address can be read from Urls only after
        // Start.
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        m_server = builder.Build();
        m_server.UseWebSockets();
        m_server.Run(async http =>
        {
            using WebSocket socket = await http.WebSockets.AcceptWebSocketAsync();
            // Keeps the request open, as the socket would be disposed when the handler returns.
            await socket.ReceiveAsync(new byte[1], http.RequestAborted);
        });
        m_server.Start();
    }

    [OneTimeTearDown]
    public void StopServer() => ((IDisposable)m_server).Dispose();

    [Test]
    public void AConnectionThatWasClosedHarmsNoLaterOne()
    {
        string address = m_server.Urls.First();
        Assert.That(Connect(address), Is.False, "a chat speaks no HTTP");

        address = address.Replace("http:", "ws:");
        Connect(address);
        m_connector.Disconnect();
        Await(() => !m_connector.Connecting);
        Assert.That((m_opened, m_failed), Is.EqualTo((0, 0)));

        Connect(address);
        Await(() => m_opened == 1);
        m_connector.Disconnect();
        Connect(address);
        // The attempt broken off before it opened has not counted, so two openings make 2. Errors
        // logged for closed sockets must leave m_failed at 0.
        Await(() => m_opened == 2 && Logged.FindAll(entry => entry.Text.Contains("OnWebsocketError")).Count == 2);
        Assert.That((m_connector.Connected, m_failed), Is.EqualTo((true, 0)));
        m_connector.Disconnect();
    }

    private bool Connect(string address) => m_connector.Connect(
        new ChatClientCredentials(new ChatConnectionStrings(null, address), 1, "cn"), () => m_opened++, _ => m_failed++);
}
