using System.Collections.Concurrent;

namespace Server;

/// <summary>What others may know of each player who has committed a record. Nobody reads the record itself for it.</summary>
public sealed class PublicPlayers : Store
{
    /// <summary>Rises when copies are to be made in another way, so that all are made anew.</summary>
    private const int WAY = 3;

    /// <summary>Stands for the limits of a row that only holds the player's name, since his copy can't be made yet.</summary>
    private const int NOT_MADE = -1;

    /// <summary>In letters. It must fit behind a name, since games cut what is longer than the longest.</summary>
    private const int ROOM_FOR_NUMBER = 5;

    /// <summary>In memory, at once.</summary>
    private const int MOST_KNOWN = 500;

    /// <summary>Whoever bore one would speak for the server.</summary>
    private static readonly string[] s_official = ["Admin", "Server", "Emberwake"];

    private readonly ConcurrentDictionary<int, RealPlayer> m_known = new();
    private readonly Lazy<int> m_limits;
    private int m_renewedUpTo;

    public PublicPlayers(ServerState state) : base(state)
    {
        Database.Migrate("public_players", """
            CREATE TABLE public_players (
                client_id INTEGER PRIMARY KEY, revision INTEGER NOT NULL, limits INTEGER NOT NULL, name_sign TEXT NOT NULL,
                player BLOB NOT NULL, fleet BLOB);
            CREATE INDEX public_players_by_name ON public_players (name_sign);
            """);
        m_limits = new Lazy<int>(ReadLimits);
    }

    /// <summary>Those of the simulated players, of whoever signs the server's own mail, and of the server itself.</summary>
    private HashSet<string> ReservedSigns => field ??=
    [
        .. State.Population.Names.Concat(State.Options.Content.Result.ServerMail.GetSenders()).Concat(s_official).Select(PublicText.SignOf),
    ];

    /// <summary>Null before the player's first commit.</summary>
    public RealPlayer? Find(int clientId)
    {
        if (m_known.TryGetValue(clientId, out RealPlayer? known))
            return known;

        // In a transaction, so that nobody writes another one meanwhile.
        return Database.Transaction(() =>
        {
            if ((Read(clientId) ?? Restore(clientId)) is not { } player)
                return null;

            if (m_known.Count >= MOST_KNOWN)
                m_known.Clear();
            return m_known[clientId] = player;
        });
    }

    /// <summary>Null as long as the design tables are missing. Whoever asks for the player then has it made.</summary>
    public PublicCopy? Copy(StoredRecord record) => State.Options.Tables.IsCompletedSuccessfully ? new PublicCopy(record) : null;

    /// <summary>To be called in the transaction that stores the record. From then on nobody else gets the player's name.</summary>
    public void Write(int clientId, int revision, StoredRecord record, PublicCopy? copy)
    {
        Forget(clientId);
        Database.Execute("DELETE FROM public_players WHERE client_id = $1", clientId);
        string name = FindFreeName(PublicText.Clean(record.Summary.Name ?? "", State.Publisher.LongestName));
        if (copy != null)
            copy.Player.Name = name;
        Database.Execute("INSERT INTO public_players VALUES ($1, $2, $3, $4, $5, $6)",
            clientId, revision, copy == null ? NOT_MADE : m_limits.Value, PublicText.SignOf(name),
            copy == null ? Array.Empty<byte>() : Rududa.Serialize(copy.Player),
            copy?.Fleet == null ? null : Rududa.Serialize(copy.Fleet));
    }

    /// <summary>Whoever changes the table behind this store's back says so.</summary>
    public void Forget(int clientId)
    {
        m_known.TryRemove(clientId, out _);

        // Within the transaction somebody may ask again, and it may still be taken back.
        Database.OnceOver(() => m_known.TryRemove(clientId, out _));
    }

    /// <summary>Whether a player bears the name, or one that looks the same.</summary>
    public bool HasName(string name, int except = SharedConsts.INVALID_CLIENT_ID)
    {
        string sign = PublicText.SignOf(name);
        return ReservedSigns.Contains(sign)
            || Database.Number("SELECT 1 FROM public_players WHERE name_sign = $1 AND client_id <> $2 LIMIT 1", sign, except) > 0;
    }

    /// <summary>Makes the next copies anew that were made under other limits. A record that can't be read is passed over.</summary>
    /// <returns>False when there are no more.</returns>
    public bool Renew(int count)
    {
        List<int> outdated = Database.Query("""
            SELECT records.client_id FROM records LEFT JOIN public_players USING (client_id)
            WHERE records.client_id > $1 AND limits IS NOT $2 ORDER BY records.client_id LIMIT $3
            """, row => row.GetInt32(0), m_renewedUpTo, m_limits.Value, count);
        outdated.ForEach(clientId => Restore(clientId));
        m_renewedUpTo = outdated.LastOrDefault(m_renewedUpTo);
        return outdated.Count == count;
    }

    private RealPlayer? Read(int clientId) => Database.Query(
        "SELECT player, fleet FROM public_players WHERE client_id = $1 AND limits <> $2",
        row => new RealPlayer(State, clientId, Rududa.Deserialize<PublicPlayer>((byte[])row[0])!, row[1] as byte[]), clientId, NOT_MADE)
        .SingleOrDefault();

    /// <summary>Makes the copy of a record that has none, or none that holds.</summary>
    private RealPlayer? Restore(int clientId)
    {
        if (State.Records.Find(clientId) is not { } record)
            return null;

        // Whoever kept the database until they are loaded would hold up everybody.
        if (!State.Options.Tables.IsCompleted && Database.IsInTransaction)
            throw new NotReadyException(State.Options.Tables);

        State.Options.Tables.Wait();
        var copy = new PublicCopy(record);
        return Database.Transaction(() =>
        {
            // He may have committed another one meanwhile, which has its own.
            if (State.Records.RevisionOf(clientId) == record.Summary.Revision)
                Write(clientId, record.Summary.Revision, record, copy);
            return Read(clientId);
        });
    }

    /// <summary>The name itself, or with the first number behind it that nobody has.</summary>
    private string FindFreeName(string name)
    {
        if (name.Length == 0 || !HasName(name))
            return name;

        name = PublicText.Clean(name, State.Publisher.LongestName - ROOM_FOR_NUMBER);

        // One question for all of them, since a thousand players may want the same.
        string sign = PublicText.SignOf(name) + ' ';
        HashSet<string> taken = [.. ReservedSigns, .. Database.Query(
            "SELECT name_sign FROM public_players WHERE name_sign > $1 AND name_sign < $2", row => row.GetString(0), sign, sign + ':')];
        int number = 2;
        while (taken.Contains($"{sign}{number}"))
            number++;
        return $"{name} {number}";
    }

    /// <summary>A number that changes with the best that the tables allow.</summary>
    private int ReadLimits()
    {
        State.Options.Tables.Wait();
        IEnumerable<int> best = HeroStorage.Instance.Items.Select(ship => HeroInstance.Create(
                ship.Id, int.MaxValue, int.MaxValue, int.MaxValue, int.MaxValue, int.MaxValue, int.MaxValue)!)
            .SelectMany(ship => (int[])[ship.Id, BitConverter.SingleToInt32Bits(ship.Power)]);
        return new Dice([WAY, GameParamsStorage.Player.MaxLevel, CrewStorage.Const.MaxLevel, .. best]).Next(int.MaxValue);
    }
}
