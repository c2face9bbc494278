namespace Server;

/// <summary>
/// When a player's own day ends, by which daily gifts are counted. His record says where he lives, and may say something else each minute:
/// so the days on which he gives are at least twenty hours long.
/// </summary>
public sealed class PlayerDays : Store
{
    private const int A_DAY = 24 * 3600, SHORTEST_DAY = 20 * 3600;

    public PlayerDays(ServerState state) : base(state) => Database.Migrate("player_days", """
        CREATE TABLE player_days (client_id INTEGER PRIMARY KEY, midnight INTEGER NOT NULL);
        """);

    public override void ForgetFuture() => Database.Execute("DELETE FROM player_days WHERE midnight > $1", State.Now + A_DAY);

    /// <summary>On the server's clock.</summary>
    public int NextMidnight(int clientId)
    {
        int now = State.Now, next = now + A_DAY - (now + TimeZoneOf(clientId)) % A_DAY;
        int last = Database.Number("SELECT midnight FROM player_days WHERE client_id = $1", clientId);
        return last > now ? last : Math.Max(next, last + SHORTEST_DAY);
    }

    /// <summary>
    /// When a gift that is given now may be followed by the next; so long the giver's day lasts then, whatever his record says later.
    /// A simulated player lives by the clock of whomever he gives to.
    /// </summary>
    public int NextGift(int giver, int receiver)
    {
        if (Population.IsSimulated(giver))
            return NextMidnight(receiver);

        int midnight = NextMidnight(giver);
        Database.Execute("INSERT OR REPLACE INTO player_days VALUES ($1, $2)", giver, midnight);
        return midnight;
    }

    /// <summary>On the player's clock, with which games compare it.</summary>
    public int NextLocalMidnight(int clientId) => NextMidnight(clientId) + TimeZoneOf(clientId);

    public DateTime LocalTimeOf(int clientId) => DateTime.UnixEpoch.AddSeconds(State.Now + TimeZoneOf(clientId));

    private int TimeZoneOf(int clientId) => State.Population.FindReal(clientId)?.Known.TimeZone ?? 0;
}
