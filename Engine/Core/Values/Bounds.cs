/*
 * Keeps the box as two corners and derives centre, size and extents from them on demand. Callers
 * grow it in place, test it against points and other boxes, or carry it through a matrix. The
 * corners are not sorted, so the tests count on min not exceeding max.
 */
namespace Engine;

/// <summary>A box along the axes.</summary>
public record struct Bounds
{
    public Vector3 min, max;

    public Bounds(Vector3 center, Vector3 size) => (min, max) = (center - size / 2, center + size / 2);

    public readonly Vector3 center => (min + max) / 2;
    public readonly Vector3 size => max - min;
    public readonly Vector3 extents => size / 2;

    public static Bounds MinMax(Vector3 min, Vector3 max) => new() { min = min, max = max };

    /// <summary>
    /// The default box is the point (0, 0, 0), so growing from it takes in the origin too.
    /// </summary>
    public void Encapsulate(Vector3 point) => (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
    public void Encapsulate(Bounds other) => (min, max) = (Vector3.Min(min, other.min), Vector3.Max(max, other.max));

    public readonly Vector3 ClosestPoint(Vector3 point) => Vector3.Max(min, Vector3.Min(max, point));
    public readonly bool Contains(Vector3 point) => ClosestPoint(point) == point;

    /// <summary>
    /// Boxes that merely touch count as well.
    /// </summary>
    public readonly bool Intersects(in Bounds other) =>
        min.x <= other.max.x && max.x >= other.min.x && min.z <= other.max.z && max.z >= other.min.z && min.y <= other.max.y
            && max.y >= other.min.y;

    /// <summary>The smallest box along the axes around this one after the transform.</summary>
    public readonly Bounds Transformed(in Matrix matrix)
    {
        // The absolute parts of the three turned edges add up to the new size: a 2 × 2 × 2 box
        // turned 45° about y becomes 2.83 wide.
        Vector3 reach = Vector3.Abs(matrix.MultiplyVector(Vector3.right * size.x))
            + Vector3.Abs(matrix.MultiplyVector(Vector3.up * size.y))
            + Vector3.Abs(matrix.MultiplyVector(Vector3.forward * size.z));
        return new Bounds(matrix.MultiplyPoint(center), reach);
    }

    public override readonly string ToString() => $"{min} to {max}";
}
