namespace Engine;

/// <summary>
/// A band through given points: beams, flames, lightning. Unless the points are in world space, its width scales with it.
/// </summary>
public sealed class LineRenderer : StripRenderer
{
    private readonly List<Vector3> m_points = [Vector3.zero, Vector3.forward];

    [Serialize] public float startWidth { get; set; } = 1;
    [Serialize] public float endWidth { get; set; } = 1;
    [Serialize] public bool worldSpace { get; set; }

    [Serialize]
    public Vector3[] points
    {
        get => [.. m_points];
        set
        {
            m_points.Clear();
            m_points.AddRange(value);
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
        }
    }

    private protected override int pointCount => m_points.Count;

    public Vector3 GetPoint(int index) => m_points[index];

    public void SetPoint(int index, Vector3 point) => m_points[index] = point;

    private protected override Point PointAt(int index)
    {
        var share = index / MathF.Max(1, count - 1);
        var width = Mathf.Lerp(startWidth, endWidth, share);
        return worldSpace
            ? new Point(m_points[index], share, width)
            : new Point(transform.PointToWorld(m_points[index]), share, width * MathF.Abs(transform.worldScale.x));
    }
}
