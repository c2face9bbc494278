namespace Server;

/// <summary>What an administrator does to players: he reads, replaces and deletes what the server knows of them.</summary>
public sealed class PlayerFiles(ServerState state) : Store(state)
{
    /// <summary>Under these names the tables of all features say whose a row is.</summary>
    private static readonly string[] s_columns = ["client_id", "client", "friend_id", "other_id", "from_id", "sender", "target"];

    public UserDataRequestResult? Describe(int clientId)
    {
        if (State.Accounts.Find(clientId) is not { } account)
            return null;

        SocialAggregator platform = State.Accounts.PlatformAccountOf(clientId);
        PlayerSummary player = State.Records.Find(clientId)?.Summary ?? new PlayerSummary();
        return new UserDataRequestResult
        {
            GMPerks = account.Perks, BanReason = account.BanReason, BanTime = account.BannedTill, MuteTime = account.MutedTill,
            ClainId = State.Population.ClanOf(clientId)?.ClanId ?? SharedConsts.INVALID_CLAN_ID,
            PlatformId = platform.platformId, PlatformName = platform.platformName,
            LoginTime = State.Accounts.LastSeen(clientId), RegTime = State.Accounts.Created(clientId),
            Level = player.Level, Experience = player.Experience, VIPLevel = player.VIPLevel,
            PlayerPower = player.PlayerFleetPower, TotalPayment = player.TotalPayment,
        };
    }

    /// <summary>Has the player begin anew at his next start.</summary>
    public bool Wipe(int clientId) => Replace(clientId, Rududa.Serialize(new FreshRecord()));

    /// <summary>False for bytes that are no record, and for nobody's.</summary>
    public bool Replace(int clientId, byte[]? bytes)
    {
        if (State.Accounts.Find(clientId) == null || StoredRecord.Parse(bytes) is not { } record)
            return false;

        State.Records.Replace(clientId, record);
        return true;
    }

    /// <summary>His device gets a new account when it next logs in.</summary>
    public bool Delete(int clientId)
    {
        if (State.Accounts.Find(clientId) == null)
            return false;

        Database.Transaction(() =>
        {
            State.Get<Clans>().Forget(clientId);
            const string OWNED = """
                SELECT tables.name, columns.name
                FROM sqlite_master tables, pragma_table_info(tables.name) columns
                WHERE tables.type = 'table'
                """;
            foreach ((string table, string column) in Database.Query(OWNED, row => (row.GetString(0), row.GetString(1))))
            {
                if (s_columns.Contains(column))
                    Database.Execute($"DELETE FROM {table} WHERE {column} = $1", clientId);
            }

            State.Get<PublicPlayers>().Forget(clientId);
            State.Inbox.DeleteUpTo(InboxStream.Of(clientId), int.MaxValue);
            return 0;
        });
        SendAway(clientId);
        return true;
    }

    /// <returns>When it ends, in Unix seconds.</returns>
    public int Impose(EffectType effect, int clientId, int minutes, EffectReason reason)
    {
        int end = minutes > 0 ? (int)Math.Min(State.Now + minutes * 60L, int.MaxValue) : 0;
        if (effect == EffectType.Mute)
        {
            State.Get<Mutes>().Set(clientId, end);
            return end;
        }

        State.Accounts.Ban(clientId, end, reason);
        if (end > 0)
            SendAway(clientId);
        return end;
    }

    private void SendAway(int clientId)
    {
        State.Sessions.Forget(clientId);
        State.Get<ChatRooms>().SendAway(clientId);
    }

    /// <summary>A record that says nothing, and so leaves the game with a new player.</summary>
    private sealed class FreshRecord
    {
        [Member(1000)] public int Revision { get; set; } = 1;
    }
}
