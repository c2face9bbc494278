/*
 * Steers a set of transfers through a state machine, one step with each Update that the runner
 * makes. The files are first asked for their information; then the set waits in Approving or goes
 * straight on to Downloading, where the first four unfinished files are kept busy. When all of
 * those have given up, the set rests in Fail until Retry. Update, Approve, Retry and Dispose share
 * one lock, while the properties are read without it.
 */
using System.Diagnostics;
using FileState = Game.Content.RemoteFileBase.State;

namespace Game.Content;

/// <summary>
/// One download session: learns the size of all its files, waits for approval, fetches a few at a time,
/// and fails only when every file that it is waiting for has given up.
/// </summary>
public sealed partial class RemoteFiles : IDisposable
{
    public const int FilesToDownloadSimultaneously = 4;
    private const int STUCK_MILLISECONDS = 5000;

    /// <summary>
    /// The same thread may enter it twice, which Retry relies on when it calls Update inside the
    /// lock.
    /// </summary>
    private readonly Lock m_lock = new();
    private readonly List<IRemoteFile> m_files;
    private readonly IRemoteFileRunner m_runner;
    private readonly Stopwatch m_stuckGuard = new();
    private volatile IRemoteFile[] m_failedFiles = [];
    private volatile State m_state;
    private volatile bool m_disposed;
    private bool m_infoReceived;
    private bool m_approved;

    public RemoteFiles(IEnumerable<IRemoteFile?> remoteFiles, IRemoteFileRunner remoteFilesRunner, bool approveRequired)
    {
        m_files = [.. remoteFiles.OfType<IRemoteFile>()];
        m_runner = remoteFilesRunner;
        m_approved = !approveRequired;
        CurrentStats = new Stats(this);
    }

    public enum State { Null = 0, GetFilesInfo = 1, Approving = 2, Downloading = 3, Downloaded = 4, Fail = 5 }

    public bool IsDisposed => m_disposed;
    /// <summary>
    /// Fail is not an end, since Retry can go on from there.
    /// </summary>
    public bool IsOver => m_disposed || m_state == State.Downloaded;
    public State CurrentState => m_state;
    public Stats CurrentStats { get; }
    public int TotalFiles => m_files.Count;
    /// <summary>
    /// Summed as long, since files of int size can pass 2147483647 bytes together.
    /// </summary>
    public long Size => m_files.Sum(file => (long)file.Size);
    public long DownloadedSize => m_files.Sum(file => (long)file.DownloadedSize);
    public int DownloadedFiles => TotalFiles - Unfinished.Count();
    public long BytesPerSecond => Unfinished.Sum(file => (long)file.GetBytesPerSecond());
    public IRemoteFile? FailedFile => m_failedFiles.FirstOrDefault();

    /// <summary>
    /// Counts answers first and bytes later, so it can fall between the phases: 3 of 12 files
    /// answered give 0.25, then no bytes of a known size give 0.
    /// </summary>
    public float Progress => m_state switch
    {
        State.Null => 0,
        State.GetFilesInfo => (float)m_files.Count(file => file.CurrentState == FileState.InfoReceived) / Math.Max(TotalFiles, 1),
        State.Downloaded => 1,
        _ => Size > 0 ? Math.Min((float)DownloadedSize / Size, 1) : 0,
    };

    private IEnumerable<IRemoteFile> Unfinished => m_files.Where(file => file.CurrentState != FileState.Downloaded);

    public static IRemoteFile CreateFile(string localPath, string localTempPath, string url) =>
        RuntimeApplication.IsWeb ? new FleetwebRemoteFile(localPath, localTempPath, url) : new RemoteFile(localPath, localTempPath, url);

    public static IRemoteFileRunner CreateRunner() =>
        RuntimeApplication.IsWeb ? new ZedivoRemoteFileRunner() : new ThreadPoolRemoteFileRunner();

    /// <summary>Steps of a routine that ends when the set is downloaded or disposed; a set runs only once.</summary>
    public IEnumerator Download()
    {
        if (m_state != State.Null)
            yield break;

        m_state = State.GetFilesInfo;
        CurrentStats.OnGetFilesInfoBegin();
        m_stuckGuard.Start();
        yield return m_runner.Download(this);
    }

    /// <summary>One step; the runner calls it.</summary>
    public void Update()
    {
        lock (m_lock)
        {
            if (m_disposed)
                return;

            if (m_state == State.GetFilesInfo)
                OnGetInfo();
            else if (m_state == State.Downloading)
                OnDownloading();
            UpdateGuard();
        }
    }

    public void Approve()
    {
        lock (m_lock)
        {
            // Remembered even while the information is still coming; OnGetInfo then skips
            // Approving.
            m_approved = true;
            if (m_state == State.Approving)
                BeginDownloading();
        }
    }

    /// <summary>Starts the failed files again; false when the set hadn't failed, or fails again at once.</summary>
    public bool Retry()
    {
        lock (m_lock)
        {
            if (m_state != State.Fail)
            {
                KzLog.Warning("Unexpected state on Retry: " + m_state);
                return false;
            }

            foreach (IRemoteFile file in m_failedFiles)
            {
                // The phase of the whole set decides what is asked for again: information until
                // every file has given it, content afterwards.
                if (file.CurrentState == FileState.Fail)
                    file.Download(getInfoOnly: !m_infoReceived);
                else
                    KzLog.Warning("Unexpected RemoteFile state: " + file.CurrentState);
            }

            m_failedFiles = [];
            // Set before Update, which starts or checks no files while the state is Fail. That
            // step then shows at once whether the files have given up again.
            m_state = m_infoReceived ? State.Downloading : State.GetFilesInfo;
            CurrentStats.OnRetry();
            m_stuckGuard.Restart();
            Update();
            return m_state != State.Fail;
        }
    }

    public void Dispose()
    {
        lock (m_lock)
        {
            if (m_disposed)
                return;

            // Goes before OnDownloadingEnd, which reads it to report a canceled session. The files
            // are disposed last, after their figures have been taken for that report.
            m_disposed = true;
            m_failedFiles = [];
            if (m_state == State.Downloading)
                CurrentStats.OnDownloadingEnd();
            else if (m_state == State.GetFilesInfo)
                CurrentStats.OnGetFilesInfoEnd();
            m_files.ForEach(file => file.Dispose());
        }
    }

    // The state is read twice, since a file that restarts itself between the two questions would look as if it had given up.
    private static bool HasGivenUp(IRemoteFile file) =>
        file.CurrentState == FileState.Fail && !file.CanAutoRetryOnFail() && file.CurrentState == FileState.Fail;

    private void OnGetInfo()
    {
        IRemoteFile[] pending = [.. Unfinished.Where(file => file.CurrentState != FileState.InfoReceived)];
        foreach (IRemoteFile file in pending.Where(file => file.CurrentState == FileState.Null))
            file.Download(getInfoOnly: true);

        if (pending.Length > 0)
        {
            // One file that still tries keeps the set waiting, even when the rest have given up.
            if (pending.All(HasGivenUp))
                Fail(pending);
            return;
        }

        m_infoReceived = true;
        CurrentStats.OnGetFilesInfoEnd();
        // An empty set ends here too, without ever entering Downloading.
        if (!Unfinished.Any())
            m_state = State.Downloaded;
        else if (m_approved)
            BeginDownloading();
        else
            m_state = State.Approving;
    }

    private void BeginDownloading()
    {
        // Starts no file itself; the next Update does that through OnDownloading.
        m_state = State.Downloading;
        m_stuckGuard.Restart();
        CurrentStats.OnDownloadingBegin();
    }

    private void OnDownloading()
    {
        // Files that gave up keep their places: with ten files and two of them failed, the other
        // two places work through the rest. The set fails only when failures fill all four places,
        // or all that are left near the end.
        IRemoteFile[] window = [.. Unfinished.Take(FilesToDownloadSimultaneously)];
        foreach (IRemoteFile file in window.Where(file => file.CurrentState is FileState.Null or FileState.InfoReceived))
            file.Download(getInfoOnly: false);

        // Filled during Downloading too, so FailedFile can name a file while others still go on.
        m_failedFiles = [.. window.Where(HasGivenUp)];
        if (window.Length == 0)
        {
            CurrentStats.OnDownloadingEnd();
            m_state = State.Downloaded;
        }
        else if (m_failedFiles.Length == window.Length)
        {
            Fail(window);
        }
    }

    private void Fail(IRemoteFile[] files)
    {
        // Must be set before OnFailed, which takes its error code from FailedFile.
        m_failedFiles = files;
        m_state = State.Fail;
        CurrentStats.OnFailed();
    }

    // Waiting for the player's word is not being stuck.
    private void UpdateGuard()
    {
        // Any file at work restarts the clock, so the branch below needs more than 5000 ms in
        // which every file was idle and none had given up. In Fail the list of failed files is
        // never empty, which keeps the guard quiet until Retry.
        if (m_state is State.Null or State.Approving or State.Downloaded || m_files.Exists(file => file.Downloading))
        {
            m_stuckGuard.Restart();
        }
        else if (m_stuckGuard.ElapsedMilliseconds > STUCK_MILLISECONDS && FailedFile is null)
        {
            KzLog.Error($"Downloading guard triggered {m_state} {Progress}");
            OnDownloading();
        }
    }
}
