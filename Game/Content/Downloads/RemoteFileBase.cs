/*
 * Holds the state of one file's transfer and the last steps common to its subclasses, which do the
 * fetching in Download. A subclass moves CurrentState along while RemoteFiles polls it.
 * MoveIntoPlace sums the partial file and puts it at LocalPath, and Verify then compares the
 * stored sums with the server's. Neither touches the state, so the subclass has to act on the
 * Error that Verify returns.
 */
namespace Game.Content;

/// <summary>What the native and the web transfer share: paths, state, progress and the final check.</summary>
public abstract partial class RemoteFileBase : IRemoteFile
{
    public const int MagicNumber = 0x0C12EB09;
    public const float DesiredChunkLoadTime = 0.3333f;
    public const int MinChunkSize = 102400;
    public const int MaxChunkSize = 1048576;
    /// <summary>
    /// Buffer adds this to the longest body: 16384 + 10240 = 26624 bytes for information, 16384 +
    /// 1048576 + 25600 = 1090560 for content.
    /// </summary>
    public const int MaxHttpHeaderSize = 16384;
    public const int MaxInfoSize = 10240;
    public const int PingChunkSize = 1024;
    public const int MaxServerErrorCount = 5;
    public const int MaxRetryOnFail = 3;
    public const float ReceiveDataTimeout = 5;
    public const int PingDelay = 5000;
    public const int MaxRoundTrip = 300;

    /// <summary>A shorter remainder joins the range before it.</summary>
    public const int MIN_TAIL_SIZE = 25600;

    public const int MIN_FILE_SIZE = 513;

    private volatile State m_state;
    private volatile bool m_disposed;

    protected RemoteFileBase(string localPath, string localTempPath, string url)
    {
        LocalPath = localPath.Replace('\\', '/');
        LocalTempPath = localTempPath.Replace('\\', '/');
        Url = url;
        // Comes last, because Stats reads LocalPath as it is made.
        CurrentStats = new Stats(this);
    }

    public enum State { Null = 0, Init = 1, GetFileSize = 2, GetCrc32 = 3, InfoReceived = 4, DownloadChunk = 5, Downloaded = 6, Fail = 7 }

    /// <summary>The numbers are shown to players, who tell them to support.</summary>
    public enum Error
    {
        None = 0, Exception = 1, SocketException = 2, ContentNotFound = 3, InvalidContentLength = 4, HttpClientError = 5,
            HttpServerError = 6,
        Timeout = 7, UnhandledStatusCode = 8, NotEnoughSpace = 9, FileNotOpened = 10, FileNotMoved = 11, ContentChanged = 12,
        InvalidCrc32File = 13,
    }

    public string LocalPath { get; }
    /// <summary>
    /// Stays -1 until a size is known; Progress gives 0 for that and for an empty file alike.
    /// </summary>
    public int Size { get; protected set; } = -1;
    public int DownloadedSize { get; protected set; }
    public bool GetInfoOnly { get; protected set; }
    public Stats CurrentStats { get; }
    public Error LastError { get; protected set; }
    public string LastErrorMessage { get; protected set; } = "";

    public virtual State CurrentState
    {
        get => m_state;
        protected set => m_state = value;
    }

    public bool Downloading => CurrentState is State.Init or State.GetFileSize or State.GetCrc32 or State.DownloadChunk;

    /// <summary>
    /// The value 1 is kept for Downloaded: 250 of 1000 bytes give 0.25, but 1000 of 1000 give 0.99
    /// until the state changes.
    /// </summary>
    public float Progress =>
        Size < 1 ? 0
        : CurrentState == State.Downloaded ? 1
        : (float)DownloadedSize / Size is var share and < 1 ? share : 0.99f;

    protected string LocalTempPath { get; }
    protected string Url { get; private set; }
    protected bool IsDisposed => m_disposed;

    /// <summary>Room for the header and the longest body that a run of this kind asks for.</summary>
    public static byte[] Buffer(bool getInfoOnly) =>
        new byte[MaxHttpHeaderSize + (getInfoOnly ? MaxInfoSize : MaxChunkSize + MIN_TAIL_SIZE)];

    public abstract bool CanAutoRetryOnFail();
    public abstract void Download(bool getInfoOnly);
    public abstract int GetBytesPerSecond();
    public virtual void Dispose() => m_disposed = true;

    /// <summary>
    /// Shows the bytes in their stored order, lowest first: a sum of 0x12345678 reads 78563412
    /// here, while ReportMismatch logs it as 0x12345678. In other states, or without a side file,
    /// the text is empty.
    /// </summary>
    public string GetCrc32() =>
        CurrentState is State.InfoReceived or State.Downloaded && SideFile.Read(LocalPath) is { Length: >= SideFile.CRC_BYTES } sums
            ? Convert.ToHexString(sums, 0, SideFile.CRC_BYTES)
            : "";

    public bool ChangeUrl(string url)
    {
        // Refused once the transfer has left Null, so the address can't change under a run.
        if (CurrentState != State.Null)
            return false;

        Url = url;
        return true;
    }

    /// <summary>Sums the partial file and moves it to its final place.</summary>
    protected void MoveIntoPlace()
    {
        // Summed first, while the old file is still in place: if reading fails here, nothing has
        // been lost. The old side file goes before the move and the new one comes after it, so a
        // break in between leaves a file without sums, never one with the sums of another.
        byte[] sums = SideFile.Compute(LocalTempPath);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(LocalPath))!);
        SideFile.DeleteWith(LocalPath);
        File.Move(LocalTempPath, LocalPath, overwrite: true);
        SideFile.Write(LocalPath, sums);
        FileHelper.Flush();
        KzLog.Info($"File '{LocalPath}' downloaded. Checking CRC-32 ...");
    }

    /// <summary>Compares the final file with the server's side file.</summary>
    protected Error Verify(ReadOnlySpan<byte> remoteSums)
    {
        if (remoteSums.Length < SideFile.CRC_BYTES)
            return Error.InvalidCrc32File;

        // Reads what MoveIntoPlace wrote; a missing or zero sum is computed again from the file.
        byte[] sums = SideFile.ReadOrCreate(LocalPath);
        if (!SideFile.Agree(sums, remoteSums))
        {
            ReportMismatch(SideFile.CrcOf(sums));
            return Error.ContentChanged;
        }

        KzLog.Info("CRC-32 is OK");
        return Error.None;
    }

    protected virtual void ReportMismatch(uint localCrc) => KzLog.Info($"Invalid CRC-32: 0x{localCrc:X}");
}
