namespace Game.Core;

public sealed partial class DataSync
{
    public enum ResetMode { Default = 0, SaveRevision = 1, LoadCheckpointOrCreateNew = 2 }

    /// <summary>A synchronised record, whatever it holds.</summary>
    public interface IDataSync
    {
        bool HasWorkingCopy { get; }

        /// <summary>An exchange with the server is under way; a second one has to wait for it.</summary>
        bool IsLock { get; }

        /// <summary>Drops all locks, so that answers still on their way are ignored.</summary>
        void Unlock();

        /// <summary>Fetches the server's copy, and decides which copy holds.</summary>
        void Update();

        /// <summary>
        /// Sends the working copy if it has changed. Where that isn't possible now, saves it locally; the next pass sends it.
        /// </summary>
        void Commit();

        void LocalSave();

        /// <summary>Takes the device's copy, when there is no working copy yet.</summary>
        void LocalLoad();

        void Reset(ResetMode mode);
    }

    /// <summary>The channel of one kind of record, as features hold it.</summary>
    public interface IDataSync<T> : IDataSync where T : class
    {
        /// <summary>The record that every feature reads and changes.</summary>
        T? WorkingCopy { get; }

        string FullDataPath { get; }

        /// <summary>The last attempt to save did not reach the disk.</summary>
        bool HasSaveFailed { get; }

        /// <summary>The server answers other calls, and has not taken the record for several commits in a row.</summary>
        bool IsRefused { get; }

        /// <summary>Where a save lies that was damaged while the server had no copy either; null when nothing was lost.</summary>
        string? LostSave { get; }

        /// <summary>Where a save lies that was newer than the server's copy, which has taken its place; null when none was.</summary>
        string? NewerSave { get; }

        /// <summary>The server has said what it holds.</summary>
        bool IsAnswered { get; }

        /// <summary>The server has lost the account, and the device's copy goes on under a new one.</summary>
        bool OutlivedItsServer { get; }

        bool CreateCheckpoint();

        /// <summary>Makes this the working copy, with the revision and time stamp of the one before.</summary>
        void DebugLoad(T record);

        /// <summary>From now on the working copy holds what was made up: it is neither saved nor sent any more.</summary>
        void Detach();
    }

    /// <summary>A commit that the server has not confirmed.</summary>
    public sealed class CommitInfo
    {
        [Member(0)] public int Revision { get; set; }
        [Member(1)] public long TimeStamp { get; set; }
    }
}
