namespace Builder;

/// <summary>A view of some points from one side, zoomed until they fill a part of the picture.</summary>
public sealed class Lens
{
    private readonly Quaternion m_toView;
    private readonly Vector2 m_shift;
    private readonly float m_zoom = 1;

    /// <param name="from">The way to the eye.</param>
    /// <param name="distance">In sizes of the whole; the less, the stronger the perspective.</param>
    /// <param name="frame">In samples, y downwards.</param>
    public Lens(IReadOnlyList<Vector3> points, Vector3 from, float distance, Rect frame)
    {
        Bounds whole = Around(points);
        Eye = whole.center + from.normalized * (whole.size.length * distance);
        m_toView = Quaternion.Inverse(Quaternion.LookRotation(-from));

        Bounds seen = Around([.. points.Select(Project)]);
        m_zoom = MathF.Min(frame.width / seen.size.x, frame.height / seen.size.y);
        m_shift = frame.center - (Vector2)seen.center * m_zoom;
    }

    public Vector3 Eye { get; }

    /// <summary>As a <see cref="Raster"/> wants it: the nearness is one by the depth.</summary>
    public Vector3 Project(Vector3 point)
    {
        Vector3 seen = m_toView * (point - Eye);
        return new Vector3(m_shift.x + seen.x * m_zoom / seen.z, m_shift.y - seen.y * m_zoom / seen.z, 1 / seen.z);
    }

    /// <summary>How many samples a length covers at a projected point.</summary>
    public float Samples(float length, Vector3 projected) => length * m_zoom * projected.z;

    private static Bounds Around(IReadOnlyList<Vector3> points) =>
        Bounds.MinMax(points.Aggregate(Vector3.Min), points.Aggregate(Vector3.Max));
}
