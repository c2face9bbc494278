/*
 * Builds the smaller parts of a hull from blocks, lathed profiles and skins. Each part reads its
 * measures from the template when it is made; Build then multiplies them by the yard's scale,
 * takes its paints from the yard's livery and adds to the yard's mesh around the part's own
 * origin. Nozzles, guns and AnchorPart also leave anchors there, and TurretPart borrows its
 * barrels from GunPart. A lathe profile is a list of z, radius and paint, whose outer walls run
 * forward and inner walls backward.
 */
namespace Builder;

/// <summary>An engine's mouth, open to the back. It leaves the anchor "nozzle".</summary>
public sealed class NozzlePart(TemplateNode node) : HullPart(node)
{
    private readonly float m_radius = node.Take("radius", 0.08f);
    private readonly int m_sides = node.Take("sides", 10);

    protected override void Build(Yard yard)
    {
        float r = m_radius * yard.Scale;
        Paint metal = yard.Livery[Tone.Metal], dark = metal.Shade(0.4f);
        // The profile starts on the axis deep inside, comes back to the lip at -0.12 r and then
        // runs forward along the outside. The light weakens on the way out, from 1 through 0.55 to
        // 0.03.
        yard.Mesh.Lathe(default, m_sides, (r * 0.55f, 0, yard.Livery.Light(1)), (r * 0.5f, r * 0.62f, yard.Livery.Light(0.55f)),
            (0, r * 0.9f, dark with { Glow = 0.03f }), (-r * 0.12f, r, metal.Worn(0.3f)), (r * 0.12f, r * 1.12f, metal),
            (r * 0.6f, r * 1.1f, metal), (r * 0.66f, r * 0.98f, dark), (r * 1.9f, r * 0.95f, metal.Shade(0.7f)));
        // The anchor gets the plain radius, not that of the lip, which is 1.12 times as wide.
        yard.Mesh.Anchors.Add(new MeshAnchor("nozzle", default, r));
    }
}

/// <summary>A barrel along z. It leaves the anchor "muzzle".</summary>
public sealed class GunPart(TemplateNode node) : HullPart(node)
{
    /// <summary>
    /// Compared with the calibre after scaling: above it a barrel has 8 sides instead of 5.
    /// </summary>
    private const float LARGE = 0.045f;

    private readonly float m_length = node.Take("length", 0.5f), m_calibre = node.Take("calibre", 0.02f);

    /// <summary>
    /// Takes measures that are already scaled, so that a turret can pass its own. The profile turns
    /// back at the muzzle and ends on the axis at 0.95 of the length, which leaves a shallow dark
    /// bore.
    /// </summary>
    public static void Barrel(Yard yard, Vector3 at, float length, float calibre)
    {
        Paint metal = yard.Livery[Tone.Metal], dark = metal.Shade(0.5f);
        yard.Mesh.Lathe(at, calibre > LARGE ? 8 : 5, (0, calibre * 1.7f, dark), (length * 0.35f, calibre * 1.6f, metal),
            (length * 0.4f, calibre, dark), (length * 0.8f, calibre, metal), (length * 0.82f, calibre * 1.45f, metal),
            (length, calibre * 1.45f, metal.Worn(0.3f)), (length * 0.95f, calibre * 0.85f, dark.Shade(0.2f)),
            (length * 0.95f, 0, dark.Shade(0.2f)));
        // One anchor for each call, so a turret leaves as many as it has barrels.
        yard.Mesh.Anchors.Add(new MeshAnchor("muzzle", at + Vector3.forward * length, calibre));
    }

    protected override void Build(Yard yard) => Barrel(yard, default, m_length * yard.Scale, m_calibre * yard.Scale);
}

/// <summary>A gun house with its barrels side by side.</summary>
public sealed class TurretPart(TemplateNode node) : HullPart(node)
{
    private readonly float m_size = node.Take("size", 0.06f);
    private readonly int m_barrels = node.Take("barrels", 2);

    protected override void Build(Yard yard)
    {
        float s = m_size * yard.Scale;
        Livery livery = yard.Livery;
        yard.Mesh.Block(default, Quaternion.identity, new Vector3(1.5f, 0.3f, 1.5f) * s, 0.85f, livery[Tone.Metal]);
        // It stands on the base, which is 0.3 s high, and reaches up to 0.85 s, so the barrels at
        // 0.55 s come out of its front.
        yard.Mesh.Block(Vector3.up * (s * 0.3f), Quaternion.identity, new Vector3(1.1f, 0.55f, 1.3f) * s, 0.66f, livery[Tone.Dark],
            livery[Tone.Base]);
        // Barrels sit in the middle of equal shares of the width: two at -0.25 s and 0.25 s, a
        // single one at 0. They start 0.4 s ahead, inside the house, so their back ends are
        // hidden.
        for (int i = 0; i < m_barrels; i++)
            GunPart.Barrel(yard, new Vector3((i + 0.5f) / m_barrels - 0.5f, 0.55f, 0.4f) * s, s * 1.6f, s * 0.095f);
    }
}

/// <summary>A faceted drop of glass in a frame.</summary>
public sealed class CanopyPart(TemplateNode node) : HullPart(node)
{
    private const int ROWS = 6, COLUMNS = 8;

    private readonly Vector3 m_size = node.Take("size", new Vector3(0.16f, 0.09f, 0.4f));
    private readonly Tone m_tone = node.Take("tone", Tone.Glass);

    protected override void Build(Yard yard)
    {
        // Cells lie between points, so there is one more ring than rows and one more point than
        // columns.
        IEnumerable<Vector3[]> rings = Enumerable.Range(0, ROWS + 1)
            .Select(i => Enumerable.Range(0, COLUMNS + 1).Select(j => Point(i, j) * yard.Scale).ToArray());
        // The skin stays open, since each ring is only an arch from one side over the top to the
        // other.
        var skin = new Skin([.. rings], false);
        foreach ((int i, int j) in skin.Cells)
        {
            // The outermost columns and one row across make the frame; the other cells are glass,
            // or whatever tone the template names.
            Paint paint = j is 0 or COLUMNS - 1 || i == 2 ? yard.Livery[Tone.Dark].Shade(0.7f) : yard.Livery[m_tone];
            yard.Mesh.Quad(skin[i, j], skin[i + 1, j], skin[i + 1, j + 1], skin[i, j + 1], skin.Centre(i, j), paint,
                normals: skin.Bent(i, j));
        }
    }

    private Vector3 Point(int row, int column)
    {
        float along = row / (float)ROWS;
        // The inner power moves the fullest place to about 0.4 of the length from the back, where
        // along to the power 0.75 is 0.5. Max is needed because the sine of a rounded pi can fall
        // just below 0, and a fractional power of that is not a number.
        float swell = MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * MathF.Pow(along, 0.75f))), 0.7f);
        (float sin, float cos) = MathF.SinCos(MathF.PI * column / COLUMNS);
        // The cosine spans -1 to 1 and is halved, while the sine only spans 0 to 1, so the size is
        // the full width, height and length.
        return Vector3.Scale(new Vector3(cos * swell / 2, sin * swell, along - 0.5f), m_size);
    }
}

/// <summary>A house with lit windows, a bridge under a visor on top, and aerials.</summary>
public sealed class TowerPart(TemplateNode node) : HullPart(node)
{
    /// <summary>
    /// Not scaled with the tower, so aerials keep their thickness at any size.
    /// </summary>
    private const float WHIP = 0.014f;

    private static readonly Paint s_window = new(new Color(1, 0.85f, 0.6f), 0.9f, 0.8f);

    private readonly Vector3 m_size = node.Take("size", new Vector3(0.16f, 0.16f, 0.3f));

    protected override void Build(Yard yard)
    {
        Vector3 size = m_size * yard.Scale;
        Paint plain = yard.Livery[Tone.Base], dark = yard.Livery[Tone.Dark], metal = yard.Livery[Tone.Metal];
        Stand(0, 0, new Vector3(1.1f, 0.1f, 1.1f), 0.95f, metal);
        Stand(0, 0.08f, new Vector3(1, 0.46f, 1), 0.82f, plain);
        // Each strip runs right through the house and shows only at its ends. At its floor, 0.28,
        // the tapering house is about 0.92 wide, so a strip of 0.935 just stands out.
        for (int i = -1; i <= 1; i++)
            Stand(i * 0.24f, 0.28f, new Vector3(0.935f, 0.09f, 0.1f), 0.96f, s_window);
        Stand(0.02f, 0.54f, new Vector3(0.92f, 0.05f, 0.94f), 1, metal);
        Stand(0.06f, 0.59f, new Vector3(0.72f, 0.26f, 0.62f), 0.95f, dark);
        Stand(0.06f, 0.68f, new Vector3(0.73f, 0.1f, 0.4f), 0.98f, s_window);
        // These run lengthwise and show at front and back: 0.63 is a little deeper than the
        // bridge's 0.62. Steps of 0.21 leave gaps of 0.04 between panes 0.17 wide.
        for (int i = -1; i <= 1; i++)
            Stand(0.06f, 0.68f, new Vector3(0.17f, 0.1f, 0.63f), 0.98f, s_window, i * 0.21f);
        Stand(0.08f, 0.84f, new Vector3(0.84f, 0.08f, 0.76f), 0.9f, plain);

        // The mast; then its yards and lamp, a whip beside it, and the eye of the radar.
        float top = size.y * 0.9f, mast = size.y * 0.87f;
        // The roof ends at 0.84 + 0.08 = 0.92 of the height, so what stands at 0.9 is sunk into it
        // a little and shows no gap.
        var foot = new Vector3(0, top, -size.z * 0.12f);
        yard.Mesh.Block(foot, Quaternion.identity, new Vector3(0.045f, mast, 0.055f), 0.3f, metal);
        // Marks where the trim begins. The mast is already built and stays out of it; all that
        // follows up to MakeTrim belongs to it.
        int first = yard.Mesh.Corners.Count;
        foreach ((float height, float width) in ((float, float)[])[(0.45f, 0.62f), (0.7f, 0.36f)])
            yard.Mesh.Block(foot + Vector3.up * (mast * height), Quaternion.identity, new Vector3(size.x * width, WHIP, WHIP), 1, metal);
        yard.Mesh.Block(foot + Vector3.up * mast, Quaternion.identity, Vector3.one * 0.03f, 0.8f, yard.Livery.Light(1));
        // The negative angle leans the whip backward.
        yard.Mesh.Block(new Vector3(size.x * 0.3f, top, -size.z * 0.2f), Quaternion.Euler(-12, 0, 0),
            new Vector3(WHIP, top * 0.8f, WHIP), 0.4f, metal);
        float eye = size.x * 0.13f;
        // The centre is one radius above the top, so the rim just touches it.
        yard.Mesh.Lathe(new Vector3(-size.x * 0.22f, top + eye, size.z * 0.16f), 7, (-eye, 0, metal), (0, eye, metal),
            (eye * 0.3f, eye, dark), (0, eye * 0.3f, dark));
        yard.Mesh.MakeTrim(first);

        // Places and shares are fractions of the tower's size: aside of its width, floor of its
        // height, ahead of its length.
        void Stand(float ahead, float floor, Vector3 share, float taper, Paint paint, float aside = 0) => yard.Mesh.Block(
            Vector3.Scale(size, new Vector3(aside, floor, ahead)), Quaternion.identity, Vector3.Scale(size, share), taper, paint);
    }
}

/// <summary>A plain block that stands on its place: hatches, crates, masts; in the tone "glow" a lamp.</summary>
public sealed class BlockPart(TemplateNode node) : HullPart(node)
{
    private readonly Vector3 m_size = node.Take("size", Vector3.one * 0.05f);
    private readonly float m_taper = node.Take("taper", 0.8f);
    private readonly Tone m_tone = node.Take("tone", Tone.Dark);

    protected override void Build(Yard yard) =>
        yard.Mesh.Block(default, Quaternion.identity, m_size * yard.Scale, m_taper, yard.Livery[m_tone]);
}

/// <summary>Square beams from point to point: cranes, masts, legs. Strong ones are held by sleeves.</summary>
public sealed class StrutPart(TemplateNode node) : HullPart(node)
{
    private const float LEAST_JOINTED = 0.06f;

    private readonly Vector3[] m_points = [.. Rows(node, "points", 3, "x", "y", "z").Select(row => new Vector3(row[0], row[1], row[2]))];
    private readonly float m_width = node.Take("width", 0.03f);
    private readonly Tone m_tone = node.Take("tone", Tone.Metal);

    /// <summary>
    /// A central strut whose points all have an x of 0 lies in the mirror plane and is its own
    /// image.
    /// </summary>
    protected override bool NeedsImage => !IsCentral || m_points.Any(point => point.x != 0);

    protected override void Build(Yard yard)
    {
        float width = m_width * yard.Scale;
        Paint paint = yard.Livery[m_tone];
        // Pairs each point with the next, so 4 points make 3 beams and a single point makes none.
        foreach ((Vector3 from, Vector3 to) in m_points.Zip(m_points.Skip(1)))
        {
            // LookRotation lays z along the beam, but a block rises along its own y; the quarter
            // turn about x brings y on to the beam.
            Quaternion turn = Quaternion.LookRotation(to - from) * Quaternion.Euler(90, 0, 0);
            float length = Vector3.Distance(from, to) * yard.Scale;
            // The extra half width runs past the point and fills the corner where the next beam
            // turns off.
            yard.Mesh.Block(from * yard.Scale, turn, new Vector3(width, length + width / 2, width), 0.9f, paint);
            // Thin, glowing or short beams go without sleeves. From 4 widths on, the three have
            // room, as each is half a width long.
            if (width < LEAST_JOINTED * yard.Mesh.Grain || paint.Glow > 0 || length < width * 4)
                continue;

            int first = yard.Mesh.Corners.Count;
            // The last sleeve starts 0.8 widths before the end and is 0.5 long, so it stops 0.3
            // short of it, just as the first starts 0.3 in.
            foreach (float place in (float[])[width * 0.3f, length / 2, length - width * 0.8f])
                yard.Mesh.Block(from * yard.Scale + turn * Vector3.up * place, turn, new Vector3(1.35f, 0.5f, 1.35f) * width, 1,
                    yard.Livery[Tone.Metal].Worn(0.1f));
            yard.Mesh.MakeTrim(first);
        }
    }
}

/// <summary>A smooth body turned round z: tanks, dishes, bells, spikes. Each point of the profile may have its own tone.</summary>
public sealed class LathePart(TemplateNode node) : HullPart(node)
{
    private readonly float[][] m_profile = Rows(node, "profile", 2, "z", "radius");
    /// <summary>
    /// An empty list becomes metal, so ToneAt has at least one tone to fall back on.
    /// </summary>
    private readonly Tone[] m_tones = node.Take<Tone[]>("tone", []) is { Length: > 0 } tones ? tones : [Tone.Metal];
    private readonly int m_sides = node.Take("sides", 12);

    protected override void Build(Yard yard)
    {
        List<(float, float, Paint)> profile = [];
        for (int i = 0; i + 1 < m_profile.Length; i++)
        {
            // Paint ends in a clean border; light fades into its neighbours.
            bool fades = ToneAt(i) == Tone.Glow || ToneAt(i + 1) == Tone.Glow;
            // Each stretch adds both its ends, so inner points occur twice and may carry two
            // paints: with the tones base, accent, metal, point 1 ends the first stretch in base
            // and starts the second in accent.
            profile.Add(Point(i, ToneAt(i)));
            profile.Add(Point(i + 1, ToneAt(fades ? i + 1 : i)));
        }
        yard.Mesh.Lathe(default, m_sides, [.. profile]);

        (float, float, Paint) Point(int i, Tone tone) => (m_profile[i][0] * yard.Scale, m_profile[i][1] * yard.Scale, yard.Livery[tone]);
    }

    /// <summary>
    /// The last tone serves all points beyond the list.
    /// </summary>
    private Tone ToneAt(int point) => m_tones[Math.Min(point, m_tones.Length - 1)];
}

/// <summary>A ball: a core, an eye, a lantern.</summary>
public sealed class OrbPart(TemplateNode node) : HullPart(node)
{
    private const int ROWS = 8;

    private readonly float m_radius = node.Take("radius", 0.1f);
    private readonly Tone m_tone = node.Take("tone", Tone.Glow);

    /// <summary>
    /// The angle goes from 0 to pi in 8 steps, from the pole at the back, where the radius is 0,
    /// over the widest ring at row 4 to the pole in front.
    /// </summary>
    protected override void Build(Yard yard) => yard.Mesh.Lathe(default, 12,
    [
        .. from row in Enumerable.Range(0, ROWS + 1)
           let angle = MathF.SinCos(MathF.PI * row / ROWS)
           select (-angle.Cos * m_radius * yard.Scale, angle.Sin * m_radius * yard.Scale, yard.Livery[m_tone]),
    ]);
}

/// <summary>Only a named place, for what the game attaches.</summary>
public sealed class AnchorPart(TemplateNode node) : HullPart(node)
{
    private readonly string m_kind = node.Take("kind") ?? "muzzle";
    private readonly float m_radius = node.Take("radius", 0.05f);

    /// <summary>
    /// Adds no surface, only the anchor at the part's origin.
    /// </summary>
    protected override void Build(Yard yard) => yard.Mesh.Anchors.Add(new MeshAnchor(m_kind, default, m_radius * yard.Scale));
}
