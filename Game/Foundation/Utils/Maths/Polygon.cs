namespace Game.Foundation;

/// <summary>An outline on the ground plane: its point (x, y) is the world's (x, 0, y).</summary>
public sealed partial class Polygon
{
    [Serialize] private Vector2[] m_vertices = new Vector2[4];
    [Serialize] private bool m_closed;

    public Polygon()
    {
    }

    public Polygon(params Vector2[] vertices) => m_vertices = vertices;

    public IReadOnlyList<Vector2> Vertices => m_vertices;

    /// <summary>Whether the area is closed to the player; the outline itself always returns to its start.</summary>
    public bool IsClosed
    {
        get => m_closed;
        set => m_closed = value;
    }

    public static Vector2 ConvertFromWorldPoint(Vector3 point) => point.XZ();

    public static Vector3 ConvertToWorldPoint(Vector2 point) => new(point.x, 0, point.y);

    /// <summary>Positive when w points to the right of u.</summary>
    public static float AngleDir(Vector2 u, Vector2 w) => u.y * w.x - u.x * w.y;

    public static Vector2 GetClosestPointOnLine(Vector2 a, Vector2 b, Vector2 p)
    {
        Vector2 direction = (b - a).normalized;
        float along = Vector2.Dot(p - a, direction);
        return along <= 0 ? a : along >= (b - a).length ? b : a + direction * along;
    }

    /// <summary>Where the endless line through q along w crosses the segment from p to p + u.</summary>
    public static bool LineIntersection(out Vector2 hit, Vector2 p, Vector2 u, Vector2 q, Vector2 w)
    {
        float along = AngleDir(w, q - p) / AngleDir(w, u);
        bool isHit = along is >= 0 and <= 1;
        hit = isHit ? p + u * along : Vector2.zero;
        return isHit;
    }

    /// <summary>Where two segments cross, their ends included.</summary>
    public static bool LineSegIntersection(out Vector2 hit, Vector2 p, Vector2 u, Vector2 q, Vector2 w) =>
        LineIntersection(out hit, p, u, q, w) && LineIntersection(out hit, q, w, p, u);

    public static bool HaveMatchingVertices(params IEnumerable<Polygon> polygons)
    {
        var seen = new HashSet<(float, float)>();
        return !polygons.SelectMany(polygon => polygon.m_vertices).All(vertex => seen.Add((vertex.x, vertex.y)));
    }

    public bool IsValid() => true;

    public bool HasMatchingVertices() => HaveMatchingVertices(this);

    /// <summary>By the even-odd rule: a left edge is outside, a right edge inside.</summary>
    public bool IsInside(Vector2 point)
    {
        bool isInside = false;
        for (int i = 0; i < m_vertices.Length; i++)
        {
            Vector2 a = After(i);
            Vector2 b = m_vertices[i];
            if (a.y < point.y != b.y < point.y)
                isInside ^= point.x > a.x + (point.y - a.y) / (b.y - a.y) * (b.x - a.x);
        }

        return isInside;
    }

    public bool IsWorldPointInside(Vector3 point) => IsInside(point.XZ());

    /// <summary>The nearest point of the outline, also from inside.</summary>
    public Vector2 GetClosestPoint(Vector2 point)
    {
        Vector2 closest = Vector2.zero;
        float best = float.MaxValue;
        for (int i = 0; i < m_vertices.Length; i++)
        {
            Vector2 candidate = GetClosestPointOnLine(m_vertices[i], After(i), point);
            if (candidate.SquareDistance(point) < best)
            {
                closest = candidate;
                best = candidate.SquareDistance(point);
            }
        }

        return closest;
    }

    public Vector3 GetClosestToWorldPoint(Vector3 point) => ConvertToWorldPoint(GetClosestPoint(point.XZ()));

    /// <summary>
    /// Where the way from one point to another first crosses the outline; leaves <paramref name="cross"/> alone if nowhere.
    /// </summary>
    public bool GetIntersectWorldPoint(ref Vector3 cross, Vector3 inside, Vector3 outside)
    {
        Vector2 start = inside.XZ();
        float best = float.MaxValue;
        for (int i = 0; i < m_vertices.Length; i++)
        {
            if (LineSegIntersection(out Vector2 hit, m_vertices[i], After(i) - m_vertices[i], start, outside.XZ() - start) &&
                hit.SquareDistance(start) < best)
            {
                cross = ConvertToWorldPoint(hit);
                best = hit.SquareDistance(start);
            }
        }

        return best < float.MaxValue;
    }

    public bool IsClockwise() => m_vertices.Select((vertex, i) => (After(i).x - vertex.x) * (After(i).y + vertex.y)).Sum() > 0;

    public void Reverse() => Array.Reverse(m_vertices);

    private Vector2 After(int index) => m_vertices[(index + 1) % m_vertices.Length];
}
