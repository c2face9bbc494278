using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text.RegularExpressions;

namespace Game.Net;

/// <summary>One run of the server program. It lives as long as its input stays open, so it never outlasts its parent.</summary>
public sealed partial class ServerProcess : IDisposable
{
    public const string LOG_FILE = "server.log";

    /// <summary>The exit code of a server whose disk is full or write-protected.</summary>
    public const int CANT_WRITE = 3;

    /// <summary>That of a server whose clock stands before the first season, as that of a computer without a battery may do.</summary>
    public const int CLOCK_IS_BEHIND = 4;

    /// <summary>That of a server whose database a later version has written.</summary>
    public const int DATA_IS_NEWER = 5;

    /// <summary>The server's answer to a control line that it has carried out.</summary>
    public const string DONE = "ok";

    private static readonly TimeSpan s_farewell = TimeSpan.FromSeconds(2);

    private readonly Process m_process;

    /// <exception cref="System.ComponentModel.Win32Exception">The runtime could not be started.</exception>
    public ServerProcess(string dataFolder, Ports ports = default, params string[] switches)
    {
        string[] arguments = ["--data", dataFolder, "--port", $"{ports.Http}", "--chat-port", $"{ports.Chat}", "--attached", .. switches];
        (string program, string[] first) = FindProgram();
        var start = new ProcessStartInfo(program, [.. first, .. arguments])
            { RedirectStandardInput = true, RedirectStandardOutput = true, CreateNoWindow = true };

        // Without it the server would refuse every analytics event of this game.
        start.Environment[TAConfig.KEY_VARIABLE] = TAConfig.Instance.Key;
        m_process = Process.Start(start)!;
        Ready = ReadPorts();
    }

    /// <summary>The ports that it listens on; null when it has ended or stayed silent instead.</summary>
    public Task<Ports?> Ready { get; }

    /// <summary>
    /// How long the server may take over a line. One that has ended is noticed at once, and one on a busy machine is only slow.
    /// </summary>
    internal static TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(30);

    public int Id => m_process.Id;
    public bool HasExited => m_process.HasExited;
    public int ExitCode => m_process.ExitCode;

    /// <summary>Beside the game when that is packed; in a working copy every program has a folder of its own.</summary>
    private static string Folder => App.projectPath is null
        ? App.dataPath
        : Path.GetFullPath(Path.Combine(App.dataPath, "..", "..", "Server", new DirectoryInfo(App.dataPath).Name));

    /// <summary>Sends a line to a server that runs with <c>--control</c>, and returns its answer; null when there is none.</summary>
    public async Task<string?> Control(string line)
    {
        try
        {
            await m_process.StandardInput.WriteLineAsync(line);
            return await ReadLine();
        }
        catch (IOException)
        {
            return null;
        }
    }

    /// <summary>Ends it as a crash would.</summary>
    public void Kill()
    {
        m_process.Kill();
        m_process.WaitForExit();
    }

    /// <summary>Lets it finish the calls that are running.</summary>
    public void Dispose()
    {
        try
        {
            m_process.StandardInput.Close();
        }
        catch (IOException)
        {
            // It has gone already.
        }

        if (!m_process.WaitForExit(s_farewell))
            Kill();
    }

    /// <summary>
    /// A game that brings its own runtime, and so runs as its own program, has a server that does the same. Any other runs under the
    /// runtime of the machine.
    /// </summary>
    private static (string Program, string[] First) FindProgram()
    {
        string game = Environment.ProcessPath ?? "", own = Path.Combine(Folder, "Server" + Path.GetExtension(game));
        bool isHosted = Path.GetFileNameWithoutExtension(game) == "dotnet";
        return !isHosted && File.Exists(own) ? (own, []) : (isHosted ? game : "dotnet", [Path.Combine(Folder, "Server.dll")]);
    }

    [GeneratedRegex(@"^ready http=\S+:(\d{1,5}) chat=\S+:(\d{1,5})$")]
    private static partial Regex ReadyLine();

    private async Task<Ports?> ReadPorts() => ReadyLine().Match(await ReadLine() ?? "") is { Success: true, Groups: var numbers }
        ? new Ports(int.Parse(numbers[1].Value), int.Parse(numbers[2].Value))
        : null;

    private async Task<string?> ReadLine()
    {
        Task<string?> line = Task.Run(m_process.StandardOutput.ReadLine);
        return await Task.WhenAny(line, Task.Delay(Patience)) == line ? await line : null;
    }

    /// <summary>0 asks for a free port.</summary>
    public readonly record struct Ports(int Http, int Chat)
    {
        public string Address => $"127.0.0.1:{Http}";

        /// <summary>False when another program listens on one of them.</summary>
        public bool AreFree => IsFree(IPAddress.Loopback, Http) && IsFree(IPAddress.Loopback, Chat);

        public static bool IsFree(IPAddress address, int port)
        {
            try
            {
                using var probe = new TcpListener(address, port);
                probe.Start();
                return true;
            }
            catch (SocketException)
            {
                return false;
            }
        }
    }
}
