/*
 * Keeps the clock and counters of one file's transfer. OnDownloadingBegin starts a run,
 * OnChunkDownloaded and OnError fill it in, and OnDownloadingEnd closes it by the owner's state at
 * that moment, so the owner must be in Downloaded or Fail before the call. A failed run keeps its
 * time and bytes for the next attempt, while a completed one is copied for the analytics and then
 * cleared.
 */
using System.Diagnostics;

namespace Game.Content;

public abstract partial class RemoteFileBase
{
    /// <summary>Time, bytes and errors of one file's transfer; each completed run is reported to the analytics.</summary>
    public sealed class Stats(IRemoteFile owner)
    {
        private long m_startedAt;
        private TimeSpan m_earlierTime;
        private bool m_running;
        private long m_roundTrip;
        private int m_roundTripCount;

        public string FileName { get; } = Path.GetFileNameWithoutExtension(owner.LocalPath);
        /// <summary>
        /// The run in progress is added to the ended ones: 4 s from a failed run and 3 s so far
        /// give 7.
        /// </summary>
        public float DownloadingTime => (float)(m_earlierTime + (m_running ? Stopwatch.GetElapsedTime(m_startedAt) : default)).TotalSeconds;
        public int DownloadedSize { get; private set; }
        public string Crc32 { get; private set; } = "";
        public IReadOnlyList<Error> Errors { get; private set; } = [];
        public long AverageRoundTrip => m_roundTripCount > 0 ? m_roundTrip / m_roundTripCount : 0;
        public bool CanSendEvents { get; set; } = true;

        public void OnDownloadingBegin()
        {
            if (!owner.GetInfoOnly && !m_running)
            {
                m_running = true;
                m_startedAt = Stopwatch.GetTimestamp();
            }
        }

        public void OnChunkDownloaded(int bytes) => DownloadedSize += bytes;

        public void OnGetRoundTrip(long milliseconds)
        {
            m_roundTrip += milliseconds;
            m_roundTripCount++;
        }

        public void OnError(Error error) => Errors = [.. Errors, error];

        public void OnDownloadingEnd()
        {
            // A run that began for information only never set the flag, so it adds no time and no
            // error.
            if (!m_running)
                return;

            m_earlierTime += Stopwatch.GetElapsedTime(m_startedAt);
            // Cleared before the copy is made, or DownloadingTime would go on growing in the
            // queued event.
            m_running = false;
            if (owner.CurrentState == State.Downloaded)
                OnDownloaded();
            else if (owner.CurrentState == State.Fail)
                OnError(owner.LastError);
        }

        /// <summary>The round trips stay: they describe the line, not the run.</summary>
        public void Reset()
        {
            m_running = false;
            m_earlierTime = default;
            Errors = [];
            DownloadedSize = 0;
        }

        private void OnDownloaded()
        {
            Crc32 = owner.GetCrc32();
            if (CanSendEvents)
            {
                // A copy, since these figures are cleared before the main thread gets to them.
                var finished = (Stats)MemberwiseClone();
                ActionsForMainThread.Add(() => EventManager.SendRemoteFileStats(finished));
            }
            Reset();
        }
    }
}
