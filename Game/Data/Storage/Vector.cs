namespace Game.Data;

/// <summary>Three floats as stored records keep them, free of the engine's types.</summary>
public sealed class Vector
{
    public const string DB_X = "x";
    public const string DB_Y = "y";
    public const string DB_Z = "z";

    [Serialize, Member(1), Key(DB_X)] public float X;
    [Serialize, Member(2), Key(DB_Y)] public float Y;
    [Serialize, Member(3), Key(DB_Z)] public float Z;

    public Vector()
    {
    }

    public Vector(float x, float y, float z) => Set(x, y, z);

    public Vector(Vector other) => Set(other.X, other.Y, other.Z);

    public void Set(float x, float y, float z) => (X, Y, Z) = (x, y, z);
}
