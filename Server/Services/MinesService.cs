// Shell: no opponent is found so far, and the client builds a fleet of its own.
namespace Server;

/// <summary>Opponents for the mines.</summary>
public sealed class MinesService : Service
{
    public Reply<PlayerInfo> GetEnemy(int minPower, int maxPower) => NO_DATA;
}
