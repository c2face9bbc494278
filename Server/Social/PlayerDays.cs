namespace Server;

/// <summary>When a player's own day ends, by which daily gifts are counted.</summary>
public sealed class PlayerDays(ServerState state) : Store(state)
{
    private const int A_DAY = 24 * 3600;

    /// <summary>On the server's clock.</summary>
    public int NextMidnight(int clientId) => State.Now + A_DAY - (State.Now + TimeZoneOf(clientId)) % A_DAY;

    /// <summary>When a gift may be followed by the next. A simulated player lives by the clock of whomever he gives to.</summary>
    public int NextGift(int giver, int receiver) => NextMidnight(Population.IsSimulated(giver) ? receiver : giver);

    /// <summary>On the player's clock, with which games compare it.</summary>
    public int NextLocalMidnight(int clientId) => NextMidnight(clientId) + TimeZoneOf(clientId);

    public DateTime LocalTimeOf(int clientId) => DateTime.UnixEpoch.AddSeconds(State.Now + TimeZoneOf(clientId));

    private int TimeZoneOf(int clientId) => State.Population.FindReal(clientId)?.Known.TimeZone ?? 0;
}
