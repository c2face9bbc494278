using System.Collections.Concurrent;
using System.Net;

namespace Server;

/// <summary>A player as the server knows one. The two times are Unix seconds.</summary>
public sealed record Account(int ClientId, byte[] Key, GameMasterPerks Perks, int MutedTill, int BannedTill, EffectReason BanReason);

/// <summary>The accounts: one for each platform id, with a key that never changes.</summary>
public sealed class AccountStore : Store
{
    /// <summary>Others see a player online for three minutes after his last call, so a minute is close enough.</summary>
    private const int SECONDS_BETWEEN_NOTES = 60;

    private const int SECONDS_UNTIL_FORGOTTEN = 7 * 24 * 3600;

    private readonly ConcurrentDictionary<int, int> m_lastNotes = new();
    private readonly ConcurrentDictionary<int, IPAddress> m_addresses = new();

    // Client ids begin at 1001 and are never given out twice.
    public AccountStore(ServerState state) : base(state) => Database.Migrate("accounts", """
        CREATE TABLE accounts (
            client_id INTEGER PRIMARY KEY AUTOINCREMENT, platform_id TEXT NOT NULL UNIQUE, key BLOB NOT NULL, created INTEGER NOT NULL,
            network_id TEXT UNIQUE, network_name TEXT, perks INTEGER NOT NULL DEFAULT 0, muted_till INTEGER NOT NULL DEFAULT 0,
            banned_till INTEGER NOT NULL DEFAULT 0, ban_reason INTEGER NOT NULL DEFAULT 0);
        INSERT INTO sqlite_sequence (name, seq) VALUES ('accounts', 1000);
        """,
        "ALTER TABLE accounts ADD COLUMN last_seen INTEGER NOT NULL DEFAULT 0",
        """
        ALTER TABLE accounts ADD COLUMN installation TEXT;
        CREATE TABLE moved_installations (platform_id TEXT PRIMARY KEY, client_id INTEGER NOT NULL);
        """,
        """
        ALTER TABLE accounts ADD COLUMN key_for TEXT;
        ALTER TABLE accounts ADD COLUMN is_network_secret INTEGER NOT NULL DEFAULT 0;
        """);

    public override void ForgetFuture() =>
        Database.Execute("UPDATE accounts SET last_seen = $1 WHERE last_seen > $2", State.Now, State.Now + SECONDS_UNTIL_FORGOTTEN);

    public Account? Find(int clientId) => Find("client_id", clientId);

    /// <summary>Whether the platform id has an account.</summary>
    public bool IsKnown(string platformId) => FindRegistered(platformId) != null;

    /// <summary>
    /// Whether a shared server still tells the key to whoever names this id: until the first login with it. Other servers may know the id,
    /// since older games showed all the same.
    /// </summary>
    public bool TellsKey(string platformId) => Database.Number(
        "SELECT count(*) FROM accounts WHERE client_id = $1 AND key_for = $2", FindRegistered(platformId)?.ClientId, platformId) > 0;

    /// <summary>Whoever plays the account has its key now.</summary>
    public void KeepKey(int clientId) =>
        Database.Execute("UPDATE accounts SET key_for = NULL WHERE client_id = $1 AND key_for IS NOT NULL", clientId);

    /// <summary>The account of a platform id, which is made at the first asking.</summary>
    public (Account Account, bool IsNew) Register(string platformId, int now) => Database.Transaction(() =>
    {
        if (FindRegistered(platformId) is { } known)
        {
            Database.Execute("UPDATE accounts SET installation = $2 WHERE client_id = $1", known.ClientId, platformId);
            return (known, false);
        }

        byte[] key = SecurityUtils.GenerateBytes(SecurityUtils.KEY_SIZE);
        Database.Execute("INSERT INTO accounts (platform_id, key, created, key_for) VALUES ($1, $2, $3, $1)", platformId, key, now);
        return (Find("platform_id", platformId)!, true);
    });

    /// <summary>From now on the device that this player has used last belongs to another, whose key it is told once more.</summary>
    public void MoveInstallation(int from, int to) => Database.Transaction(() =>
    {
        string device = Database.Query(
            "SELECT ifnull(installation, platform_id) FROM accounts WHERE client_id = $1", row => row.GetString(0), from).Single();
        Database.Execute("INSERT OR REPLACE INTO moved_installations VALUES ($1, $2)", device, to);
        return Database.Execute("UPDATE accounts SET key_for = $2 WHERE client_id = $1", to, device);
    });

    /// <summary>Who has a platform account attached; null for nobody.</summary>
    public int? OwnerOf(string? networkId) => Database.Query(
        "SELECT client_id FROM accounts WHERE network_id = $1", row => (int?)row.GetInt32(0), networkId).SingleOrDefault();

    /// <summary>Takes the platform account from whoever has it.</summary>
    public void Attach(int clientId, string networkId, string? networkName) => Database.Transaction(() =>
    {
        Database.Execute("UPDATE accounts SET network_id = NULL, network_name = NULL WHERE network_id = $1", networkId);
        return Database.Execute(
            "UPDATE accounts SET network_id = $2, network_name = $3, is_network_secret = 1 WHERE client_id = $1", clientId, networkId,
            networkName);
    });

    /// <summary>
    /// Whether only this player knows the id of his platform account. That which an older game has attached was shown to all servers.
    /// </summary>
    public bool IsNetworkSecret(int clientId) =>
        Database.Number("SELECT is_network_secret FROM accounts WHERE client_id = $1", clientId) > 0;

    public SocialAggregator PlatformAccountOf(int clientId) => Database.Query(
        "SELECT network_id, network_name FROM accounts WHERE client_id = $1",
        row => new SocialAggregator { platformId = row[0] as string, platformName = row[1] as string }, clientId).Single();

    public int Mute(int clientId, int till) => Database.Execute("UPDATE accounts SET muted_till = $2 WHERE client_id = $1", clientId, till);

    /// <param name="till">In Unix seconds; 0 lifts a ban.</param>
    public void Ban(int clientId, int till, EffectReason reason) =>
        Database.Execute("UPDATE accounts SET banned_till = $2, ban_reason = $3 WHERE client_id = $1", clientId, till, (int)reason);

    /// <summary>They count from the player's next login.</summary>
    public bool SetPerks(int clientId, Func<GameMasterPerks, GameMasterPerks> change) => Database.Transaction(() =>
        Find(clientId) is { } account &&
        Database.Execute("UPDATE accounts SET perks = $2 WHERE client_id = $1", clientId, (int)change(account.Perks)) > 0);

    /// <summary>When the account was made, in Unix seconds.</summary>
    public int Created(int clientId) => Database.Number("SELECT created FROM accounts WHERE client_id = $1", clientId);

    /// <summary>Those whose mute is over and has not been lifted yet.</summary>
    public List<int> MutedUntil(int now) =>
        Database.Query("SELECT client_id FROM accounts WHERE muted_till > 0 AND muted_till <= $1", row => row.GetInt32(0), now);

    public List<int> All() => Database.Query("SELECT client_id FROM accounts ORDER BY client_id", row => row.GetInt32(0));

    /// <summary>Those who have called last, the latest first.</summary>
    public List<int> LatestActive(int count) =>
        Database.Query("SELECT client_id FROM accounts ORDER BY last_seen DESC LIMIT $1", row => row.GetInt32(0), count);

    /// <summary>Whether a player has stayed away so long that simulated ones no longer turn to him.</summary>
    public bool IsForgotten(int clientId) => State.Now - LastSeen(clientId) > SECONDS_UNTIL_FORGOTTEN;

    public int LastSeen(int clientId) => Database.Number("SELECT last_seen FROM accounts WHERE client_id = $1", clientId);

    /// <summary>Where the player has called from last; null before his first call since the server's start.</summary>
    public IPAddress? AddressOf(int clientId) => m_addresses.GetValueOrDefault(clientId);

    /// <summary>Notes that the player is calling.</summary>
    public void See(int clientId, IPAddress from)
    {
        m_addresses[clientId] = from;
        if (m_lastNotes.TryGetValue(clientId, out int last) && Math.Abs(State.Now - last) < SECONDS_BETWEEN_NOTES)
            return;

        m_lastNotes[clientId] = State.Now;
        Database.Execute("UPDATE accounts SET last_seen = $2 WHERE client_id = $1", clientId, State.Now);
    }

    private Account? FindRegistered(string platformId) =>
        Find(Database.Number("SELECT client_id FROM moved_installations WHERE platform_id = $1", platformId))
            ?? Find("platform_id", platformId);

    private Account? Find(string column, object value) => Database.Query(
        $"SELECT client_id, key, perks, muted_till, banned_till, ban_reason FROM accounts WHERE {column} = $1",
        row => new Account(row.GetInt32(0), (byte[])row[1], (GameMasterPerks)row.GetInt32(2), row.GetInt32(3), row.GetInt32(4),
            (EffectReason)row.GetInt32(5)),
        value).SingleOrDefault();
}
