namespace Builder;

/// <summary>A tube that bends smoothly through points and swells or tapers: tusks, legs, feelers, pipes, cables.</summary>
public sealed class HornPart(TemplateNode node) : HullPart(node)
{
    /// <summary>With fewer sides it has edges.</summary>
    private const int LEAST_ROUND = 6;

    private readonly Vector4[] m_points =
        [.. Rows(node, "points", 4, "x", "y", "z", "radius").Select(row => new Vector4(row[0], row[1], row[2], row[3]))];
    private readonly Tone[] m_tones = node.Take<Tone[]>("tone", []) is { Length: > 0 } tones ? tones : [Tone.Base];
    private readonly int m_sides = Math.Max(3, node.Take("sides", 6)), m_cuts = Math.Max(1, node.Take("cuts", 4));

    protected override bool NeedsImage => !IsCentral || m_points.Any(point => point.x != 0);

    protected override void Build(Yard yard)
    {
        Vector4[] path = [.. Enumerable.Range(0, (m_points.Length - 1) * m_cuts + 1).Select(i => PointAt(i) * yard.Scale)];
        var rings = new Vector3[path.Length][];
        Quaternion turn = Quaternion.identity;
        for (int i = 0; i < path.Length; i++)
        {
            // Each ring is turned on from the one before, or the tube would twist where it points along an axis.
            turn = Quaternion.FromTo(turn * Vector3.forward, WayAt(i)) * turn;
            rings[i] = [.. Enumerable.Range(0, m_sides).Select(side =>
                (Vector3)path[i] + turn * Quaternion.Euler(0, 0, 360f * side / m_sides) * Vector3.up * path[i].w)];
        }

        var skin = new Skin(rings, true);
        foreach ((int i, int j) in skin.Cells)
        {
            // Two plates round each stretch.
            int first = i / m_cuts * m_cuts, half = (m_sides + 1) / 2;
            float length = ((Vector3)(path[first + m_cuts] - path[first])).length;
            DetailPanel panel =
                HullPanels.Fit(length, path[first].w * MathF.PI, PanelKind.Quiet, PanelKind.Quiet, first, yard.Mesh.Grain);
            float back = (i - first) / (float)m_cuts, front = back + 1f / m_cuts, low = j % half / (float)half, high = low + 1f / half;
            yard.Mesh.Quad(skin[i, j], skin[i + 1, j], skin[i + 1, j + 1], skin[i, j + 1], skin.Normal(i, j), PaintAt(i), null,
                [panel.At(back, low), panel.At(front, low), panel.At(front, high), panel.At(back, high)],
                m_sides < LEAST_ROUND ? null : [Spoke(i, j), Spoke(i + 1, j), Spoke(i + 1, j + 1), Spoke(i, j + 1)]);
        }
        yard.Mesh.Lid(rings[0], -WayAt(0), PaintAt(0));
        yard.Mesh.Lid(rings[^1], WayAt(path.Length - 1), PaintAt(path.Length - 2));

        Vector3 Spoke(int i, int j) => (skin[i, j] - (Vector3)path[i]).normalized;

        Vector3 WayAt(int i) => ((Vector3)(path[Math.Min(path.Length - 1, i + 1)] - path[Math.Max(0, i - 1)])).normalized;

        Paint PaintAt(int ring) => yard.Livery[m_tones[Math.Min(ring / m_cuts, m_tones.Length - 1)]];
    }

    /// <summary>On a cubic curve whose direction at each point is that from the point before to the point after.</summary>
    private Vector4 PointAt(int ring)
    {
        (int stretch, int cut) = Math.DivRem(ring, m_cuts);
        float t = cut / (float)m_cuts;
        Vector4 before = Point(stretch - 1), from = Point(stretch), to = Point(stretch + 1), after = Point(stretch + 2);
        return from + ((to - before) + ((before * 2 - from * 5 + to * 4 - after) + (after - before + (from - to) * 3) * t) * t) * (t / 2);

        Vector4 Point(int i) => m_points[Math.Clamp(i, 0, m_points.Length - 1)];
    }
}
