using Vec = System.Numerics.Vector3;

namespace Builder;

/// <summary>Directions round the z axis, neighbours side by side: first the flatter half, then the steeper, each once round.</summary>
public sealed class RayPattern
{
    public RayPattern(IReadOnlyCollection<Vec> rays)
    {
        Vec[] ordered =
            [.. rays.OrderBy(ray => ray.Z).Chunk(rays.Count / 2).SelectMany(half => half.OrderBy(ray => MathF.Atan2(ray.Y, ray.X)))];
        (X, Y, Z) =
            (Array.ConvertAll(ordered, ray => ray.X), Array.ConvertAll(ordered, ray => ray.Y), Array.ConvertAll(ordered, ray => ray.Z));
    }

    public float[] X { get; }
    public float[] Y { get; }
    public float[] Z { get; }
}
