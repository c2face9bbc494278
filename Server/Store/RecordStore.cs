using System.Collections.Concurrent;

namespace Server;

/// <summary>
/// The record of each player, kept as the bytes that his game has sent. Only he himself and the administrator ever read it: others get what
/// <see cref="PublicPlayers"/> has made of it.
/// </summary>
public sealed class RecordStore : Store
{
    /// <summary>Those who have been found to have one, which they never lose.</summary>
    private readonly ConcurrentDictionary<int, bool> m_known = new();

    public RecordStore(ServerState state) : base(state) => Database.Migrate("records", """
        CREATE TABLE records (client_id INTEGER PRIMARY KEY, revision INTEGER NOT NULL, name TEXT, bytes BLOB NOT NULL);
        CREATE INDEX records_by_name ON records (name COLLATE NOCASE);
        """,
        "DROP INDEX records_by_name; ALTER TABLE records DROP COLUMN name");

    public byte[]? BytesOf(int clientId) =>
        Database.Query("SELECT bytes FROM records WHERE client_id = $1", row => (byte[])row[0], clientId).SingleOrDefault();

    /// <summary>In bytes.</summary>
    public int SizeOf(int clientId) => Database.Number("SELECT length(bytes) FROM records WHERE client_id = $1", clientId);

    public StoredRecord? Find(int clientId) => StoredRecord.Parse(BytesOf(clientId));

    /// <summary>Whether the player has committed one.</summary>
    public bool Has(int clientId) => m_known.ContainsKey(clientId) || (RevisionOf(clientId) > 0 && (m_known[clientId] = true));

    /// <summary>0 before the first commit.</summary>
    public int RevisionOf(int clientId) => Database.Number("SELECT revision FROM records WHERE client_id = $1", clientId);

    /// <summary>Stores the record under the next revision, if it was made from the stored one, and what others may know of it.</summary>
    /// <param name="alongside">What is stored with it, or not at all.</param>
    public bool Commit(int clientId, StoredRecord record, Action? alongside = null)
    {
        if (record.Summary.Revision != RevisionOf(clientId))
            return false;

        // Before the transaction, which keeps everybody else from the database.
        PublicCopy? copy = State.Get<PublicPlayers>().Copy(record);
        return Database.Transaction(() =>
        {
            int revision = RevisionOf(clientId);
            if (record.Summary.Revision != revision)
                return false;

            Write(clientId, record, revision + 1, copy);
            alongside?.Invoke();
            return true;
        });
    }

    /// <summary>
    /// Puts a record in place of whatever the player has. It goes two revisions ahead: one could be a commit of his own whose answer was
    /// lost, and his game would keep its copy.
    /// </summary>
    public void Replace(int clientId, StoredRecord record)
    {
        PublicCopy? copy = State.Get<PublicPlayers>().Copy(record);
        Database.Transaction(() => Write(clientId, record, RevisionOf(clientId) + 2, copy));
    }

    private int Write(int clientId, StoredRecord record, int revision, PublicCopy? copy)
    {
        State.Get<PublicPlayers>().Write(clientId, revision, record, copy);
        return Database.Execute("INSERT OR REPLACE INTO records VALUES ($1, $2, $3)", clientId, revision, record.Revise(revision));
    }
}
