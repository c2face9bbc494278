/*
 * Copies a ship's position and angles into vectors that can be saved, and puts them back on a
 * ship.
 */
namespace Game.Modes;

/// <summary>A ship's place on an episode's map.</summary>
public sealed class ShipMapPosition
{
    public ShipMapPosition()
    {
    }

    public ShipMapPosition(Vector position, Vector rotation) => (Position, Rotation) = (position, rotation);

    public ShipMapPosition(Transform ship) : this(Keep(ship.position), Keep(ship.eulerAngles))
    {
    }

    [Member(1), Key("pos")] public Vector Position { get; set; } = new();

    /// <summary>In degrees around each axis.</summary>
    [Member(2), Key("rot")] public Vector Rotation { get; set; } = new();

    public void Apply(Transform ship)
    {
        // The ship keeps its present height; only x and z come from the record. A saved (3, 7, 5)
        // puts a ship at height 2 on (3, 2, 5).
        ship.JumpTo(Read(Position) with { y = ship.position.y });
        ship.eulerAngles = Read(Rotation);
    }

    private static Vector Keep(Vector3 value) => new(value.x, value.y, value.z);

    private static Vector3 Read(Vector value) => new(value.X, value.Y, value.Z);
}
