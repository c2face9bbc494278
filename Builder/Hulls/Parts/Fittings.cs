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
        yard.Mesh.Lathe(default, m_sides, (r * 1.1f, 0, yard.Livery.Light(1)), (r * 0.9f, r * 0.62f, yard.Livery.Light(0.55f)),
            (0, r * 0.9f, dark with { Glow = 0.03f }), (-r * 0.12f, r, metal.Worn(0.3f)), (r * 0.12f, r * 1.12f, metal),
            (r * 1.9f, r * 0.95f, dark));
        yard.Mesh.Anchors.Add(new MeshAnchor("nozzle", default, r));
    }
}

/// <summary>A barrel along z. It leaves the anchor "muzzle".</summary>
public sealed class GunPart(TemplateNode node) : HullPart(node)
{
    private readonly float m_length = node.Take("length", 0.5f), m_calibre = node.Take("calibre", 0.02f);

    public static void Barrel(Yard yard, Vector3 at, float length, float calibre)
    {
        Paint metal = yard.Livery[Tone.Metal], dark = metal.Shade(0.5f);
        yard.Mesh.Lathe(at, 5, (0, calibre * 1.7f, dark), (length * 0.35f, calibre * 1.6f, metal), (length * 0.4f, calibre, dark),
            (length * 0.8f, calibre, metal), (length * 0.82f, calibre * 1.45f, metal), (length, calibre * 1.45f, metal.Worn(0.3f)),
            (length * 0.97f, 0, dark.Shade(0.3f)));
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
        yard.Mesh.Block(Vector3.up * (s * 0.3f), Quaternion.identity, new Vector3(1.1f, 0.55f, 1.3f) * s, 0.66f, livery[Tone.Dark],
            livery[Tone.Base]);
        for (int i = 0; i < m_barrels; i++)
            GunPart.Barrel(yard, new Vector3((i + 0.5f) / m_barrels - 0.5f, 0.55f, 0.4f) * s, s * 1.6f, s * 0.095f);
    }
}

/// <summary>A faceted drop of glass in a frame.</summary>
public sealed class CanopyPart(TemplateNode node) : HullPart(node)
{
    private const int ROWS = 5, COLUMNS = 8;

    private readonly Vector3 m_size = node.Take("size", new Vector3(0.16f, 0.09f, 0.4f));
    private readonly Tone m_tone = node.Take("tone", Tone.Glass);

    protected override void Build(Yard yard)
    {
        IEnumerable<Vector3[]> rings = Enumerable.Range(0, ROWS + 1)
            .Select(i => Enumerable.Range(0, COLUMNS + 1).Select(j => Point(i, j) * yard.Scale).ToArray());
        var skin = new Skin([.. rings], false);
        foreach ((int i, int j) in skin.Cells)
        {
            Paint paint = j is 0 or COLUMNS - 1 || i == 2 ? yard.Livery[Tone.Dark].Shade(0.7f) : yard.Livery[m_tone];
            yard.Mesh.Quad(skin[i, j], skin[i + 1, j], skin[i + 1, j + 1], skin[i, j + 1], skin.Centre(i, j), paint);
        }
    }

    private Vector3 Point(int row, int column)
    {
        float along = row / (float)ROWS;
        float swell = MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * MathF.Pow(along, 0.75f))), 0.7f);
        (float sin, float cos) = MathF.SinCos(MathF.PI * column / COLUMNS);
        return Vector3.Scale(new Vector3(cos * swell / 2, sin * swell, along - 0.5f), m_size);
    }
}

/// <summary>A bridge with a lit band and a mast.</summary>
public sealed class TowerPart(TemplateNode node) : HullPart(node)
{
    private static readonly Paint s_band = new(new Color(1, 0.85f, 0.6f), 0.9f, 0.8f);

    private readonly Vector3 m_size = node.Take("size", new Vector3(0.16f, 0.16f, 0.3f));

    protected override void Build(Yard yard)
    {
        Vector3 size = m_size * yard.Scale;
        Livery livery = yard.Livery;
        Storey(0, new Vector3(1, 0.55f, 1), 0.8f, livery[Tone.Base]);
        Storey(0.55f, new Vector3(0.95f, 0.32f, 0.5f), 0.9f, livery[Tone.Dark], livery[Tone.Base]);
        Storey(0.69f, new Vector3(0.94f, 0.09f, 0.5f), 0.98f, s_band);
        var mast = new Vector3(0.05f, size.y * 0.9f, 0.06f);
        yard.Mesh.Block(new Vector3(0, size.y * 0.87f, -size.z * 0.12f), Quaternion.identity, mast, 0.3f, livery[Tone.Metal]);

        void Storey(float floor, Vector3 share, float taper, Paint paint, Paint? top = null) =>
            yard.Mesh.Block(Vector3.up * (floor * size.y), Quaternion.identity, Vector3.Scale(size, share), taper, paint, top);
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

/// <summary>Square beams from point to point: cranes, masts, legs.</summary>
public sealed class StrutPart(TemplateNode node) : HullPart(node)
{
    private readonly Vector3[] m_points = [.. Rows(node, "points", 3, "x", "y", "z").Select(row => new Vector3(row[0], row[1], row[2]))];
    private readonly float m_width = node.Take("width", 0.03f);
    private readonly Tone m_tone = node.Take("tone", Tone.Metal);

    protected override bool NeedsImage => !IsCentral || m_points.Any(point => point.x != 0);

    protected override void Build(Yard yard)
    {
        foreach ((Vector3 from, Vector3 to) in m_points.Zip(m_points.Skip(1)))
        {
            Vector3 size = new Vector3(m_width, Vector3.Distance(from, to) + m_width / 2, m_width) * yard.Scale;
            yard.Mesh.Block(from * yard.Scale, Quaternion.FromTo(Vector3.up, to - from), size, 0.9f, yard.Livery[m_tone]);
        }
    }
}

/// <summary>A smooth body turned round z: tanks, dishes, bells, spikes. Each point of the profile may have its own tone.</summary>
public sealed class LathePart(TemplateNode node) : HullPart(node)
{
    private readonly float[][] m_profile = Rows(node, "profile", 2, "z", "radius");
    private readonly Tone[] m_tones = node.Take<Tone[]>("tone", []) is { Length: > 0 } tones ? tones : [Tone.Metal];
    private readonly int m_sides = node.Take("sides", 12);

    protected override void Build(Yard yard)
    {
        for (int i = 0; i + 1 < m_profile.Length; i++)
        {
            // Paint ends in a clean border; light fades into its neighbours.
            bool fades = ToneAt(i) == Tone.Glow || ToneAt(i + 1) == Tone.Glow;
            yard.Mesh.Lathe(default, m_sides, Point(i, ToneAt(i)), Point(i + 1, ToneAt(fades ? i + 1 : i)));
        }

        (float, float, Paint) Point(int i, Tone tone) => (m_profile[i][0] * yard.Scale, m_profile[i][1] * yard.Scale, yard.Livery[tone]);
    }

    private Tone ToneAt(int point) => m_tones[Math.Min(point, m_tones.Length - 1)];
}

/// <summary>A ball: a core, an eye, a lantern.</summary>
public sealed class OrbPart(TemplateNode node) : HullPart(node)
{
    private const int ROWS = 7;

    private readonly float m_radius = node.Take("radius", 0.1f);
    private readonly Tone m_tone = node.Take("tone", Tone.Glow);

    protected override void Build(Yard yard) => yard.Mesh.Lathe(default, ROWS * 2,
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

    protected override void Build(Yard yard) => yard.Mesh.Anchors.Add(new MeshAnchor(m_kind, default, m_radius * yard.Scale));
}
