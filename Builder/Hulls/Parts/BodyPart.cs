/*
 * Sweeps an outline through rings along z to make the skin of a hull or pod, then plates, closes
 * and furnishes it. The template is read into fields once, and Build works in a fixed order:
 * divide the rings, wrap them in a Skin, let Plating cover it, close the ends. The plate tops that
 * Plating returns drive the rest: machinery goes on open plates, windows on others, and greebles
 * on a few picked by chance. ToneAt colours a spot by the first PaintZone that holds it, or else
 * by its height.
 */
namespace Builder;

/// <summary>A plated volume through rings along z: a hull on the mirror plane, or a pod beside it.</summary>
public sealed class BodyPart(TemplateNode node) : HullPart(node)
{
    private const float BELLY_FROM = 0.68f, WINDOW_STEP = 0.09f, PIPE = 0.018f;

    private static readonly Paint s_window = new(new Color(1, 0.83f, 0.55f), 0.2f);

    /// <summary>
    /// Fractions that Place multiplies by the measures of a ring. For a central body they run down
    /// one side only, from spine to keel.
    /// </summary>
    private readonly float[][] m_outline = Rows(node, "outline", 2, "x", "y");
    private readonly float[][] m_rings = Rows(node, "rings", 4, "z", "width", "top", "bottom", "shift", "rise");
    private readonly PaintZone[] m_zones = Zones(node);
    /// <summary>
    /// The lower limit keeps a cell of 0 from dividing by zero when Build counts rows.
    /// </summary>
    private readonly float m_cell = MathF.Max(0.05f, node.Take("cell", 0.3f));
    private readonly bool m_windows = node.Take("windows", false);
    private readonly int m_greebles = node.Take("greebles", 3);
    private readonly bool m_hasLids = node.Take("lids", false);

    protected override bool BuildsHalf => IsCentral;

    protected override void Build(Yard yard)
    {
        Vector2[] outline = [.. m_outline.Select(point => new Vector2(point[0], point[1]))];
        // A pod needs its whole outline, so the points between the first and the last are repeated
        // backwards with x negated. Leaving out both ends keeps spine and keel from being doubled:
        // 5 points become 8.
        if (!IsCentral)
            outline = [.. outline, .. outline[1..^1].Reverse().Select(point => point with { x = -point.x })];
        // Lengths are scaled before they are divided by the cell, so a larger hull asks for more
        // rows, not longer ones: rings 0.9 apart ask for 3 cells of 0.3 at scale 1, and 6 at scale
        // 2.
        List<float[]> rings = Divide(m_rings, (a, b) => Mathf.RoundToInt((b[0] - a[0]) * yard.Scale / m_cell));
        var skin = new Skin([.. rings.Select(ring => Array.ConvertAll(outline, point => Place(ring, point) * yard.Scale))], !IsCentral);

        List<PlateTop> plates = new Plating(yard, skin, yard.Plates, (along, around) => yard.Livery[ToneAt(along, around)]).Cover();
        Paint lid = yard.Livery[Tone.Metal].Shade(0.55f);
        if (m_hasLids)
        {
            yard.Mesh.Lid(skin.Ring(0), Vector3.back, lid);
            yard.Mesh.Lid(skin.Ring(^1), Vector3.forward, lid);
        }
        else
        {
            yard.Mesh.Cap(skin.Ring(0), !skin.Closed, Vector3.back, lid);
            yard.Mesh.Cap(skin.Ring(^1), !skin.Closed, Vector3.forward, lid);
        }
        // Half a hull without its mirror image would be open along the cut. Quads from the first
        // column to the last close it, facing left.
        for (int row = 0; IsCentral && yard.Halved && row < skin.Rows; row++)
        {
            Paint bulkhead = lid.Shade(row % 2 == 0 ? 0.8f : 1.25f);
            yard.Mesh.Quad(skin[row, 0], skin[row + 1, 0], skin[row + 1, skin.Columns], skin[row, skin.Columns], Vector3.left, bulkhead);
        }

        // A sign takes the place of windows, but not that of machinery.
        foreach (PlateTop plate in plates)
        {
            if (plate.Kind == PanelKind.Open)
                Machinery(yard, plate);
            else if (m_windows)
                Windows(yard, plate);
        }
        yard.Mesh.KeepClear(plates);
        Greebles(yard, plates);
    }

    // The comma keeps the words of a single zone together.
    private static PaintZone[] Zones(TemplateNode node) =>
        node.Take("zones") is { } text
            && node.TryParse(node.tag.Find("zones")! with { value = text + "," }, out PaintZone[] zones) ? zones : [];

    /// <summary>
    /// Points above 0 grow by top and the others by bottom, which is thus a positive depth. With
    /// bottom 0.3 and rise 0.05, a y of -0.5 lands at -0.1.
    /// </summary>
    private static Vector3 Place(float[] ring, Vector2 point) =>
        new(ring[4] + point.x * ring[1], ring[5] + point.y * (point.y > 0 ? ring[2] : ring[3]), ring[0]);

    private static void Machinery(Yard yard, PlateTop plate)
    {
        Paint metal = yard.Livery[Tone.Metal];
        var size = new Vector3(plate.Width / 2, yard.Between(0.03f, 0.06f), plate.Length * yard.Between(0.15f, 0.4f));
        // The foot moves by at most 0.25 of the length and half the block is at most 0.2, so it
        // ends within 0.45 of the centre and stays on the plate.
        Vector3 foot = plate.Centre + plate.Turn * Vector3.forward * (plate.Length * yard.Between(-0.25f, 0.25f));
        yard.Mesh.Block(foot, plate.Turn, size, 0.85f, metal.Shade(0.4f), metal.Shade(0.6f));
    }

    private static void Windows(Yard yard, PlateTop plate)
    {
        Vector3 normal = plate.Turn * Vector3.up;
        // Only plates that look sideways get windows, not decks, bellies or faces that look fore
        // or aft.
        if (MathF.Abs(normal.y) > 0.75f || MathF.Abs(normal.z) > 0.6f || yard.Chance(0.45f))
            return;

        // Those of a station have to be seen from farther away, and there are more of them.
        float size = MathF.Sqrt(yard.Mesh.Grain);
        // At grain 1 a plate 0.4 long takes (0.4 - 0.08) / 0.09, cut down to 3. If the plate is
        // shorter than 0.08, the loop does not run.
        int count = (int)MathF.Min(4 * size, (plate.Length - 0.08f) / (WINDOW_STEP * size));
        Vector3 along = plate.Turn * Vector3.forward, u = along * (0.025f * size), v = plate.Turn * Vector3.right * (0.014f * size);
        for (int k = 0; k < count; k++)
        {
            // Subtracting half of count - 1 centres the row: 3 windows stand at -1, 0 and 1 steps.
            Vector3 at = plate.Centre + normal * HullMesh.WINDOW_LIFT + along * ((k - (count - 1) / 2f) * WINDOW_STEP * size);
            if (yard.Chance(0.8f))
                yard.Mesh.Quad(at - u - v, at + u - v, at + u + v, at - u + v, normal, s_window with { Glow = yard.Between(0.55f, 1) });
        }
    }

    private void Greebles(Yard yard, List<PlateTop> plates)
    {
        // Asking for a glow of 0 leaves out striped plates too, as theirs is below 0.
        PlateTop[] roomy = [.. plates.Where(plate => plate is { Kind: not PanelKind.Open, Paint.Glow: 0, Length: > 0.12f, Width: > 0.1f })];
        yard.Random.Shuffle(roomy);
        foreach (PlateTop plate in roomy.Take(m_greebles))
            Box(yard, plate);
    }

    /// <summary>A box, perhaps with a lamp on it, or with a pipe that runs on to the plate's ends.</summary>
    private static void Box(Yard yard, PlateTop plate)
    {
        var size =
            new Vector3(plate.Width * yard.Between(0.25f, 0.5f), yard.Between(0.025f, 0.06f), plate.Length * yard.Between(0.3f, 0.6f));
        Paint paint = yard.Livery[yard.Chance(0.5f) ? Tone.Metal : Tone.Dark];
        Stand(Vector3.zero, size, 0.72f, paint);
        // A draw of 2 leaves the box bare.
        switch (yard.Random.Next(3))
        {
            case 0:
                Stand(new Vector3(0, size.y, size.z * 0.25f), Vector3.one * PIPE, 0.8f, yard.Livery.Light(1));
                break;
            case 1:
                Stand(new Vector3(size.x * 0.25f, 0, 0), new Vector3(PIPE, PIPE, plate.Length * 0.9f), 0.98f, yard.Livery[Tone.Metal]);
                break;
        }

        void Stand(Vector3 at, Vector3 extent, float taper, Paint tone) =>
            yard.Mesh.Block(plate.Centre + plate.Turn * at, plate.Turn, extent, taper, tone);
    }

    private Tone ToneAt(float along, float around)
    {
        // Round a pod, around goes down one side and up the other, so it is folded: 0.25 and 0.75
        // both give 0.5, and 0.5 gives the keel, 1.
        float down = IsCentral ? around : 1 - MathF.Abs(around * 2 - 1);
        return Array.Find(m_zones, zone => zone.Holds(along, down))?.Tone ?? (down > BELLY_FROM ? Tone.Dark : Tone.Base);
    }
}

/// <summary>A band of colour on a body: from tail (0) to nose (1), and from spine (0) to keel (1).</summary>
public sealed record PaintZone(Tone Tone, Rect Area)
{
    /// <summary>
    /// A tone alone covers the whole body; two numbers limit it from tail to nose, and four also
    /// from spine to keel.
    /// </summary>
    public static PaintZone Parse(string text)
    {
        var parser = new ValueParser();
        string[] halves = text.Split(' ', 2);
        Rect area = parser.Parse(halves.ElementAtOrDefault(1) ?? "0 1", typeof(float[])) switch
        {
            float[] and [var from, var to] => Rect.MinMax(from, 0, to, 1),
            float[] and [var from, var to, var top, var bottom] => Rect.MinMax(from, top, to, bottom),
            _ => throw new FormatException($"\"{text}\" should read like \"accent 0.6 0.7\" or \"accent 0.6 0.7 0 0.5\""),
        };
        return new PaintZone((Tone)parser.Parse(halves[0], typeof(Tone))!, area);
    }

    /// <summary>
    /// Both borders count as inside, so a zone up to 1 includes the nose. Where zones touch, the
    /// earlier one wins in ToneAt.
    /// </summary>
    public bool Holds(float along, float down) => along >= Area.xMin && along <= Area.xMax && down >= Area.yMin && down <= Area.yMax;
}
