using System.Security.Cryptography;

namespace Server;

/// <summary>Numbers the published records, and remembers across restarts under which number a record has changed.</summary>
public sealed class RevisionStore : Store
{
    public RevisionStore(ServerState state) : base(state) => Database.Migrate("revisions", """
        CREATE TABLE revisions (record TEXT PRIMARY KEY, revision INTEGER NOT NULL, digest TEXT NOT NULL, is_edited INTEGER NOT NULL)
        """);

    /// <summary>
    /// Keeps the number of a season. Any other record is numbered after its contents: a player's copy may be from another server in the
    /// same place, and a count could take it for the live one.
    /// </summary>
    public PublishedRecord Publish<T>(T record) where T : class, IVersioned
    {
        if (record.Revision == 0)
            record.Revision = Math.Max(BitConverter.ToInt32(SHA256.HashData(Rududa.Serialize(record))) & int.MaxValue, 1);

        byte[] bytes = Rududa.Serialize(record);
        string digest = Convert.ToHexString(SHA256.HashData(bytes));
        return new PublishedRecord(bytes, record.Revision, IsEdited(typeof(T).Name, record.Revision, digest));
    }

    private bool IsEdited(string record, int revision, string digest) => Database.Transaction(() =>
    {
        (int Revision, string Digest, bool IsEdited)? last = Database.Query(
            "SELECT revision, digest, is_edited FROM revisions WHERE record = $1",
            row => ((int, string, bool)?)(row.GetInt32(0), row.GetString(1), row.GetBoolean(2)), record).FirstOrDefault();
        bool isEdited = last is { } known && known.Revision == revision && (known.IsEdited || known.Digest != digest);
        Database.Execute("INSERT OR REPLACE INTO revisions VALUES ($1, $2, $3, $4)", record, revision, digest, isEdited);
        return isEdited;
    });
}
