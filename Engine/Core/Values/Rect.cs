/*
 * Describes a rectangle whose far edges are computed from corner and size, so moving x or y moves
 * the whole of it.
 */
namespace Engine;

/// <summary>A rectangle by its smallest corner and its size.</summary>
public record struct Rect
{
    public float x, y, width, height;

    public Rect(float x, float y, float width, float height)
    {
        this.x = x;
        this.y = y;
        this.width = width;
        this.height = height;
    }

    public Rect(Vector2 min, Vector2 size) : this(min.x, min.y, size.x, size.y)
    {
    }

    public readonly float xMin => x;
    public readonly float yMin => y;
    public readonly float xMax => x + width;
    public readonly float yMax => y + height;
    public readonly Vector2 min => new(x, y);
    public readonly Vector2 max => new(xMax, yMax);
    public readonly Vector2 size => new(width, height);
    public readonly Vector2 center => min + size / 2;

    /// <summary>
    /// The corners are not sorted: a maximum below the minimum gives a negative size, and Contains
    /// is then false for every point.
    /// </summary>
    public static Rect MinMax(float xMin, float yMin, float xMax, float yMax) => new(xMin, yMin, xMax - xMin, yMax - yMin);

    /// <summary>
    /// The far edges are left out, so of two tiles 0 to 10 and 10 to 20, x = 10 lies only in the
    /// second.
    /// </summary>
    public readonly bool Contains(Vector2 point) => point.x >= x && point.x < xMax && point.y >= y && point.y < yMax;
    /// <summary>
    /// Shared edges do not count, unlike in Bounds.Intersects.
    /// </summary>
    public readonly bool Overlaps(Rect other) => other.xMax > x && other.x < xMax && other.yMax > y && other.y < yMax;

    public override readonly string ToString() => $"{min} + {size}";
}
