namespace Server;

/// <summary>Opponents for the crusade.</summary>
[WithoutRecord]
public sealed class CrusadeService : Service
{
    /// <summary>
    /// Somebody whose fleet lies within the window, but none of the caller's last opponents. Where there is nobody, the client makes up a
    /// fleet.
    /// </summary>
    public Reply<PlayerInfo> GetOpponent(int minPower, int maxPower)
    {
        if (minPower < 0 || maxPower < minPower)
            return NO_DATA;

        CrusadeOpponents opponents = State.Get<CrusadeOpponents>();
        int seed = State.Population.NextSeed(Caller.ClientId);
        KnownPlayer? found = State.Population
            .Near(minPower, maxPower, count: 1, [Caller.ClientId, .. opponents.LastOf(Caller.ClientId)], seed).FirstOrDefault();
        if (found == null || found.Power < minPower || found.Power > maxPower || found.Deck.IsEmpty())
            return NO_DATA;

        opponents.Remember(Caller.ClientId, found.ClientId);
        return found.Info;
    }
}
