/*
 * Plates one half of a hoop, from its top round the side to the end of half its arc. Build turns a
 * six-sided profile about z to get the rings, wraps them in a closed skin and lets Plating cover
 * it, with ToneAt choosing the colours.
 */
namespace Builder;

/// <summary>A plated ring round z, or with an <c>arc</c> below 360 a bow whose middle is on top.</summary>
public sealed class HoopPart(TemplateNode node) : HullPart(node)
{
    private static readonly (float Depth, float Out)[] s_profile =
        [(0.5f, 0), (0.32f, 0.5f), (-0.32f, 0.5f), (-0.5f, 0), (-0.32f, -0.5f), (0.32f, -0.5f)];

    private readonly float m_radius = node.Take("radius", 0.4f), m_depth = node.Take("depth", 0.2f),
        m_thickness = node.Take("thickness", 0.06f);
    private readonly float m_arc = node.Take("arc", 360f);
    /// <summary>
    /// With the default arc, 9 parts of the half hoop turn 20 degrees each.
    /// </summary>
    private readonly int m_parts = Math.Max(2, node.Take("parts", 9));
    private readonly Tone m_tone = node.Take("tone", Tone.Base), m_band = node.Take("band", Tone.Accent);
    private readonly Tone? m_inside = node.Take<Tone?>("inside", null);

    protected override bool BuildsHalf => true;

    protected override void Build(Yard yard)
    {
        IEnumerable<Vector3[]> rings = Enumerable.Range(0, m_parts + 1).Select(i => Array.ConvertAll(s_profile, point =>
            Turn(i) * new Vector3(0, m_radius + point.Out * m_thickness, point.Depth * m_depth) * yard.Scale));
        var skin = new Skin([.. rings], true);
        PlateStyle style = yard.Plates with { Largest = yard.Plates.Largest with { y = 1 }, Sunk = 0 };
        yard.Mesh.KeepClear(new Plating(yard, skin, style, (along, around) => yard.Livery[ToneAt(along, around)]).Cover());
        // Only the far end gets a lid; the first ring lies on the mirror plane, at the top.
        yard.Mesh.Lid(skin.Ring(^1), Turn(m_parts) * Vector3.right, yard.Livery[Tone.Metal]);
    }

    private Quaternion Turn(int part) => Quaternion.Euler(0, 0, -m_arc / 2 * part / m_parts);

    /// <summary>
    /// Face 4 lies between the two profile points that are both innermost. Otherwise parts 1, 5 and
    /// so on take the band's tone.
    /// </summary>
    private Tone ToneAt(float along, float around) =>
        m_inside is { } inside && (int)(around * s_profile.Length) == 4 ? inside : (int)(along * m_parts) % 4 == 1 ? m_band : m_tone;
}
