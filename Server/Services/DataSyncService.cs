namespace Server;

/// <summary>The player's record.</summary>
public sealed class DataSyncService : Service
{
    public RawReply GetPlayerData() => State.Records.BytesOf(Caller.ClientId) is { } bytes ? bytes : NO_DATA;

    /// <summary>False when the record was not made from the stored revision.</summary>
    public Reply<bool> CommitPlayerData(byte[]? data)
    {
        if (StoredRecord.Parse(data) is not { } record)
            return ServerResponseCodes.DataCorruption;

        return State.Database.Transaction(() =>
        {
            if (!State.Records.Commit(Caller.ClientId, record))
                return false;

            // Only now is what those events brought safe in the record.
            State.Inbox.DeleteUpTo(InboxStream.Of(Caller.ClientId), record.Summary.InboxCounter);
            return true;
        });
    }
}
