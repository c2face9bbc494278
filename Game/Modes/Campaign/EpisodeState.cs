namespace Game.Modes;

/// <summary>Where the player's ship was left on one episode's map.</summary>
public sealed class EpisodeState
{
    [Member(1), Key("id")] public int EpisodeId { get; set; } = -1;

    /// <summary>Null until the ship has moved there.</summary>
    [Member(2), Key("pl_pos")] public ShipMapPosition? PlayerPosition { get; set; }
}
