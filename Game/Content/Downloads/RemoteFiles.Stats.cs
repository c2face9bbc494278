/*
 * Measures a session with one stopwatch that is read and restarted at each change, so every
 * stretch goes to working time, to error time or to neither. RemoteFiles makes the calls as its
 * state changes. Post takes the figures at once and queues the event, unless CanSendEvents is off.
 */
using System.Diagnostics;

namespace Game.Content;

public sealed partial class RemoteFiles
{
    /// <summary>Times the session and reports its begin, its failures and its end to the analytics.</summary>
    public sealed class Stats(RemoteFiles owner)
    {
        private readonly Stopwatch m_stopwatch = new();
        /// <summary>
        /// Taken once, so the owner must have filled its m_files before it makes this object.
        /// </summary>
        private readonly List<string> m_files = owner.m_files.ConvertAll(file => file.CurrentStats.FileName);
        private long m_workingTime;
        private long m_errorTime;

        public int RetryCount { get; private set; }

        public bool CanSendEvents
        {
            get;
            set
            {
                field = value;
                owner.m_files.ForEach(file => file.CurrentStats.CanSendEvents = value);
            }
        } = true;

        /// <summary>
        /// Files without a round trip are left out: 0, 100 and 200 give 150, and no measured file
        /// at all gives 0.
        /// </summary>
        public long AverageRoundTrip =>
            (long)owner.m_files.Select(file => file.CurrentStats.AverageRoundTrip).Where(time => time > 0).DefaultIfEmpty().Average();

        /// <summary>
        /// The message alone serves for HttpClientError, so "404" stays "404"; a socket error with
        /// the message "X" becomes "SocketException X", and a Timeout is just "Timeout". Null means
        /// that no file has failed.
        /// </summary>
        public string? GetErrorCode() => owner.FailedFile switch
        {
            null => null,
            { LastError: RemoteFileBase.Error.HttpClientError, LastErrorMessage: { Length: > 0 } status } => status,
            { LastError: RemoteFileBase.Error.SocketException or RemoteFileBase.Error.FileNotOpened, LastErrorMessage.Length: > 0 } file =>
                $"{file.LastError} {file.LastErrorMessage}",
            var file => file.LastError.ToString(),
        };

        internal void OnGetFilesInfoBegin() => m_stopwatch.Restart();
        internal void OnGetFilesInfoEnd() => m_workingTime += Lap();

        internal void OnDownloadingBegin()
        {
            // Drops the time since OnGetFilesInfoEnd, so waiting for approval counts neither as
            // work nor as error.
            m_stopwatch.Restart();
            Post((progress, _, _) => EventManager.SendAssetBundleSessionBegin(m_files, progress));
        }

        internal void OnFailed()
        {
            // The time up to the failure was work; what passes from here to OnRetry is error time.
            m_workingTime += Lap();
            if (GetErrorCode() is not { } code)
                return;

            if (owner.m_infoReceived)
                Post((progress, retries, ping) => EventManager.SendAssetBundleSessionError(m_files, progress, code, retries, ping));
            else
                Post((progress, retries, ping) => EventManager.SendAssetBundleMetadataError(m_files, progress, code, retries, ping));
        }

        internal void OnRetry()
        {
            RetryCount++;
            m_errorTime += Lap();
        }

        internal void OnDownloadingEnd()
        {
            long time = m_workingTime += Lap();
            long errorTime = m_errorTime;
            // Dispose sets this flag before it calls here, which tells a canceled session from a
            // finished one.
            bool canceled = owner.IsDisposed;
            Post((progress, retries, ping) => EventManager.SendAssetBundleSessionEnd(m_files, progress, canceled, time,
                errorTime, retries, ping));
        }

        private long Lap()
        {
            long milliseconds = m_stopwatch.ElapsedMilliseconds;
            m_stopwatch.Restart();
            return milliseconds;
        }

        // The figures are taken now, on the worker; the event leaves later, on the main thread.
        private void Post(Action<float, int, long> send)
        {
            float progress = owner.Progress;
            int retries = RetryCount;
            long ping = AverageRoundTrip;
            if (CanSendEvents)
                ActionsForMainThread.Add(() => send(progress, retries, ping));
        }
    }
}
