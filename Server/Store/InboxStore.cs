namespace Server;

/// <summary>A numbered sequence of inbox records: of one player, of one platform, or of everybody.</summary>
public readonly record struct InboxStream(int Key)
{
    public static InboxStream Common => new(0);

    /// <summary>Whether it belongs to one player, who gets every record sooner or later.</summary>
    public bool IsPrivate => Key > 0;

    public static InboxStream Of(int clientId) => new(clientId);

    public static InboxStream Of(SharedConsts.OS platform) => new(-1 - (int)platform);
}

/// <summary>The streams through which the server reaches its players, and what the players have posted.</summary>
public sealed class InboxStore : Store
{
    /// <summary>An answer brings at most so many records, and of large ones fewer.</summary>
    private const int PAGE = 100, PAGE_BYTES = 1 << 20;

    private const int A_DAY = 24 * 3600;

    // The highest number of a stream is kept apart, because its rows are deleted once they are read.
    public InboxStore(ServerState state) : base(state) => Database.Migrate("inbox", """
        CREATE TABLE inbox (stream INTEGER NOT NULL, inbox_id INTEGER NOT NULL, bytes BLOB NOT NULL, PRIMARY KEY (stream, inbox_id));
        CREATE TABLE inbox_heads (stream INTEGER PRIMARY KEY, inbox_id INTEGER NOT NULL);
        CREATE TABLE posts (client_id INTEGER NOT NULL, id TEXT NOT NULL, kind INTEGER NOT NULL, bytes BLOB, PRIMARY KEY (client_id, id));
        """,
        "ALTER TABLE inbox ADD COLUMN expires INTEGER NOT NULL DEFAULT 0; DELETE FROM inbox WHERE stream <= 0");

    public int HeadOf(InboxStream stream) => Database.Number("SELECT inbox_id FROM inbox_heads WHERE stream = $1", stream.Key);

    /// <summary>
    /// Gives the record the next number of the stream, and stores it there. What isn't for one player alone expires after a day, unless it
    /// says when: a new player would otherwise get all that was ever sent.
    /// </summary>
    public void Append(InboxStream stream, EventDataBase record) => Database.Transaction(() =>
    {
        record.GenerateId();
        record.InboxId = HeadOf(stream) + 1;
        if (record.PostTime == 0)
            record.PostTime = State.Now;
        if (record.SenderId == SharedConsts.INVALID_CLIENT_ID)
            record.SenderId = SharedConsts.SYSTEM_ID;
        if (stream.IsPrivate)
            record.ReceiverId = stream.Key;
        if (!stream.IsPrivate && record.ExpTime == 0)
            record.ExpTime = State.Now + A_DAY;
        Database.Execute("INSERT OR REPLACE INTO inbox_heads VALUES ($1, $2)", stream.Key, record.InboxId);
        return Database.Execute(
            "INSERT INTO inbox VALUES ($1, $2, $3, $4)", stream.Key, record.InboxId, Rududa.Serialize(record), stream.IsPrivate ? 0
                : record.ExpTime);
    });

    /// <summary>
    /// For a notice that only says "look again": one that stands last and hasn't been read gives way to it, so that they don't pile up.
    /// </summary>
    public void AppendAnew<T>(InboxStream stream, T notice) where T : EventDataBase => Database.Transaction(() =>
    {
        const string LAST = "SELECT bytes FROM inbox WHERE stream = $1 ORDER BY inbox_id DESC LIMIT 1";
        if (Read(LAST, stream.Key) is [T last])
            Database.Execute("DELETE FROM inbox WHERE stream = $1 AND inbox_id = $2", stream.Key, last.InboxId);
        Append(stream, notice);
        return 0;
    });

    /// <summary>The next records behind a number, in their order.</summary>
    public List<EventDataBase> After(InboxStream stream, int inboxId) => Read("""
        SELECT bytes FROM (
            SELECT bytes, sum(length(bytes)) OVER (ORDER BY inbox_id) - length(bytes) AS before FROM (
                SELECT inbox_id, bytes FROM inbox
                WHERE stream = $1 AND inbox_id > $2 AND (expires = 0 OR expires > $3) ORDER BY inbox_id LIMIT $4))
        WHERE before < $5
        """, stream.Key, inboxId, State.Now, PAGE, PAGE_BYTES);

    public void DeleteUpTo(InboxStream stream, int inboxId) =>
        Database.Execute("DELETE FROM inbox WHERE stream = $1 AND inbox_id <= $2", stream.Key, inboxId);

    public void DeleteExpired() => Database.Execute("DELETE FROM inbox WHERE expires > 0 AND expires <= $1", State.Now);

    /// <summary>Notes a post of a client; false when it has come before, and beyond what he may post in a day.</summary>
    /// <param name="keep">Files the record too, for whoever applies it.</param>
    public bool Accept(EventDataBase post, bool keep)
    {
        byte[] bytes = Rududa.Serialize(post);
        return State.Get<DailyBudget>().TryTake(post.SenderId, DailyBudget.ROW + bytes.Length) && Database.Execute(
            "INSERT OR IGNORE INTO posts VALUES ($1, $2, $3, $4)",
            post.SenderId, post.Id, Rududa.GetTypeId(post.GetType()), keep ? bytes : null) > 0;
    }

    /// <summary>The filed posts of one kind, oldest first.</summary>
    public IEnumerable<T> Filed<T>() where T : EventDataBase =>
        Read("SELECT bytes FROM posts WHERE kind = $1 AND bytes IS NOT NULL ORDER BY rowid", Rududa.GetTypeId(typeof(T))).OfType<T>();

    public IEnumerable<T> Filed<T>(int clientId) where T : EventDataBase => Read(
        "SELECT bytes FROM posts WHERE kind = $1 AND client_id = $2 AND bytes IS NOT NULL ORDER BY rowid",
        Rududa.GetTypeId(typeof(T)), clientId).OfType<T>();

    private List<EventDataBase> Read(string sql, params object[] values) =>
        [.. Database.Query(sql, row => (byte[])row[0], values).Select(Rududa.Deserialize<EventDataBase>).OfType<EventDataBase>()];
}
