using System.Net;
using System.Net.Sockets;

namespace Server;

/// <summary>What a server takes from its machine: the data folder with its database, and two ports. None of it needs the engine.</summary>
public sealed class ServerSite : IDisposable
{
    // Above these, systems lend ports to outgoing connections, and for up to a minute after those a server that was killed couldn't return.
    private const int FIRST_PORT = 10_000, LAST_PORT = 32_767, MOST_TRIES = 100;

    // A game that is started again at once finds its last server still finishing.
    private static readonly TimeSpan s_waitForFolder = TimeSpan.FromSeconds(3);

    private readonly FileStream m_folderLock;

    /// <summary>A port of 0 takes a free one.</summary>
    public ServerSite(string folder, IPAddress bind, int port = 0, int chatPort = 0)
    {
        Folder = folder;
        m_folderLock = LockFolder(folder);

        Task<Database> opening = Task.Run(() => new Database(folder));
        Http = new HttpPort(new IPEndPoint(bind, port == 0 ? FindPort(bind) : port));
        Chat = new TcpListener(bind, chatPort == 0 ? FindPort(bind) : chatPort);
        Chat.Start();
        Database = opening.GetAwaiter().GetResult();
    }

    public string Folder { get; }
    public Database Database { get; }
    public HttpPort Http { get; }
    public TcpListener Chat { get; }
    public IPEndPoint ChatAddress => (IPEndPoint)Chat.LocalEndpoint;

    public void Dispose()
    {
        Http.Dispose();
        Chat.Dispose();
        Database.Dispose();
        m_folderLock.Dispose();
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
