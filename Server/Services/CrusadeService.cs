// Shell: no opponent is found so far, and the client builds a fleet of its own.
namespace Server;

/// <summary>Opponents for the crusade.</summary>
public sealed class CrusadeService : Service
{
    public Reply<PlayerInfo> GetOpponent(int minPower, int maxPower) => NO_DATA;
}
