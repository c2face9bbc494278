/*
 * Computes the files of a space scene from the attributes of recipe tags: skies, a reflection
 * room, star quads, tiling mist and planets. Each constructor takes its attributes from the node
 * at once, and Make later turns them into bytes. The picture makers hand Painter a colour function
 * that is called from several threads, so it may only read the fields. Globe and Planet share
 * Terrain for ground and clouds, and differ in whether light is painted in.
 */
namespace Builder;

/// <summary>One tag of a space recipe: it becomes one file.</summary>
public interface ISpaceArt
{
    /// <summary>
    /// With its dot, since it is appended directly to the tag's name to form the file name.
    /// </summary>
    string Extension { get; }

    /// <summary>
    /// The bytes are cached under the text of the tag and the palette, so they must depend on
    /// nothing else that can vary between runs.
    /// </summary>
    byte[] Make();
}

/// <summary>The far sky: clouds in two hues, dark dust, a bright heart. Stars are drawn apart, to stay sharp.</summary>
public sealed class Clouds(TemplateNode node) : ISpaceArt
{
    private readonly Color m_deep = node.Take("deep", Color.black), m_first = node.Take("first", Color.black);
    private readonly Color m_second = node.Take("second", Color.black), m_heart = node.Take("heart", Color.black);
    private readonly Vector3 m_heartAt = node.Take("heartAt", Vector3.forward).normalized;
    private readonly int m_seed = node.Take("seed", 1), m_size = node.Take("size", 512);

    public string Extension => ".cube";

    public byte[] Make() => Painter.Sky(m_size, ColorTowards);

    private Color ColorTowards(Vector3 direction)
    {
        Vector3 point = direction * 1.5f;
        // Taking off the middle, 0.5, lets the warp push either way, by at most 0.55 along each
        // axis after the factor 1.1. Bending the point before the later fields are read makes
        // clouds, veins and dust swirl together.
        Vector3 warp = new Vector3(Field(point, 4, 0), Field(point, 4, 9), Field(point, 3, 17)) - Vector3.one * 0.5f;
        point += warp * 1.1f;
        float first = Noise.Step(0.4f, 0.8f, Field(point * 1.9f, 7, 30));
        float second = Noise.Step(0.46f, 0.8f, Field(point * 1.5f, 6, 50));
        float veins = MathF.Pow(Noise.Veins(point * 1.6f, 5, m_seed + 70), 3);
        float fibres = MathF.Pow(Noise.Veins(point * 6 + warp * 3, 5, m_seed + 110), 2);
        // Both vectors have length 1, so this is a cosine. The seventh power keeps the glow
        // narrow: 60 degrees away it is 0.5^7, under 0.01. Without the Max, the odd power would
        // give negative light on the far side.
        float heart = MathF.Pow(MathF.Max(0, Vector3.Dot(direction, m_heartAt)), 7);
        Color color = m_deep
            + m_first * (first * (0.5f + 0.9f * heart) * (0.6f + fibres))
            + m_second * (second * (0.6f + 0.8f * veins) * (0.6f + 0.9f * fibres))
            + m_heart * (heart * (0.2f + 0.7f * veins + 0.5f * first) * (0.8f + 0.5f * fibres));
        // Dust multiplies the finished colour and leaves at least 0.3 of it, so it darkens the
        // heart as well as the clouds.
        return (color * (1 - 0.7f * Noise.Step(0.46f, 0.68f, Field(point * 3.4f, 7, 90)))).WithAlpha(1);
    }

    /// <summary>
    /// Octaves uses one seed per octave, counting up from the one given. Layer numbers must
    /// therefore lie further apart than the octaves read: layer 30 with 7 octaves uses 30 to 36,
    /// and the next begins at 50.
    /// </summary>
    private float Field(Vector3 point, int octaves, int layer) =>
        Noise.Layers(point + Vector3.one * (layer * 0.37f), octaves, m_seed + layer);
}

/// <summary>
/// What polished hulls mirror. Not the sky but a photographer's studio: a dark room, a warm soft box, a cold strip opposite.
/// </summary>
public sealed class Studio(TemplateNode node) : ISpaceArt
{
    private const int SIZE = 32;

    private readonly Vector3 m_key = node.Take("key", Vector3.up).normalized;
    private readonly Color m_room = node.Take("room", new Color(0.16f, 0.22f, 0.3f));

    public string Extension => ".cube";

    public byte[] Make() => Painter.Cube(SIZE, direction =>
    {
        // The strip is full within 0.02 of height 0.12 and gone 0.12 away from it; the bounds run
        // downwards. The flattened key is not made unit length again, so a steeper key weakens the
        // strip, and a key straight up, the default, leaves none.
        float strip = Noise.Step(0.12f, 0.02f, MathF.Abs(direction.y - 0.12f)) * Noise.Step(0.1f, 0.8f,
            -Vector3.Dot(direction, m_key with { y = 0 }));
        Color light = m_room * (0.3f + 0.7f * Noise.Step(-0.4f, 0.9f, direction.y))
            + new Color(1, 0.93f, 0.82f) * Noise.Step(0.72f, 0.93f, Vector3.Dot(direction, m_key))
            + new Color(0.35f, 0.5f, 0.62f) * strip;
        return light.WithAlpha(1);
    });
}

/// <summary>Quads on the unit sphere, few of them bright. The second texture coordinate says how strong their rays are.</summary>
public sealed class Stars(TemplateNode node) : ISpaceArt
{
    private static readonly Vector2[] s_corners = [new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)];
    /// <summary>
    /// Two triangles that share the diagonal from corner 0 to corner 2; the order of s_corners
    /// matters to them.
    /// </summary>
    private static readonly int[] s_triangles = [0, 1, 2, 0, 2, 3];

    private readonly int m_count = node.Take("count", 6000), m_seed = node.Take("seed", 1);

    public string Extension => ".mesh";

    public byte[] Make()
    {
        Vertex[] corners = [.. Enumerable.Range(0, m_count).SelectMany(Star)];
        var mesh = new Mesh
        {
            vertices = [.. corners.Select(corner => corner.position)],
            uvs = [.. corners.Select(corner => corner.uv)],
            uvs2 = [.. corners.Select(corner => corner.uv2)],
            colors = [.. corners.Select(corner => corner.color)],
        };
        // Star yields four vertices for each number in turn, so star n owns 4n to 4n + 3. Index 8
        // belongs to star 1 and becomes 4 + s_triangles[2] = 6.
        mesh.SetTriangles([.. Enumerable.Range(0, m_count * 6).Select(i => i / 6 * 4 + s_triangles[i % 6])], 0);
        return MeshFile.Write(mesh);
    }

    private IEnumerable<Vertex> Star(int number)
    {
        // The arcsine spreads the stars evenly by height, and so evenly over the sphere. An even
        // spread of the angle itself would crowd them at the poles.
        var turn = Quaternion.Euler(MathF.Asin(Chance(0) * 2 - 1) * Mathf.RAD_TO_DEG, Chance(1) * 360, 0);
        // The high power leaves few bright stars: to pass 0.7 the chance must exceed about 0.975,
        // which is one star in forty. Those get rays and a quad 3.5 times as large to hold them.
        float bright = MathF.Pow(Chance(2), 14);
        int rays = bright > 0.7f ? 1 : 0;
        float size = (0.0012f + bright * 0.0018f) * (1 + rays * 2.5f);
        Color tint =
            Color.Lerp(new Color(0.65f, 0.8f, 1), new Color(1, 0.82f, 0.62f), Chance(3)) * (0.25f + 0.45f * Chance(4) + 0.6f * bright);
        return s_corners.Select(
            corner => new Vertex(turn * new Vector3(corner.x * size, corner.y * size, 1), corner, tint, new Vector2(rays, 0)));

        // Each purpose hashes apart, so position, brightness and tint are independent. A new use
        // needs a number of its own, or it would follow one of these.
        float Chance(int purpose) => Noise.Hash(number, purpose, 0, m_seed);
    }
}

/// <summary>Sheets of cloud for a picture that repeats in both directions: masses in red, fibres in green, dust in blue.</summary>
public sealed class Mist(TemplateNode node) : ISpaceArt
{
    private const float CELLS = 5;

    private readonly int m_seed = node.Take("seed", 1), m_size = node.Take("size", 512);

    public string Extension => ".png";

    public byte[] Make() => Painter.Flat(m_size, m_size, (x, y) => new Color(
        Noise.Step(0.3f, 0.75f, Repeating(x, y, (point, seed) => Noise.Layers(point, 7, seed), 0)),
        Noise.Step(0.1f, 0.7f, Repeating(x, y, (point, seed) => MathF.Pow(Noise.Veins(point * 1.3f, 6, seed), 2), 20)),
        Noise.Step(0.48f, 0.7f, Repeating(x, y, (point, seed) => Noise.Layers(point * 1.7f, 7, seed), 40))));

    /// <summary>Four copies fade into each other across the picture, so that its opposite edges meet. Their contrast is kept.</summary>
    private float Repeating(float x, float y, Func<Vector3, int, float> field, int layer)
    {
        float u = x / 2 + 0.5f;
        float v = y / 2 + 0.5f;
        float sum = 0;
        float squares = 0;
        for (int copy = 0; copy < 4; copy++)
        {
            int right = copy & 1;
            int up = copy >> 1;
            float weight = (right == 1 ? u : 1 - u) * (up == 1 ? v : 1 - v);
            // A copy on the right is shifted by one whole picture. At u = 0 only the left copies
            // have weight and read x = 0; at u = 1 only the right ones do, and they read 0 too.
            // That is why opposite edges are equal.
            var warp = new Vector3((u - right) * CELLS, (v - up) * CELLS, layer);
            warp += new Vector3(Noise.Layers(warp, 4, m_seed + 60), Noise.Layers(warp, 4, m_seed + 70), 0) * 1.4f;
            sum += weight * (field(warp, m_seed + layer) - 0.5f);
            squares += weight * weight;
        }

        // Averaging independent copies flattens them, and the root undoes it. In the middle four
        // weights of 0.25 give squares of 0.25, so the deviation is doubled; in a corner one copy
        // counts alone and stays unchanged. The result can leave 0 to 1, which Noise.Step clamps
        // for the callers.
        return 0.5f + sum / MathF.Sqrt(squares);
    }
}

/// <summary>The ground and the weather of a planet, whatever light falls on them.</summary>
internal sealed class Terrain(TemplateNode node)
{
    private static readonly Color s_cloud = new(0.92f, 0.94f, 1);

    private readonly Color m_sea = node.Take("sea", Color.blue), m_land = node.Take("land", Color.gray);
    private readonly float m_bands = node.Take("bands", 1f), m_clouds = node.Take("clouds", 0.7f), m_towns = node.Take("towns", 1f);
    private readonly int m_seed = node.Take("seed", 1);

    /// <param name="light">Where it comes from, for the shadows of mountains and clouds.</param>
    /// <param name="towns">How many lamps burn there at night.</param>
    public Color ColorAt(Vector3 normal, Vector3 light, out float towns)
    {
        Vector3 point = normal * 1.7f + Vector3.forward * 3;
        var warp = new Vector3(Noise.Layers(point * 1.5f, 5, m_seed), Noise.Layers(point * 1.5f, 5, m_seed + 20), 0);
        // More bands squeeze the ground in height and stretch it sideways: with 3, shapes become
        // nine times as wide for their height. With 1 nothing is stretched.
        Vector3 terrain = Vector3.Scale(point, new Vector3(1 / m_bands, m_bands, 1 / m_bands)) * 1.6f + warp * 1.2f;
        float height = Noise.Layers(terrain, 8, m_seed + 5);
        // With 1 band the coast lies between heights 0.488 and 0.512. With 3 the half-width is
        // 0.324, and sea and land blend over most of the range.
        float shore = 0.012f * m_bands * m_bands * m_bands; // giants have no coasts
        float land = Noise.Step(0.5f - shore, 0.5f + shore, height);
        // Compares the height with that of a point slightly nearer the light: if that one is
        // higher, the slope faces away and darkens. Both samples must use the same octaves and
        // seed, or the difference would be no slope.
        float relief = 1 + (height - Noise.Layers(terrain + light * 0.015f, 8, m_seed + 5)) * 14 / m_bands;
        var ground = Color.Lerp(m_sea * (0.6f + 0.9f * Noise.Step(0.3f, 0.52f, height)), m_land * (relief * (0.2f + 1.3f * height)), land);

        Vector3 weather = Vector3.Scale(point, new Vector3(1.8f, 3.6f, 1.8f)) + warp * 3;
        float cloud = Cloud(weather);
        // The fifth power leaves single lamps out of fine noise: 0.9 keeps 0.59, but 0.5 only
        // 0.03. The other factors confine them to veins on low land that no cloud covers. The
        // seeds 3 and 8 are fixed, so m_seed moves the land under the lamps, not their pattern.
        towns = MathF.Pow(Noise.Value(point * 190, 3), 5) * Noise.Step(0.45f, 0.8f, Noise.Veins(point * 7, 4, 8))
            * Noise.Step(0.62f, 0.5f, height) * land * m_towns * (1 - cloud);
        return Color.Lerp(ground * (1 - 0.5f * Cloud(weather + light * 0.06f)), s_cloud, cloud);
    }

    private float Cloud(Vector3 point) => Noise.Step(0.5f, 0.76f, Noise.Layers(point, 7, m_seed + 40)) * m_clouds;
}

/// <summary>A planet's ground all round, lit in the scene. The more lamps burn somewhere at night, the smaller is its alpha.</summary>
public sealed class Globe(TemplateNode node) : ISpaceArt
{
    private readonly Terrain m_terrain = new(node);
    private readonly int m_size = node.Take("size", 256);

    public string Extension => ".cube";

    public byte[] Make() => Painter.Cube(m_size, direction =>
    {
        Color ground = m_terrain.ColorAt(direction, new Vector3(-0.6f, 0.6f, -0.5f), out float towns);
        // Alpha runs from 1 without lamps down to 0.25, which is reached when towns is a third.
        return ground.WithAlpha(1 - 0.75f * Mathf.Clamp01(towns * 3));
    });
}

/// <summary>
/// A ready-lit planet for one quad, with air round its edge; premultiplied. Its light is given as the picture has it, z inwards.
/// </summary>
public sealed class Planet(TemplateNode node) : ISpaceArt
{
    /// <summary>
    /// Half the picture's width in planet radii, which leaves room for the air. A quad must be this
    /// much larger than the planet it shows.
    /// </summary>
    public const float MARGIN = 1.12f;

    private static readonly Color s_lamps = new(1, 0.66f, 0.3f), s_dusk = new(1, 0.45f, 0.2f);

    private readonly Terrain m_terrain = new(node);
    private readonly Color m_air = node.Take("air", Color.black);
    private readonly Vector3 m_light = node.Take("light", new Vector3(-0.75f, 0.5f, -0.35f)).normalized;
    private readonly int m_size = node.Take("size", 1024);

    public string Extension => ".png";

    public byte[] Make() => Painter.Flat(m_size, m_size, (x, y) => ColorAt(new Vector2(x, y) * MARGIN));

    public Color ColorAt(Vector2 place)
    {
        float radius = place.length;
        // Outside the disc z becomes 0 and the normal is that of the nearest point on the edge, so
        // the air there is lit like the edge below it.
        Vector3 normal = new Vector3(place.x, place.y, -MathF.Sqrt(MathF.Max(0, 1 - radius * radius))).normalized;
        float sun = Vector3.Dot(normal, m_light);
        float cover = Noise.Step(1, 0.996f, radius);
        // The second factor brings the glow to 0 at MARGIN, where the exponential alone would be
        // cut off visibly by the picture's border.
        float halo =
            MathF.Exp(-MathF.Max(0, radius - 0.996f) * 42) * Noise.Step(MARGIN, 1.02f, radius) * (0.08f + Noise.Step(-0.3f, 0.6f, sun));
        // Alpha is the disc's cover alone. The air adds colour without alpha, so with
        // premultiplied blending it brightens what lies behind instead of hiding it.
        return (m_air * (halo * (1 - cover)) + (cover > 0 ? Surface(normal, sun) * cover : Color.clear)).WithAlpha(cover);
    }

    private Color Surface(Vector3 normal, float sun)
    {
        Color ground = m_terrain.ColorAt(normal, m_light, out float towns);
        float day = Noise.Step(-0.15f, 0.7f, sun);
        Color light = Color.Lerp(s_dusk, Color.white, Noise.Step(-0.1f, 0.35f, sun)) * day + m_air * 0.07f;
        // The normal's z is -1 in the middle of the disc and 0 at its edge. So the air thickens
        // towards the edge, while the lamps, seen only where day is below 0.12, fade there.
        return ground * light
            + m_air * (MathF.Pow(1 + normal.z, 2.4f) * (day * 0.9f + 0.1f))
            + s_lamps * (towns * Noise.Step(0.12f, 0, day) * -normal.z * 1.6f);
    }
}
