// Shell: the counters and the travel.
namespace Game.Modes;

/// <summary>Finds things on the star map, and brings the player to them.</summary>
public static class SpaceObjectTravelHandler
{
    /// <summary>The first open episode whose map has one of these things left.</summary>
    public static EpisodeData? GetEpisodeWithActiveCounter(params string[] counterNames) => null;

    /// <param name="counterName">Empty for any.</param>
    public static void MoveToEpisodeAndTravelToTarget(CounterType counterType, string counterName)
    {
    }
}
