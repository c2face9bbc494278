namespace Game.Modes;

/// <summary>A ship's place on an episode's map.</summary>
public sealed class ShipMapPosition
{
    [Member(1), Key("pos")] public Vector Position { get; set; } = new();

    /// <summary>In degrees around each axis.</summary>
    [Member(2), Key("rot")] public Vector Rotation { get; set; } = new();
}
