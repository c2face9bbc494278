using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Server;

/// <summary>The running server: game calls, server list, content files and crash reports on one port, and a second kept for chat.</summary>
public sealed class GameServer : IDisposable
{
    public const int MAX_BODY_BYTES = 16 << 20;

    // A game that is started again at once finds its last server still finishing.
    private static readonly TimeSpan s_waitForFolder = TimeSpan.FromSeconds(3), s_finishCalls = TimeSpan.FromSeconds(1.5);

    private readonly FileStream m_folderLock;
    private readonly LogFile? m_trace;
    private readonly TcpListener m_chat;
    private readonly WebApplication m_host;
    private readonly TaskCompletionSource m_stopping = new();

    public GameServer(ServerOptions options, LogFile log)
    {
        m_folderLock = LockFolder(options.DataFolder);
        m_trace = options.TraceFile is { } trace ? new LogFile(trace) : null;

        // Opening the database and building the host each take a good part of the start.
        Task<ServerState> opening = Task.Run(() => new ServerState(options, log));
        m_host = BuildHost(options);
        State = opening.GetAwaiter().GetResult();
        Control = new ServerControl(State);

        m_chat = new TcpListener(options.Bind, options.ChatPort);
        m_chat.Start();
        State.ChatPort = ChatAddress.Port;

        m_host.MapGet("/api/gs", ListServers);
        m_host.MapPost(CrashReporter.COLLECTOR_PATH, new CrashCollector(State.Crashes).Serve);
        m_host.MapPost("/{service}/{operation}", new CallEndpoint(State, Control, m_trace).Serve);
        ContentFiles.OfThisBuild().Map(m_host);
        m_host.Lifetime.ApplicationStopping.Register(() => m_stopping.TrySetResult());
        m_host.Start();
        HttpAddress = new IPEndPoint(options.Bind, new Uri(m_host.Urls.First()).Port);
        log.Write($"Version {options.Version} listens on {HttpAddress}");
    }

    public ServerState State { get; }
    public ServerControl Control { get; }
    public IPEndPoint HttpAddress { get; }
    public IPEndPoint ChatAddress => (IPEndPoint)m_chat.LocalEndpoint;

    /// <summary>Ends when the system asks the process to.</summary>
    public Task Stopping => m_stopping.Task;

    /// <summary>Lets the running calls finish first.</summary>
    public void Dispose()
    {
        m_host.StopAsync(s_finishCalls).GetAwaiter().GetResult();
        ((IDisposable)m_host).Dispose();
        m_chat.Dispose();
        State.Dispose();
        m_trace?.Dispose();
        m_folderLock.Dispose();
    }

    private static FileStream LockFolder(string folder)
    {
        string path = Path.Combine(SafeFile.Folder(folder), "lock");
        for (DateTime end = DateTime.UtcNow + s_waitForFolder; ; Thread.Sleep(50))
        {
            try
            {
                return SafeFile.Open(path, FileMode.OpenOrCreate, FileShare.None);
            }
            catch (IOException error) when (File.Exists(path))
            {
                if (DateTime.UtcNow > end)
                    throw new IOException($"Another server uses {folder}", error);
            }
        }
    }

    private static WebApplication BuildHost(ServerOptions options)
    {
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.Services.AddRoutingCore();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            ContentFiles.Configure(kestrel);
            kestrel.Limits.MaxRequestBodySize = MAX_BODY_BYTES;
            kestrel.Listen(options.Bind, options.Port);
        });
        return builder.Build();
    }

    private async Task ListServers(HttpContext http)
    {
        if (http.Request.Query["version"] != State.Options.Version)
        {
            http.Response.StatusCode = StatusCodes.Status505HttpVersionNotsupported;
            return;
        }

        var self = new GameServerInfo { ID = ServerState.ID, Address = $"{CallEndpoint.AddressOf(http)}", IsNew = true };
        self.IsMaintenance = State.IsInMaintenance;
        self.UpdateStatus();
        await http.Response.Body.WriteAsync(MasterController.Pack([self]));
    }
}
