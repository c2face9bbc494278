/*
 * Stretches a closed skin over a row of ribs and plates it. Build first divides the ribs more
 * finely, Place sets the six profile points round each one, and Plating covers the result in the
 * tones that ToneAt picks. Lids then close both ends, and a lamp may mark the tip.
 */
namespace Builder;

/// <summary>A plated blade through ribs, from its root to its tip: wings, fins, claws, pylons.</summary>
public sealed class WingPart(TemplateNode node) : HullPart(node)
{
    // Round a rib: sharp at both edges, flat where the plates lie.
    private static readonly (float Chord, float Thick)[] s_profile =
        [(0, 0), (0.2f, 0.9f), (0.78f, 0.8f), (1, 0), (0.78f, -0.8f), (0.2f, -0.9f)];

    private readonly float[][] m_ribs = Rows(node, "ribs", 5, "x", "y", "front", "back", "thickness");
    private readonly int m_cuts = node.Take("cuts", 2);
    private readonly Tone m_tone = node.Take("tone", Tone.Base), m_tip = node.Take("tip", Tone.Accent);
    /// <summary>
    /// If set, it wins over the tip tone. Of the six stretches round a rib, the first and last have
    /// their middles at 0.083 and 0.917, which pass the test in ToneAt; the next, at 0.25, doesn't.
    /// </summary>
    private readonly Tone? m_edge = node.Take<Tone?>("edge", null);
    private readonly float m_tipFrom = node.Take("tipFrom", 0.7f);

    /// <summary>
    /// Only a central part whose ribs all lie at x = 0 does without an image, since it would
    /// coincide with it.
    /// </summary>
    protected override bool NeedsImage => !IsCentral || m_ribs.Any(rib => rib[0] != 0);

    protected override void Build(Yard yard)
    {
        List<float[]> ribs = Divide(m_ribs, (_, _) => m_cuts);
        var skin =
            new Skin([.. ribs.Select((rib, i) => Array.ConvertAll(s_profile, point => Place(rib, Span(i), point) * yard.Scale))], true);
        // A largest size of 1 around keeps a plate from being merged across the profile's edges.
        PlateStyle style = yard.Plates with { Largest = yard.Plates.Largest with { y = 1 }, Sunk = 0, Height = yard.Plates.Height * 0.7f };
        List<PlateTop> plates = new Plating(yard, skin, style, (along, around) => yard.Livery[ToneAt(along, around)]).Cover();

        Paint lid = yard.Livery[Tone.Metal].Shade(0.55f);
        // The first lid faces against the span, the last along it, so both look outwards.
        yard.Mesh.Lid(skin.Ring(0), -Span(0), lid);
        yard.Mesh.Lid(skin.Ring(^1), Span(ribs.Count - 1), lid);
        yard.Mesh.KeepClear(plates);
        if (m_tipFrom < 1 && yard.Plates.Worked)
            Lamp(yard, skin.Ring(^1)[0]);

        Vector3 Span(int i)
        {
            // Clamping makes the end ribs use their single neighbour, while inner ones take the
            // direction between both.
            float[] before = ribs[Math.Max(0, i - 1)], after = ribs[Math.Min(ribs.Count - 1, i + 1)];
            return new Vector3(after[0] - before[0], after[1] - before[1], 0).normalized;
        }
    }

    private static void Lamp(Yard yard, Vector3 tip)
    {
        // Must be read before the block is added, so that it marks the block's first corner.
        int first = yard.Mesh.Corners.Count;
        yard.Mesh.Block(tip, Quaternion.identity, new Vector3(0.025f, 0.02f, 0.06f), 0.7f, yard.Livery.Light(1));
        yard.Mesh.MakeTrim(first);
    }

    // The first and the last stretch round a rib meet in the leading edge.
    private Tone ToneAt(float along, float around) =>
        m_edge is { } edge && MathF.Abs(around - 0.5f) > 0.35f ? edge : along > m_tipFrom ? m_tip : m_tone;

    /// <summary>
    /// The thickness runs at right angles to the span. A span along x, a thickness of 0.1 and a
    /// point at 0.9 give 0.045 upwards.
    /// </summary>
    private static Vector3 Place(float[] rib, Vector3 span, (float Chord, float Thick) point) =>
        new Vector3(rib[0], rib[1], Mathf.Lerp(rib[2], rib[3], point.Chord)) + new Vector3(-span.y, span.x, 0) * (point.Thick * rib[4] / 2);
}
