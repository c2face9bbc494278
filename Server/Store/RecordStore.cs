namespace Server;

/// <summary>The record of each player, kept as the bytes that the client sent.</summary>
public sealed class RecordStore : Store
{
    public RecordStore(ServerState state) : base(state) => Database.Migrate("records", """
        CREATE TABLE records (client_id INTEGER PRIMARY KEY, revision INTEGER NOT NULL, name TEXT, bytes BLOB NOT NULL);
        CREATE INDEX records_by_name ON records (name COLLATE NOCASE);
        """);

    public byte[]? BytesOf(int clientId) =>
        Database.Query("SELECT bytes FROM records WHERE client_id = $1", row => (byte[])row[0], clientId).SingleOrDefault();

    /// <summary>In bytes.</summary>
    public int SizeOf(int clientId) => Database.Number("SELECT length(bytes) FROM records WHERE client_id = $1", clientId);

    public StoredRecord? Find(int clientId) => StoredRecord.Parse(BytesOf(clientId));

    /// <summary>As others may read it.</summary>
    public string? NameOf(int clientId) =>
        Database.Query("SELECT name FROM records WHERE client_id = $1", row => Clean(row[0] as string), clientId).SingleOrDefault();

    public bool HasBlocked(int clientId, int other) => Find(clientId)?.Summary.Blacklist?.Contains(other) == true;

    /// <summary>0 before the first commit.</summary>
    public int RevisionOf(int clientId) => Database.Number("SELECT revision FROM records WHERE client_id = $1", clientId);

    public bool HasName(string name) => Database.Number("SELECT 1 FROM records WHERE name = $1 COLLATE NOCASE LIMIT 1", name) > 0;

    /// <summary>Stores the record under the next revision, if it was made from the stored one.</summary>
    public bool Commit(int clientId, StoredRecord record) => Database.Transaction(() =>
    {
        int revision = Database.Number("SELECT revision FROM records WHERE client_id = $1", clientId);
        return record.Summary.Revision == revision && Database.Execute(
            "INSERT INTO records VALUES ($1, $2, $3, $4) ON CONFLICT (client_id) DO UPDATE SET revision = $2, name = $3, bytes = $4",
            clientId, revision + 1, Clean(record.Summary.Name), record.Revise(revision + 1)) > 0;
    });

    /// <summary>
    /// Puts a record in place of whatever the player has. It goes two revisions ahead: one could be a commit of his own whose answer was
    /// lost, and his game would keep its copy.
    /// </summary>
    public bool Replace(int clientId, StoredRecord record) => Database.Transaction(() =>
    {
        int revision = RevisionOf(clientId) + 2;
        return Database.Execute(
            "INSERT OR REPLACE INTO records VALUES ($1, $2, $3, $4)",
            clientId, revision, Clean(record.Summary.Name), record.Revise(revision)) > 0;
    });

    /// <summary>A name as it is shown to others. In the player's own record it stays as he has sent it.</summary>
    public string? Clean(string? name) => name == null ? null : PublicText.Clean(name, State.Publisher.LongestName);
}
