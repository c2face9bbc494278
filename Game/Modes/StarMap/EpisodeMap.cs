// Shell: the map of an episode.
namespace Game.Modes;

/// <summary>The star map that is open.</summary>
public sealed class EpisodeMap : Component
{
    public static EpisodeMap? Instance { get => field.Alive(); private set; }

    public NodeMapShip? ShipController { get; set; }

    protected override void OnWake() => Instance = this;
}
