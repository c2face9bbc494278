using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Server;

/// <summary>What a server takes from its machine: the data folder with its database, and two ports. None of it needs the engine.</summary>
public sealed class ServerSite : IDisposable
{
    // Above these, systems lend ports to outgoing connections, and for up to a minute after those a server that was killed couldn't return.
    private const int FIRST_PORT = 10_000, LAST_PORT = 32_767, MOST_TRIES = 100;

    /// <summary>Of two letters each. To try all words of that length takes longer than anybody lives.</summary>
    private const int SYLLABLES = 7;

    // A game that is started again at once finds its last server still finishing.
    private static readonly TimeSpan s_waitForFolder = TimeSpan.FromSeconds(3);

    /// <summary>Belongs to nobody, so that the way there leads out of this computer.</summary>
    private static readonly IPEndPoint s_elsewhere = new(IPAddress.Parse("192.0.2.1"), 9);

    private readonly FileStream m_folderLock;
    private readonly string? m_word;

    /// <summary>A port of 0 takes a free one.</summary>
    public ServerSite(string folder, IPAddress bind, int port = 0, int chatPort = 0)
    {
        Folder = folder;
        m_folderLock = LockFolder(folder);

        Task<Database> opening = Task.Run(() => new Database(folder));
        m_word = IPAddress.IsLoopback(bind) ? null : ReadWord(folder);
        Door = new Door(m_word);
        Http = new HttpPort(new IPEndPoint(bind, port == 0 ? FindPort(bind) : port), Door);
        Chat = new TcpListener(bind, chatPort == 0 ? FindPort(bind) : chatPort);

        // As the other port does by itself: whoever asks for all addresses means the older ones too.
        if (bind.Equals(IPAddress.IPv6Any))
            Chat.Server.DualMode = true;
        Chat.Start();
        Database = opening.GetAwaiter().GetResult();
    }

    public string Folder { get; }
    public Database Database { get; }
    public Door Door { get; }
    public HttpPort Http { get; }
    public TcpListener Chat { get; }
    public IPEndPoint ChatAddress => (IPEndPoint)Chat.LocalEndpoint;

    /// <summary>Whether others can reach the server.</summary>
    public bool IsShared => m_word != null;

    /// <summary>
    /// What friends type to join; null where nobody else can reach the server. The word comes last, since a full stop that was copied with
    /// the line does it no harm.
    /// </summary>
    public string? Invitation =>
        m_word == null ? null : $"./play --plain-login --server {new IPEndPoint(FindOwnAddress(), Http.Address.Port)}/{m_word}";

    public void Dispose()
    {
        Http.Dispose();
        Chat.Dispose();
        Database.Dispose();
        m_folderLock.Dispose();
    }

    /// <summary>
    /// It is drawn at the first start, and anew when somebody has deleted its file, or left nothing in it that counts. Games show it in
    /// small letters, whatever was typed.
    /// </summary>
    private static string ReadWord(string folder)
    {
        string path = Path.Combine(folder, "word.txt");
        string typed = File.Exists(path) ? File.ReadAllText(path) : "";
        string kept = Game.Net.Invitation.Simplify(typed).ToLowerInvariant();
        if (kept.Length > 0)
            return kept;

        string word = string.Concat(Enumerable.Range(0, SYLLABLES)
            .Select(_ => RandomNumberGenerator.GetString("bdfghjklmnprstvwz", 1) + RandomNumberGenerator.GetString("aeiou", 1)));
        SafeFile.Write(path, Encoding.ASCII.GetBytes(word));
        return word;
    }

    /// <summary>This computer's address in its network: that from which it would send something away. Nothing is sent.</summary>
    private IPAddress FindOwnAddress()
    {
        if (!Http.Address.Address.Equals(IPAddress.Any) && !Http.Address.Address.Equals(IPAddress.IPv6Any))
            return Http.Address.Address;

        try
        {
            using var probe = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            probe.Connect(s_elsewhere);
            return ((IPEndPoint)probe.LocalEndPoint!).Address;
        }
        catch (SocketException)
        {
            return IPAddress.Loopback; // It has no network.
        }
    }

    private static int FindPort(IPAddress bind)
    {
        // Somebody else has a port that isn't free, or the system keeps it for itself.
        int port = Random.Shared.Next(FIRST_PORT, LAST_PORT + 1);
        for (int left = MOST_TRIES; left > 0 && !ServerProcess.Ports.IsFree(bind, port); left--)
            port = Random.Shared.Next(FIRST_PORT, LAST_PORT + 1);
        return port;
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
            catch (IOException error) when (SafeFile.IsTaken(error))
            {
                if (DateTime.UtcNow > end)
                    throw new IOException($"Another server uses {folder}", error);
            }
        }
    }
}
