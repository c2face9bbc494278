namespace Engine;

/// <summary>
/// A band through given points: beams, flames, lightning. Unless the points are in world space, its width scales with it.
/// </summary>
public sealed class LineRenderer : StripRenderer
{
    private readonly List<Vector3> m_points = [Vector3.zero, Vector3.forward];
    private readonly List<Vector3> m_curve = []; // empty until it is needed again

    [Serialize] public float startWidth { get; set; } = 1;
    [Serialize] public float endWidth { get; set; } = 1;
    [Serialize] public bool worldSpace { get; set; }

    /// <summary>Pieces of a curve between two points; 1 joins them by straight ones. A curve that ends where it began is closed.</summary>
    [Serialize]
    public int smooth
    {
        get;
        set
        {
            field = value;
            m_curve.Clear();
        }
    } = 1;

    [Serialize]
    public Vector3[] points
    {
        get => [.. m_points];
        set
        {
            m_points.Clear();
            m_points.AddRange(value);
            m_curve.Clear();
        }
    }

    /// <summary>The number of points; new ones lie at the origin.</summary>
    public int count
    {
        get => m_points.Count;
        set
        {
            while (m_points.Count < value)
                m_points.Add(default);
            m_points.RemoveRange(value, m_points.Count - value);
            m_curve.Clear();
        }
    }

    private protected override int pointCount => Drawn.Count;

    private List<Vector3> Drawn
    {
        get
        {
            if (smooth <= 1 || count <= 2)
                return m_points;
            for (int i = m_curve.Count; i <= (count - 1) * smooth; i++)
                m_curve.Add(i % smooth == 0 ? m_points[i / smooth] : Curve(i / smooth, (float)(i % smooth) / smooth));
            return m_curve;
        }
    }

    public Vector3 GetPoint(int index) => m_points[index];

    public void SetPoint(int index, Vector3 point)
    {
        m_points[index] = point;
        m_curve.Clear();
    }

    private protected override Point PointAt(int index)
    {
        List<Vector3> points = Drawn;
        float share = index / MathF.Max(1, points.Count - 1);
        float width = Mathf.Lerp(startWidth, endWidth, share);
        return worldSpace
            ? new Point(points[index], share, width)
            : new Point(transform.PointToWorld(points[index]), share, width * MathF.Abs(transform.worldScale.x));
    }

    /// <summary>A place behind a point, on the curve through it and its three neighbours.</summary>
    private Vector3 Curve(int from, float part)
    {
        Vector3 before = Neighbour(from - 1);
        Vector3 start = m_points[from];
        Vector3 end = Neighbour(from + 1);
        Vector3 after = Neighbour(from + 2);
        Vector3 bend = before * 2 - start * 5 + end * 4 - after;
        Vector3 twist = start * 3 - before - end * 3 + after;
        return start + (end - before + (bend + twist * part) * part) * (part / 2);
    }

    private Vector3 Neighbour(int index)
    {
        int last = count - 1;
        return m_points[0] == m_points[last] ? m_points[(index + last) % last] : m_points[Math.Clamp(index, 0, last)];
    }
}
