namespace Server;

/// <summary>
/// Finds another leader for a clan whose own stays away: nobody else names officers, and without one nobody admits a friend. Simulated
/// members don't miss him, so whoever is alone with them leads his clan also after a long holiday. A simulated leader counts as away where
/// a real player has founded the clan: somebody has handed it to him, and his friends could never lead it again.
/// </summary>
public sealed class ClanHeirs : Store
{
    private const int A_DAY = 24 * 3600, DAYS_OF_PATIENCE = 14;

    // A row is a day on which a member has played, and the leader neither then nor since.
    public ClanHeirs(ServerState state) : base(state) => Database.Migrate("clan_heirs", """
        CREATE TABLE clan_absences (clan_id INTEGER PRIMARY KEY, leader INTEGER NOT NULL, noted INTEGER NOT NULL, missed INTEGER NOT NULL);
        """,
        """
        DROP TABLE clan_absences;
        CREATE TABLE clan_absences (clan_id INTEGER NOT NULL, leader INTEGER NOT NULL, day INTEGER NOT NULL, PRIMARY KEY (clan_id, day));
        """,
        """
        DROP TABLE clan_absences;
        CREATE TABLE clan_absences (
            clan_id INTEGER NOT NULL, leader INTEGER NOT NULL, client_id INTEGER NOT NULL, day INTEGER NOT NULL,
            PRIMARY KEY (clan_id, client_id, day));
        """);

    public override void ForgetFuture() => Database.Execute("DELETE FROM clan_absences WHERE day > $1", State.Now / A_DAY + 1);

    /// <summary>Looks at every clan that a real player has founded. Once a day is enough.</summary>
    public void FollowAbsent()
    {
        foreach (Clan clan in State.Get<Clans>().All.Where(clan => !Population.IsSimulated(clan.CreatorId)))
            Database.Transaction(() => FindHeir(clan) is { } heir ? State.Get<Clans>().ChangeLeader(clan.Leader.ClientId, heir) : default);
    }

    /// <summary>Null while the leader plays, or may still come back.</summary>
    private int? FindHeir(Clan clan)
    {
        int leader = clan.Leader.ClientId, left = State.Accounts.LastSeen(leader);

        // The officers first, and of each role those who joined first.
        List<ClanMate> others = [.. clan.Members.Where(mate => mate.ClientId != leader && !Population.IsSimulated(mate.ClientId))];
        foreach (int other in others.Select(mate => mate.ClientId))
        {
            Database.Execute("INSERT OR REPLACE INTO clan_absences VALUES ($1, $2, $3, $4)",
                clan.Id, leader, other, State.Accounts.LastSeen(other) / A_DAY);
        }

        Database.Execute("DELETE FROM clan_absences WHERE clan_id = $1 AND (leader <> $2 OR day <= $3)", clan.Id, leader, left / A_DAY);

        // Whoever has joined meanwhile misses him only since then.
        const string PLAYED = "SELECT day FROM clan_absences WHERE clan_id = $1 AND client_id = $2 AND day > $3 ORDER BY day DESC";
        List<(int Id, List<int> Days)> played = others.ConvertAll(mate =>
            (mate.ClientId, Database.Query(PLAYED, row => row.GetInt32(0), clan.Id, mate.ClientId, mate.Joined / A_DAY)));
        if (played.Find(other => other.Days.Count >= DAYS_OF_PATIENCE).Days is not { } days)
            return null;

        // An officer needn't come every day to go before a member who does.
        int first = days[DAYS_OF_PATIENCE - 1];
        return played.Find(other => other.Days.Count(day => day >= first) > DAYS_OF_PATIENCE / 2).Id;
    }
}
