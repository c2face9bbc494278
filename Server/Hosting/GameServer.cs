/*
 * Joins the parts of one server on a site whose port already listens, and sends each HTTP request
 * to the part that answers it. The constructor builds the state and the services on top of it,
 * hands the port its handler, and then starts the jobs. From then on a request goes to the chat if
 * its path is the chat's, and otherwise through Traffic into Route.
 */
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>
/// The running server: game calls, server list, content files, crash reports and analytics, all on the one HTTP port of its site.
/// </summary>
public sealed class GameServer : IDisposable
{
    private readonly LogFile? m_trace;
    private readonly CallEndpoint m_calls;
    private readonly CrashCollector m_crashes;
    private readonly ReportCollector m_reports;
    private readonly ContentFiles m_files;
    private readonly ChatServer m_chat;

    // Of the tables that it has loaded: the files may be built anew while it runs.
    private readonly string m_tablesSum = GameContent.TablesSum;

    /// <param name="site">Is closed with the server.</param>
    public GameServer(ServerSite site, ServerOptions options, LogFile log)
    {
        Site = site;
        State = new ServerState(site, options, log);
        Control = new ServerControl(State);
        // Made before the calls and the content files, as both are handed it.
        m_trace = options.TraceFile is { } trace ? new LogFile(trace) : null;
        m_calls = new CallEndpoint(State, Control, m_trace);
        m_files = ContentFiles.OfThisBuild(m_trace is null ? null : m_trace.Write);
        m_crashes = new CrashCollector(State.Crashes);
        m_reports = new ReportCollector(site.Folder, options.EventsKey, State.Get<DailyBudget>());
        m_chat = new ChatServer(State, site);
        // Requests that came earlier wait in the port and run from here on, so every field that
        // the handler uses must be set by now.
        site.Http.Serve(http =>
            http.Request.Path == ChatServer.WEBSOCKET_PATH ? m_chat.Serve(http) : Traffic.Run(http, passage => Route(http, passage)));
        State.Jobs.Start();
        if (site.Database.News is { } news)
            log.Write(news);
        log.Write($"Version {options.Version} listens on {site.Http.Address}");
    }

    public ServerSite Site { get; }
    public ServerState State { get; }
    public ServerControl Control { get; }
    public Traffic Traffic { get; } = new();

    /// <summary>Lets the running calls finish first.</summary>
    public void Dispose()
    {
        m_chat.Dispose();
        State.Jobs.Dispose();
        State.Publisher.Dispose();
        // Waits briefly for running requests and then closes the database, so Traffic and the
        // trace, which those requests use, go after it.
        Site.Dispose();
        Traffic.Dispose();
        m_trace?.Dispose();
    }

    /// <summary>
    /// The first match wins, so the fixed POST paths must stand above the general one, which takes
    /// "/a/b" as the address "a/b". The door has already cut its word from the path.
    /// </summary>
    private Task Route(HttpContext http, Passage passage) => (http.Request.Method, http.Request.Path.Value) switch
    {
        ("GET", "/api/gs") => ListServers(http),
        ("POST", CrashReporter.COLLECTOR_PATH) => m_crashes.Serve(http),
        ("POST", ReportCollector.EVENTS_PATH) => m_reports.ServeEvent(http),
        ("POST", ReportCollector.MILESTONES_PATH) => m_reports.ServeMilestone(http),
        ("POST", ['/', .. var address]) => m_calls.Serve(http, passage, address),
        _ => m_files.Serve(http),
    };

    private async Task ListServers(HttpContext http)
    {
        // A request that names no version differs too, and is refused alike.
        if (http.Request.Query["version"] != State.Options.Version)
        {
            http.Response.StatusCode = StatusCodes.Status505HttpVersionNotsupported;
            return;
        }

        var self = new GameServerInfo { ID = ServerState.ID, Address = $"{CallEndpoint.AddressOf(http)}", IsNew = true };
        self.IsMaintenance = State.IsInMaintenance;
        self.TablesSum = m_tablesSum;
        self.UpdateStatus();
        await http.Response.Body.WriteAsync(MasterController.Pack([self]));
    }
}
