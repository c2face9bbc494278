namespace Server;

/// <summary>Opponents for the mines.</summary>
[WithoutRecord]
public sealed class MinesService : Service
{
    /// <summary>Somebody whose fleet has such a power. Where nobody's has, the nearest one's is grown or shrunk.</summary>
    public Reply<PlayerInfo> GetEnemy(int minPower, int maxPower)
    {
        if (minPower < 1 || maxPower < minPower)
            return NO_DATA;

        KnownPlayer found = State.Get<Opponents>().Next(Caller.ClientId, minPower, maxPower);
        bool isSuited = found.Power >= minPower && found.Power <= maxPower;
        return isSuited ? found.Info : State.Population.CardWithFleet(found, (minPower + maxPower) / 2f);
    }
}
