namespace Server;

/// <summary>The player's record.</summary>
[Early]
[WithoutRecord]
public sealed class DataSyncService : Service
{
    public RawReply GetPlayerData() => State.Records.BytesOf(Caller.ClientId) is { } bytes ? bytes : NO_DATA;

    /// <summary>
    /// False when the record was not made from the stored revision. One that has grown by more than a game can in a day is refused: its
    /// player keeps it, and tries again.
    /// </summary>
    public Reply<bool> CommitPlayerData(byte[]? data)
    {
        if (StoredRecord.Parse(data) is not { } record)
            return ServerResponseCodes.DataCorruption;

        if (record.Summary.Revision == State.Records.RevisionOf(Caller.ClientId) && !HasRoom(record))
            return REFUSED;

        bool isStored = State.Records.Commit(Caller.ClientId, record, alongside: () =>
        {
            // Only now is what those events brought safe in the record.
            State.Inbox.DeleteUpTo(InboxStream.Of(Caller.ClientId), record.Summary.InboxCounter);
            if (record.Summary.Revision == 0)
                State.Get<Welcome>().Greet(Caller.ClientId);
        });
        if (isStored)
            UpdateRecommendations(record);
        return isStored;
    }

    private bool HasRoom(StoredRecord record)
    {
        int growth = record.Bytes.Length - State.Records.SizeOf(Caller.ClientId);
        return growth <= 0
            || State.Get<DailyBudget>().TryTake(Caller.ClientId, growth, record.Summary.Revision == 0 ? Caller.From : null);
    }

    /// <summary>The record is stored already, and the answer must say so whatever becomes of this.</summary>
    private void UpdateRecommendations(StoredRecord record)
    {
        try
        {
            State.Recommendations.Follow(Caller.ClientId, record);
        }
        catch (Exception error)
        {
            State.Log.Write($"Nothing can be recommended to client {Caller.ClientId}: {error}");
        }
    }
}
