// Shell: the map of an episode.
namespace Game.Modes;

/// <summary>The star map that is open.</summary>
public sealed class EpisodeMap : Component
{
    /// <summary>How the map brings the player to the episode.</summary>
    public enum TransitionTypes { None = 0, LastUnlockedMission = 1, LootTransition = 2, PiratesTransition = 3 }

    public static EpisodeData? EpisodeToLoad { get; set; }
    public static TransitionTypes TransitionType { get; set; }
    public static EpisodeMap? Instance { get => field.Alive(); private set; }

    /// <summary>Turns the ship towards the next main mission when the map opens.</summary>
    public static bool AutoRotateShip { get; set; }

    public NodeMapShip? ShipController { get; set; }

    protected override void OnWake() => Instance = this;

    public static void TeleportToMission(MissionData mission, Action? then) { }

    public void EmulateClick(MissionData mission) { }
}
