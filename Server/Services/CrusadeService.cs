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

        KnownPlayer found = State.Get<Opponents>().Next(Caller.ClientId, minPower, maxPower);
        bool isSuited = found.Power >= minPower && found.Power <= maxPower && !found.Deck.IsEmpty();
        return isSuited ? found.Info : NO_DATA;
    }
}
