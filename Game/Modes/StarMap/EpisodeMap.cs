// Shell: the map of an episode.
namespace Game.Modes;

/// <summary>The star map that is open.</summary>
public sealed class EpisodeMap : Component
{
    public static EpisodeMap? Instance => null;

    public NodeMapShip? ShipController => null;
}
