using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Microsoft.Data.Sqlite;

namespace Server;

internal static class Program
{
    private const string USAGE =
        "Server --data DIR [--port N] [--chat-port N] [--bind ADDRESS] [--clock SECONDS] [--trace FILE] [--control] [--developer]\n" +
        "    [--attached], which ends it with its input\n" +
        "Server content [--port N] [--published DIR]";

    private static readonly string[] s_switches =
        ["attached", "bind", "chat-port", "clock", "control", "data", "developer", "port", "published", "trace"];

    private static int Main(string[] arguments)
    {
        // Names of files and lines of logs tell the same dates in every language of the machine.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        if (arguments is ["content", .. var rest])
            return ContentHost.Run(rest);

        Switches.Set(arguments);
        string? unknown = Switches.FindUnknown(s_switches);
        if (unknown != null)
            Console.Error.WriteLine($"The server doesn't know \"{unknown}\".");
        if (unknown != null || Switches.Value("data") is not { } folder)
        {
            Console.Error.WriteLine(USAGE);
            return 2;
        }

        using var log = new LogFile(Path.Combine(SafeFile.Folder(folder), ServerProcess.LOG_FILE));

        // The game sends the player there for the reason, whatever has ended the server, and on whichever thread.
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => log.Write($"The server has crashed: {crash.ExceptionObject}");
        try
        {
            if (DateTimeOffset.UtcNow.ToUnixTimeSeconds() + Switches.Number("clock", 0) < CalendarEntry.FIRST_DAY)
            {
                log.Write("The server can't run: the clock stands before the first day of the calendar");
                return ServerProcess.CLOCK_IS_BEHIND;
            }

            Run(arguments, folder, log);
            return 0;
        }
        catch (Exception error) when (
            error is IOException or UnauthorizedAccessException or SocketException or SqliteException or FormatException)
        {
            log.Write($"The server can't run: {error.Message}");
            Console.Error.WriteLine($"The server can't run: {error.Message}");
            return error is NewerDataException ? ServerProcess.DATA_IS_NEWER
                : SafeFile.HasRoom(folder) ? 1 : ServerProcess.CANT_WRITE;
        }
    }

    private static void Run(string[] arguments, string folder, LogFile log)
    {
        // Engine, ports with database, and the table of operations each take a good part of the start, and none needs another.
        var bind = IPAddress.Parse(Switches.Value("bind") ?? "127.0.0.1");
        int port = Switches.Number("port", 0);
        int chatPort = Switches.Number("chat-port", 0);
        Task<ServerSite> opening = Task.Run(() => new ServerSite(folder, bind, port, chatPort));
        _ = Task.Run(() => Operation.All);

        // The game names this log when the server stays silent, so it must exist by then.
        log.Write("Starting");
        App.StartHeadless(typeof(GameStart).Assembly);
        Switches.Set(arguments);
        KzLog.Set(KzLog.Type.Error, message => log.Write($"{message}"));
        if (!RemoteContent.IsBuilt)
            throw new FileNotFoundException("The game's content has not been built yet. Start ./play once, which does that.");

        var content = new TaskCompletionSource<RemoteContent>();
        var tables = new TaskCompletionSource();
        ServerOptions options = ReadOptions(content.Task, tables.Task);
        using var server = new GameServer(opening.GetAwaiter().GetResult(), options, log);

        // Once it has said that it is ready, nobody asks any more why it has ended. Its tables may just have found room.
        if (!SafeFile.HasRoom(folder))
            throw new IOException($"{folder} can't be written: the disk is full");
        Console.WriteLine($"ready http={server.Site.Http.Address} chat={server.Site.ChatAddress}");
        if (server.Site.Invitation is { } invitation)
            Console.WriteLine(invitation);

        // Assets belong to this thread. The calls that are coming in already wait for what they need.
        content.SetResult(RemoteContent.Load());
        LoadTables(tables, log);
        server.State.Publisher.Publish();
        var input = Task.Run(() => ReadInput(server.Control));
        if (Switches.Has("attached"))
            Task.WaitAny(input, server.Site.Http.Stopping);
        else
            server.Site.Http.Stopping.Wait();
    }

    private static ServerOptions ReadOptions(Task<RemoteContent> content, Task tables) =>
        new(VersionNumber.ServerVersionString, content)
        {
            Tables = tables,
            ClockOffset = Switches.Number("clock", 0),
            TraceFile = Switches.Value("trace"),
            IsForDevelopers = Switches.Has("developer"),
            EventsKey = Environment.GetEnvironmentVariable(TAConfig.KEY_VARIABLE) ?? "",
            Administrator = ReadAdministrator(),
            HasBackup = NetConfig.Instance.GetCurrentConfig(VersionNumber.AppSign).BackupAddresses.Count > 0,
        };

    /// <summary>Not from the command line, which other users of the machine can read.</summary>
    private static (string Name, string Password)? ReadAdministrator() =>
        (Environment.GetEnvironmentVariable("EMBERWAKE_ADMIN_NAME"), Environment.GetEnvironmentVariable("EMBERWAKE_ADMIN_PASSWORD"))
            is ({ Length: > 0 } name, { Length: > 0 } password) ? (name, password) : null;

    private static void LoadTables(TaskCompletionSource tables, LogFile log)
    {
        try
        {
            GameContent.Load();
            _ = DailyNeeds.Instance;
            tables.SetResult();
        }
        catch (Exception error)
        {
            // Accounts and records need no tables, so only the calls that do will fail.
            log.Write($"The design tables can't be loaded: {error.Message}");
            tables.SetException(error);
        }
    }

    /// <summary>
    /// Returns when the input ends. That of a game's own server does so however the game has ended; that of a service may have none.
    /// </summary>
    private static void ReadInput(ServerControl control)
    {
        while (Console.ReadLine() is { } line)
        {
            if (Switches.Has("control"))
                Console.WriteLine(Run(control, line));
        }
    }

    /// <summary>A line that fails must not end the server with the reading of its input.</summary>
    private static string Run(ServerControl control, string line)
    {
        try
        {
            return control.Run(line);
        }
        catch (Exception error)
        {
            KzLog.Error($"The line \"{line}\" has failed: {error}");
            return error.Message;
        }
    }
}
