/*
 * Drives a download as a state machine that a pool worker steps under a lock: Init, GetFileSize,
 * then DownloadChunk until the file is full, then GetCrc32 and Downloaded. A complete local file
 * skips the chunks, and a request for information alone stops once the missing part is known.
 * Steps report trouble by throwing; Update turns that into the Fail state, and the worker loop
 * decides whether to begin again. Begin, the steps and the closing of file and connection expect
 * the caller to hold the lock, which is released between steps so that others get a turn.
 */
using System.Diagnostics;

namespace Game.Content;

/// <summary>
/// Downloads one file on a worker: asks its size, fetches what is missing in ranges, moves it into place and checks it
/// against the server's side file. A download that is cut off in any way goes on where it was.
/// </summary>
public sealed class RemoteFile : RemoteFileBase
{
    /// <summary>
    /// Guards the state, the partial file and the connection. A step holds it even while it waits
    /// for the network.
    /// </summary>
    private readonly Lock m_thisLock = new();
    private readonly ContentConnection m_connection;
    private ChunkPlanner m_planner = new();
    private PartialFile? m_partial;
    /// <summary>
    /// Restarts left after the server's file has changed. Nothing refills it, so it counts for the
    /// life of the object.
    /// </summary>
    private int m_resetTimes = 2;
    private int m_failCount;
    /// <summary>
    /// The highest DownloadedSize reached so far. Reset leaves it alone on purpose: fetching the
    /// same bytes again must not look like progress and renew the retries.
    /// </summary>
    private int m_furthest;
    /// <summary>
    /// Number of the newest worker. An older one that wakes up late finds another number here and
    /// leaves.
    /// </summary>
    private int m_currentThreadId;

    public RemoteFile(string localPath, string localTempPath, string url) : base(localPath, localTempPath, url) =>
        m_connection = new ContentConnection(() => IsDisposed);

    public override int GetBytesPerSecond() => m_planner.BytesPerSecond;

    /// <summary>
    /// The listed errors would most likely come back at once, so they are left to the owner.
    /// Others, such as a wrong length or an unexpected exception, are tried again up to the limit.
    /// </summary>
    public override bool CanAutoRetryOnFail() =>
        CurrentState == State.Fail && !IsDisposed && m_failCount < MaxRetryOnFail
        && LastError is not (Error.SocketException or Error.ContentNotFound or Error.NotEnoughSpace or Error.FileNotOpened
            or Error.FileNotMoved or Error.HttpClientError);

    public override void Download(bool getInfoOnly)
    {
        // Asked once without the lock, so that a caller doesn't wait for a running step, and again
        // inside it, because the state may change in between.
        if (Downloading)
            return;

        lock (m_thisLock)
        {
            if (IsDisposed || Downloading || CurrentState == State.Downloaded)
                return;

            GetInfoOnly = getInfoOnly;
            m_failCount = 0;
            if (Begin())
                ThreadPool.QueueUserWorkItem(ThreadLoop, ++m_currentThreadId, preferLocal: false);
        }
    }

    /// <summary>Stops the transfer; what has arrived stays on the disk for the next one.</summary>
    public override void Dispose()
    {
        // This goes before the lock: the connection watches IsDisposed, so a step that is waiting
        // for the network can give up and release the lock.
        base.Dispose();
        lock (m_thisLock)
            DisposeFileAndNet();
    }

    private bool Begin()
    {
        try
        {
            m_connection.Open(Url, GetInfoOnly);
        }
        catch (Exception error)
        {
            // No worker goes on from here, so the owner must not wait for one.
            m_failCount = MaxRetryOnFail;
            OnFail(error);
            return false;
        }

        CurrentState = State.Init;
        LastError = Error.None;
        LastErrorMessage = "";
        m_planner = new ChunkPlanner();
        CurrentStats.OnDownloadingBegin();
        return true;
    }

    private void ThreadLoop(int id)
    {
        while (!IsDisposed)
        {
            lock (m_thisLock)
            {
                if (id != m_currentThreadId || IsDisposed || !Downloading)
                    return;

                Update();
                // Counted only after a successful Begin. A failed one has already set the count to
                // its limit, which ends the retries.
                if (CanAutoRetryOnFail() && Begin())
                    m_failCount++;
            }
        }
    }

    private void Update()
    {
        try
        {
            switch (CurrentState)
            {
                case State.Init:
                    CurrentState = State.GetFileSize;
                    break;
                case State.GetFileSize:
                    OnFileSizeGetted(m_connection.Head(Url));
                    break;
                case State.DownloadChunk:
                    DownloadChunk(m_partial!);
                    break;
                case State.GetCrc32:
                    CheckAgainstServer();
                    break;
            }
        }
        catch (OperationCanceledException) when (IsDisposed)
        {
            // Whoever disposed the file is waiting for the lock, and closes everything.
        }
        catch (Exception error)
        {
            OnFail(error);
        }
    }

    private void OnFileSizeGetted(ReplyHeader reply)
    {
        if (string.IsNullOrEmpty(reply.ContentLength))
        {
            KzLog.Error($"Get 'Content-Length' failed. File: {LocalPath}");
            throw new TransferException(Error.ContentNotFound);
        }

        // Sizes are kept as int, which sets the upper bound. The lower one matters because a
        // partial file needs room for its record of eight bytes.
        if (ReplyHeader.Number(reply.ContentLength) is not (>= MIN_FILE_SIZE and <= int.MaxValue and long size))
        {
            KzLog.Error($"File '{LocalPath}' has invalid size {reply.ContentLength}");
            throw new TransferException(Error.InvalidContentLength);
        }

        Size = (int)size;
        try
        {
            if (KeepFinalFile())
            {
                // This holds for a request for information too: the checksum decides whether the
                // file ends as Downloaded or has to be fetched again.
                DownloadedSize = Size;
                CurrentState = State.GetCrc32;
            }
            else
            {
                PreparePartialFile();
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"Exception: {error.Message}{error.StackTrace}");
            throw new TransferException(Error.FileNotOpened, error.GetType().Name);
        }
    }

    private bool KeepFinalFile()
    {
        var file = new FileInfo(LocalPath);
        if (!file.Exists)
            return false;

        if (file.Length == Size)
        {
            KzLog.Info($"File '{LocalPath}' already downloaded. Checking CRC-32 ...");
            return true;
        }

        KzLog.Warning($"File '{LocalPath}' has invalid size {file.Length}. Remote size {Size}. Start downloading ...");
        SideFile.DeleteWith(LocalPath);
        return false;
    }

    private void PreparePartialFile()
    {
        DownloadedSize = PartialFile.ReadCurrentState(LocalTempPath, Size);
        if (DownloadedSize > 0)
            KzLog.Info($"Continue downloading '{LocalPath}'");

        // Leaves before a partial file is made, so that asking takes no disk space. With a size of
        // 1000000 and 400000 bytes kept, the owner sees 600000 left.
        if (GetInfoOnly)
        {
            End(State.InfoReceived);
            return;
        }

        m_partial = DownloadedSize > 0 ? PartialFile.Continue(LocalTempPath, Size) : PartialFile.Create(LocalTempPath, Size);
        CurrentState = State.DownloadChunk;
    }

    private void DownloadChunk(PartialFile partial)
    {
        // The record is written before the next range is asked for, when the bytes it counts are
        // already in the file. After a cut the next run resumes from there.
        partial.WriteCurrentState(DownloadedSize);
        long started = Stopwatch.GetTimestamp();
        int last = m_planner.LastByte(DownloadedSize, Size);
        ReplyHeader reply = m_connection.Get(Url, DownloadedSize, last);
        // The bytes are written at DownloadedSize, so the reply must be a partial one that starts
        // exactly there; a plain 200 would carry the file from its beginning.
        if (reply is not { Status: 206, ContentRange: var (first, total) } || first != DownloadedSize)
            throw new TransferException(Error.UnhandledStatusCode);

        if (total != Size)
        {
            KzLog.Error($"File '{LocalPath}' size has been changed. Start downloading ...");
            Reset();
            return;
        }

        ReadOnlySpan<byte> body = m_connection.ReceiveData(reply);
        // The last byte is inclusive: from 1000 to 1999 at most 1000 bytes may come, or 500 if the
        // file ends at 1500. Fewer are accepted, but none at all would repeat the same request for
        // ever. The long constant keeps the sum from overflowing.
        if (body.Length == 0 || body.Length > Math.Min(last + 1L, Size) - first)
            throw new TransferException(Error.InvalidContentLength);

        if (m_planner.Measure((float)Stopwatch.GetElapsedTime(started).TotalMilliseconds) is { } roundTrip)
            CurrentStats.OnGetRoundTrip(roundTrip);
        partial.Write(body, DownloadedSize);
        DownloadedSize += body.Length;
        CurrentStats.OnChunkDownloaded(body.Length);

        // Only new ground ends a row of restarts; a file that is spoilt every time must come to rest.
        if (DownloadedSize > m_furthest)
        {
            m_furthest = DownloadedSize;
            m_failCount = 0;
        }
        if (DownloadedSize == Size)
            Complete();
    }

    private void Complete()
    {
        // The handle has to be closed before the file is measured and moved.
        ClosePartialFile();
        KzLog.Info($"Downloaded size: {Size / 1048576f:F4} Mb");
        try
        {
            // Somebody else may have written to it, and without a side file on the server nothing would notice later.
            if (new FileInfo(LocalTempPath).Length is var length && length != Size)
            {
                KzLog.Error($"Download complete but file '{LocalTempPath}' has invalid size {length}b. Expected size: {Size}b");
                throw new TransferException(Error.InvalidContentLength);
            }

            MoveIntoPlace();
            CurrentState = State.GetCrc32;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"Move file '{LocalTempPath}' to '{LocalPath}' failed");
            throw new TransferException(Error.FileNotMoved);
        }
    }

    private void CheckAgainstServer()
    {
        Error verdict = Error.None;
        try
        {
            // If the server answers the request for the side file with an HTTP error, the verdict
            // stays None and the file is accepted by its size alone.
            verdict = Verify(m_connection.ReceiveData(m_connection.Get(Url + SideFile.EXTENSION)));
        }
        catch (TransferException missing) when (missing.Error == Error.HttpClientError)
        {
            KzLog.Info("CRC-32 file not found. Done");
        }

        if (verdict == Error.None)
            End(State.Downloaded);
        else if (verdict == Error.ContentChanged)
            Reset();
        else
            throw new TransferException(verdict);
    }

    /// <summary>The server's file is not the one that we have part of: everything goes, and twice the download starts over.</summary>
    private void Reset()
    {
        ClosePartialFile();
        SideFile.DeleteWith(LocalPath);
        SideFile.DeleteWith(LocalTempPath);
        Size = -1;
        DownloadedSize = 0;
        // With two restarts to begin with, the first and second change start over and the third
        // one throws. The files are gone by then in each case.
        if (m_resetTimes == 0)
            throw new TransferException(Error.ContentChanged);

        m_resetTimes--;
        m_failCount = 0;
        Begin();
    }

    private void OnFail(Exception error)
    {
        var failure = error as TransferException;
        if (failure is null)
            KzLog.Error("Exception: " + error.Message);

        // The error and its detail are set before the state turns to Fail, so that an owner who
        // polls the state finds the reason in place.
        LastError = failure?.Error ?? Error.Exception;
        LastErrorMessage = failure?.Detail ?? "";
        string status = LastError == Error.HttpClientError ? $", status code: {LastErrorMessage}" : "";
        KzLog.Warning($"Remote file '{LocalPath}' error: {LastError}{status}");
        End(State.Fail);
    }

    private void End(State state)
    {
        CurrentState = state;
        DisposeFileAndNet();
    }

    private void DisposeFileAndNet()
    {
        ClosePartialFile();
        // Not final for the connection: a retry calls Begin, which opens the same object again.
        m_connection.Dispose();
        m_planner = new ChunkPlanner();
        CurrentStats.OnDownloadingEnd();
    }

    private void ClosePartialFile()
    {
        m_partial?.Dispose();
        m_partial = null;
    }
}
