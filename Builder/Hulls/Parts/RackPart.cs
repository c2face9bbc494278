/*
 * Builds a box and, on the plane z = 0, a centred grid of pointed heads, with an anchor three
 * radii ahead of each. Tubes are numbered row by row, and the calibre, once scaled, serves as a
 * radius throughout.
 */
namespace Builder;

/// <summary>A box of missiles with their heads showing. Each tube leaves the anchor "launcher".</summary>
public sealed class RackPart(TemplateNode node) : HullPart(node)
{
    private readonly float m_calibre = node.Take("calibre", 0.03f), m_length = node.Take("length", 0.3f);
    private readonly Vector2 m_tubes = node.Take("tubes", new Vector2(3, 1));
    private readonly Tone m_tone = node.Take("tone", Tone.Dark);

    protected override void Build(Yard yard)
    {
        float r = m_calibre * yard.Scale;
        float length = m_length * yard.Scale;
        Livery livery = yard.Livery;
        // The factor 2.3 must match the spacing of the heads below. Three tubes by one give 7.4 r
        // by 2.8 r, leaving a border round the outer heads.
        var size = new Vector3((m_tubes.x * 2.3f + 0.5f) * r, length, (m_tubes.y * 2.3f + 0.5f) * r);
        yard.Mesh.Block(default, Quaternion.Euler(-90, 0, 0), size, 0.85f, livery[m_tone]);
        for (int i = 0; i < m_tubes.x * m_tubes.y; i++)
        {
            (int row, int column) = Math.DivRem(i, (int)m_tubes.x);
            Vector3 at = new Vector3(column - (m_tubes.x - 1) / 2, row - (m_tubes.y - 1) / 2, 0) * (2.3f * r);
            yard.Mesh.Lathe(at, 6, (0, r, livery[Tone.Metal]), (r * 1.2f, r * 0.9f, livery[Tone.Base]), (r * 3.2f, 0, livery[Tone.Accent]));
            yard.Mesh.Anchors.Add(new MeshAnchor("launcher", at + Vector3.forward * (r * 3), r));
        }
    }
}
