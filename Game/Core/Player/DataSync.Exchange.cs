namespace Game.Core;

public sealed partial class DataSync
{
    // The exchange with the server. An answer counts only while the lock of its request is held.
    public sealed partial class Base<T>
    {
        public void Update()
        {
            if (!Enabled)
            {
                // The copy at hand stays in use, and may be new.
                if (HasWorkingCopy)
                    AfterUpdate?.Invoke();
                return;
            }

            if (TryLock() is not { } time)
                return;

            NewerSave = null;
            BeforeUpdate?.Invoke();
            T? fromFile = WorkingCopy == null ? Load() : null;
            if (RemoteGetData is { } fetch)
            {
                fetch((content, code) => OnFetched(time, fromFile, content, code));
                return;
            }

            KzLog.Error($"RemoteGetData [{m_fileName}] is null");
            m_lockTimes.Remove(time);
        }

        public void Commit()
        {
            if (m_isDetached)
                return;

            // A battle relies on its start being saved, also while an answer is awaited or the session is being restored.
            if (!Enabled || IsLock)
            {
                LocalSave();
                return;
            }

            if (WorkingCopy is not { } record)
            {
                Update();
                return;
            }

            BeforeCommit?.Invoke();
            if (IsConfirmed(record))
                return;

            if (RemoteSendData is not { } send)
            {
                KzLog.Error($"RemoteSendData is null [{m_fileName}]");
                LocalSave();
                return;
            }

            Send(record, send);
        }

        private static T? Read(byte[] content, string fileName)
        {
            try
            {
                if (Rududa.Deserialize<T>(content) is { } record)
                    return record;
                KzLog.Error($"Received null reference [{fileName}]");
            }
            catch (Exception fault)
            {
                KzLog.Error($"The server's copy of [{fileName}] cannot be read: {fault}");
            }

            return null;
        }

        // Apart from Commit, which usually finds nothing to send and must then leave no garbage.
        private void Send(T record, Action<byte[], Action<bool, ServerResponseCodes>> send)
        {
            long time = TryLock()!.Value;
            try
            {
                byte[] content = WriteCommit(record, time);
                var info = new CommitInfo { Revision = record.Revision, TimeStamp = time };
                m_commitHistory.Add(info);
                WritePresent();
                SavePresent();
                if (!HasSaveFailed)
                    m_file.SaveHistory(m_commitHistory);
                send(content, (accepted, code) => OnCommitted(time, info, content, accepted, code));
            }
            catch
            {
                // No answer will come, and nothing would be sent any more.
                m_lockTimes.Remove(time);
                throw;
            }
        }

        /// <summary>
        /// Only what is sent has the new time stamp. The working copy keeps that of the server's copy on which it builds, since the server
        /// may never take the commit.
        /// </summary>
        private byte[] WriteCommit(T record, long time)
        {
            long present = record.Ts;
            record.Ts = time;
            WritePresent();
            record.Ts = present;
            return m_present.ToArray();
        }

        private void OnFetched(long time, T? fromFile, byte[]? content, ServerResponseCodes code)
        {
            if (!m_lockTimes.Remove(time))
                return;

            WorkingCopy ??= fromFile;
            if (code == ServerResponseCodes.OK && Read(content ?? [], m_fileName) is { } server)
            {
                IsAnswered = true;
                Settle(server);
                m_commitHistory.Clear();
            }
            else if (code == ServerResponseCodes.NoData)
            {
                // A server that has lost the record, or never had one, takes only a first revision.
                IsAnswered = true;
                LostSave = m_file.Damaged;
                WorkingCopy!.BeginOnNewServer();
            }

            AfterUpdate?.Invoke();
        }

        /// <summary>Decides between the working copy and the server's.</summary>
        private void Settle(T server)
        {
            int local = WorkingCopy!.Revision;
            string relation = server.Revision == local ? "=" : local > server.Revision ? ">" : "<";
            string revisions = $"[{m_fileName}]: local revision ({local}) {relation} server revison ({server.Revision})";
            if (server.Revision == local && IsBuiltOn(server))
            {
                KzLog.Info($"Update {revisions}");
                Confirm(server);
                WorkingCopy.Ts = server.Ts;

                // What was done last before the game ended may be only here, and others ask the server for it.
                s_instance?.m_nextCommit = 0;
                return;
            }

            if (!Resyncing)
                KzLog.Error($"Update {revisions}");
            bool isOwnCommit = server.Revision == local + 1 && m_commitHistory.Exists(sent => sent.TimeStamp == server.Ts);
            if (isOwnCommit)
            {
                // The server has taken a commit whose answer was lost; what was done since then is only here.
                KzLog.Error($"LostAndFound Commit [{m_fileName}]: local revision {local}, server revision {server.Revision}");
                Confirm(server);
                WorkingCopy.Revision = server.Revision;
                WorkingCopy.Ts = server.Ts;
                LocalSave();
            }
            else if (Resyncing || local == 0)
            {
                if (local >= server.Revision && !m_isDetached)
                {
                    // Only another copy of the server's own files brings that about, and all since then is only here.
                    LocalSave();
                    NewerSave = m_file.KeepNewer();
                }

                Confirm(server);
                WorkingCopy = server;
                OutlivedItsServer = false;
                LocalSave();

                // Another server may have sent this copy, and must not pass it off as what came after a commit to the first.
                if (!m_isDetached)
                    m_file.SaveHistory([]);
            }
            else
            {
                KzLog.Error($"Resync {revisions}");
                s_instance?.StartRoutine(Resync());
            }
        }

        /// <summary>
        /// Whether the working copy goes on from this one of the same revision, and not from another server's. Older games gave it the time
        /// stamp of each commit that they sent, also of those that the server didn't take.
        /// </summary>
        private bool IsBuiltOn(T server) => WorkingCopy!.Ts == server.Ts || m_commitHistory.Exists(sent =>
            sent.TimeStamp == server.Ts || (sent.Revision, sent.TimeStamp) == (WorkingCopy.Revision, WorkingCopy.Ts));

        private void OnCommitted(long time, CommitInfo info, byte[] content, bool accepted, ServerResponseCodes code)
        {
            if (!m_lockTimes.Remove(time))
            {
                m_commitHistory.Remove(info);
                return;
            }

            // Without an answer the entry stays, for a later fetch to find.
            m_refusals = code != ServerResponseCodes.OK && GameCore.IsOnline ? m_refusals + 1 : 0;
            if (code != ServerResponseCodes.OK)
                return;

            if (!accepted)
            {
                KzLog.Info($"Calling update becouse revision mismatch. Client rev: {WorkingCopy!.Revision}");
                Update();
                return;
            }

            m_commitHistory.Remove(info);
            m_repository = (content, info.Revision, info.TimeStamp);
            WorkingCopy!.Revision++;
            WorkingCopy.Ts = info.TimeStamp;

            // What has changed since the commit is saved too, with the revision that it now builds on.
            LocalSave();
        }

        private void Confirm(T server) => m_repository = (Rududa.Serialize(server), server.Revision, server.Ts);

        /// <summary>Whether the server has all of this. A change of revision and time stamp alone is none.</summary>
        private bool IsConfirmed(T record)
        {
            if (m_repository is not var (content, revision, ts))
                return false;

            (int Revision, long Ts) present = (record.Revision, record.Ts);
            record.Revision = revision;
            record.Ts = ts;
            bool isConfirmed = IsPresent(content);
            (record.Revision, record.Ts) = present;
            return isConfirmed;
        }
    }
}
