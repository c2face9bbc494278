namespace Game.Core;

public sealed partial class DataSync
{
    /// <summary>
    /// Keeps one record in three places: in memory, on the device, and on the server. There is no merge: one whole copy replaces the other,
    /// and the revision, which rises with each commit that the server takes, decides which.
    /// </summary>
    public sealed partial class Base<T> : IDataSync<T> where T : class, IVersioned, new()
    {
        /// <summary>More than a lost connection causes before the game counts as offline, of which another window tells.</summary>
        private const int MOST_REFUSALS = 5;

        private readonly string m_fileName;
        private readonly RecordFile m_file;
        private readonly HashSet<long> m_lockTimes = [];
        private List<CommitInfo> m_commitHistory = [];

        // The working copy as it was written last, and as it was saved last. A save swaps them, so it needs no memory of its own.
        private MemoryStream m_present = new();
        private MemoryStream m_saved = new();
        private bool m_isDetached;
        private int m_refusals;

        // The server's copy as bytes, with the revision and time stamp under which they were written.
        private (byte[] Content, int Revision, long Ts)? m_repository;

        static Base() => App.reset += () =>
        {
            RemoteGetData = null;
            RemoteSendData = null;
            BeforeUpdate = null;
            BeforeCommit = null;
            BeforeLocalSave = null;
            AfterUpdate = null;
            AfterLocalSave = null;
        };

        public Base(string fileName)
        {
            m_fileName = fileName;
            byte[] key = GameCore.Instance?.Session?.AuthManager.UserAuthData?.key ?? [];
            m_file = new RecordFile(Path.Combine(GameCore.PersistentDataPath, fileName), key);
        }

        /// <summary>Asks the server for its copy.</summary>
        public static Action<Action<byte[]?, ServerResponseCodes>>? RemoteGetData { get; set; }

        /// <summary>Sends a copy, and hears whether the server took it.</summary>
        public static Action<byte[], Action<bool, ServerResponseCodes>>? RemoteSendData { get; set; }

        public static Action? BeforeUpdate { get; set; }
        public static Action? BeforeCommit { get; set; }
        public static Action? BeforeLocalSave { get; set; }
        public static Action? AfterUpdate { get; set; }
        public static Action? AfterLocalSave { get; set; }

        /// <summary>Where the save lies if the server has lost the account since, and made it anew.</summary>
        internal RecordFile? LostAccountsFile { get; init; }

        public T? WorkingCopy
        {
            get;
            private set
            {
                if (field != value)
                    (field as IListeningSection)?.StopListening();
                field = value;
            }
        }

        public bool HasWorkingCopy => WorkingCopy != null;
        public bool IsLock => m_lockTimes.Count > 0;
        public string FullDataPath => m_file.RecordPath;
        public bool HasSaveFailed { get; private set; }

        public bool IsRefused => m_refusals >= MOST_REFUSALS;
        public string? LostSave { get; private set; }
        public string? NewerSave { get; private set; }
        public bool IsAnswered { get; private set; }
        public bool OutlivedItsServer { get; private set; }

        public void Unlock() => m_lockTimes.Clear();

        public void LocalLoad()
        {
            if (TryLock() is not { } time)
                return;

            BeforeUpdate?.Invoke();
            WorkingCopy ??= Load();
            LostSave = m_file.Damaged;
            AfterUpdate?.Invoke();
            m_lockTimes.Remove(time);
        }

        public void LocalSave()
        {
            if (WorkingCopy == null || m_isDetached)
                return;

            BeforeLocalSave?.Invoke();

            // Often nothing has changed, and finding that out must leave no garbage in the middle of a battle.
            if (!IsPresent(BytesOf(m_saved)))
                SavePresent();
            AfterLocalSave?.Invoke();
        }

        public bool CreateCheckpoint()
        {
            if (WorkingCopy == null)
                return false;

            BeforeLocalSave?.Invoke();
            return m_file.SaveCheckpoint(Rududa.Serialize(WorkingCopy));
        }

        public void Reset(ResetMode mode)
        {
            if (WorkingCopy is not { } old)
            {
                KzLog.Error($"Reset failed [{m_fileName}]");
                return;
            }

            Unlock();
            T record = (mode == ResetMode.LoadCheckpointOrCreateNew ? m_file.LoadCheckpoint<T>() : null) ?? CreateNew();
            if (mode != ResetMode.Default)
            {
                record.Revision = old.Revision;
                record.Ts = old.Ts;
            }
            WorkingCopy = record;
        }

        public void DebugLoad(T record)
        {
            if (WorkingCopy is not { } old)
            {
                KzLog.Error($"DebugLoad failed [{m_fileName}]");
                return;
            }

            Unlock();
            record.Revision = old.Revision;
            record.Ts = old.Ts;
            WorkingCopy = record;
        }

        public void Detach()
        {
            LocalSave();
            m_isDetached = true;
        }

        /// <summary>A new record is completed like one that was just read.</summary>
        private static T CreateNew()
        {
            var record = new T();
            (record as ICallbacks)?.AfterDeserialize();
            return record;
        }

        private T Load()
        {
            if (LostAccountsFile?.HasSigned() == true && LostAccountsFile.Load<T>() is { } kept)
            {
                // A first revision: whatever the server has of the new account wins over it.
                kept.BeginOnNewServer();
                OutlivedItsServer = true;
                return kept;
            }

            if (m_file.Load<T>() is not { } record)
                return CreateNew();

            // Only with the record itself: a new one must not be taken for what came after those commits.
            m_commitHistory = m_file.LoadHistory();
            return record;
        }

        private static ReadOnlySpan<byte> BytesOf(MemoryStream stream) => stream.GetBuffer().AsSpan(0, (int)stream.Length);

        private void WritePresent()
        {
            m_present.SetLength(0);
            Rududa.SerializeTo(m_present, WorkingCopy);
        }

        private void SavePresent()
        {
            bool hadFailed = HasSaveFailed;
            HasSaveFailed = !m_file.Save(m_present.GetBuffer(), (int)m_present.Length);
            if (HasSaveFailed)
                return;

            // A commit found there lets the device's copy win over the server's, so it may name none that the device could not save.
            if (hadFailed)
                m_file.SaveHistory(m_commitHistory);
            (m_present, m_saved) = (m_saved, m_present);
        }

        /// <summary>Compares the working copy with these bytes, and leaves its own in <see cref="m_present"/>.</summary>
        private bool IsPresent(ReadOnlySpan<byte> content)
        {
            WritePresent();
            return BytesOf(m_present).SequenceEqual(content);
        }

        /// <returns>The time under which the answer is awaited, or null while another exchange is under way.</returns>
        private long? TryLock()
        {
            if (IsLock)
            {
                KzLog.Error($"DataSync [{m_fileName}] already locked");
                return null;
            }

            long time = DateTime.UtcNow.Ticks;
            m_lockTimes.Add(time);
            return time;
        }
    }
}
