namespace Server;

/// <summary>
/// Finds another leader for a clan whose own stays away: nobody else names officers, and without one nobody admits a friend. Simulated
/// members don't miss him, so whoever is alone with them leads his clan also after a long holiday.
/// </summary>
public sealed class ClanHeirs : Store
{
    private const int A_DAY = 24 * 3600, A_WEEK = 7 * A_DAY, PATIENCE = 2 * A_WEEK;

    // "missed" is for how long others have played without the leader, up to "noted".
    public ClanHeirs(ServerState state) : base(state) => Database.Migrate("clan_heirs", """
        CREATE TABLE clan_absences (clan_id INTEGER PRIMARY KEY, leader INTEGER NOT NULL, noted INTEGER NOT NULL, missed INTEGER NOT NULL);
        """);

    public override void ForgetFuture() => Database.Execute("DELETE FROM clan_absences WHERE noted > $1", State.Now + A_DAY);

    /// <summary>Looks at every clan. Once a day is enough.</summary>
    public void FollowAbsent()
    {
        foreach (Clan clan in State.Get<Clans>().All.Where(clan => !Population.IsSimulated(clan.Leader.ClientId)))
            Database.Transaction(() => FindHeir(clan) is { } heir ? State.Get<Clans>().ChangeLeader(clan.Leader.ClientId, heir) : default);
    }

    /// <summary>Null while the leader plays, or may still come back.</summary>
    private int? FindHeir(Clan clan)
    {
        int leader = clan.Leader.ClientId, left = State.Accounts.LastSeen(leader);

        // The officers first, and of each role those who joined first.
        List<(int ClientId, int Seen)> others = [.. clan.Members.Select(mate => mate.ClientId)
            .Where(id => id != leader && !Population.IsSimulated(id)).Select(id => (id, State.Accounts.LastSeen(id)))];
        int played = others.Select(other => other.Seen).DefaultIfEmpty().Max();
        if (played <= left)
            return null;

        (int noted, int missed) = Database.Query(
            "SELECT noted, missed FROM clan_absences WHERE clan_id = $1 AND leader = $2 AND noted > $3",
            row => (row.GetInt32(0), row.GetInt32(1)), clan.Id, leader, left).Append((played, 0)).First();

        // Of a time in which the server was off, or nobody came, no more than a week counts.
        missed += Math.Min(played - noted, A_WEEK);
        Database.Execute("INSERT OR REPLACE INTO clan_absences VALUES ($1, $2, $3, $4)", clan.Id, leader, played, missed);
        return missed < PATIENCE ? null : others.Find(other => other.Seen > played - A_WEEK).ClientId;
    }
}
