namespace Engine;

/// <summary>
/// A collider's shape in the world: a box, or a segment with a radius around it (a capsule; with no length, a sphere).
/// The axes have length 1; a segment runs along <see cref="z"/>.
/// </summary>
internal struct Solid
{
    public bool isBox;
    public Vector3 center, x, y, z, half;
    public float radius;

    public readonly Vector3 start => center - z * half.z;
    public readonly Vector3 end => center + z * half.z;

    public readonly Bounds bounds =>
        new(center, (Vector3.Abs(x) * half.x + Vector3.Abs(y) * half.y + Vector3.Abs(z) * half.z + Vector3.one * radius) * 2);

    public static Solid Box(Vector3 center, Quaternion rotation, Vector3 size) => new()
    {
        isBox = true,
        center = center,
        x = rotation * Vector3.right,
        y = rotation * Vector3.up,
        z = rotation * Vector3.forward,
        half = Vector3.Abs(size) / 2,
    };

    public static Solid Round(Vector3 center, float radius, Vector3 axis = default, float halfLength = 0) =>
        new() { center = center, z = axis, half = new Vector3(0, 0, halfLength), radius = MathF.Abs(radius) };

    /// <summary>Half the extent of a box along a direction.</summary>
    public readonly float Reach(Vector3 direction) =>
        MathF.Abs(Vector3.Dot(x, direction)) * half.x + MathF.Abs(Vector3.Dot(y, direction)) * half.y
            + MathF.Abs(Vector3.Dot(z, direction)) * half.z;

    /// <summary>The nearest point of the box, or of the segment.</summary>
    public readonly Vector3 NearestCore(Vector3 point)
    {
        Vector3 offset = point - center;
        return center + x * Along(x, half.x) + y * Along(y, half.y) + z * Along(z, half.z);

        float Along(Vector3 axis, float reach) => Mathf.Clamp(Vector3.Dot(offset, axis), -reach, reach);
    }

    /// <summary>The nearest point of the solid; the point itself when it lies inside.</summary>
    public readonly Vector3 Nearest(Vector3 point)
    {
        Vector3 core = NearestCore(point);
        return core + Vector3.ClampLength(point - core, radius);
    }
}
