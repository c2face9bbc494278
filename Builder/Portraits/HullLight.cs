/*
 * Turns a raster hit on a hull into a colour. The constructor draws the mesh once as the key light
 * sees it and keeps the nearness of each sample; Shade then mixes the surface from the triangle's
 * corners, tilts its normal by the detail picture, and asks Sunlit how much of the key light
 * arrives. Colours are reckoned as linear light and go through ToScreen at the end. Shade changes
 * no field, so hits may be shaded in any order.
 */
namespace Builder;

/// <summary>
/// Lights a hull much as the game's hull shader does, but with a fill light and cast shadows, which only a still can afford.
/// </summary>
public sealed class HullLight
{
    private const int SHADOW_SIZE = 640;
    /// <summary>
    /// The distance is in sizes of the hull, far enough for nearly parallel rays. The lift is in
    /// mesh units and is applied along the normal and again towards the light, lest a surface shade
    /// itself.
    /// </summary>
    private const float SHADOW_DISTANCE = 6, SHADOW_LIFT = 0.025f;

    /// <summary>
    /// Unit vectors from the hull towards each light, so that a dot product with a unit normal is a
    /// cosine.
    /// </summary>
    private static readonly Vector3 s_toKey = new Vector3(0.05f, 0.8f, 0.6f).normalized,
        s_toFill = new Vector3(-0.9f, -0.1f, 0.1f).normalized;
    private static readonly Vector3 s_toRim = new Vector3(-0.1f, 0.45f, -0.9f).normalized;
    private static readonly Color s_key = new(2.1f, 1.9f, 1.62f), s_fill = new(0.2f, 0.26f, 0.42f), s_rim = new(0.55f, 1.05f, 1.7f);
    private static readonly Color s_above = new(0.13f, 0.19f, 0.32f), s_below = new(0.07f, 0.05f, 0.1f);

    private static readonly Color s_bareMetal = new(0.22f, 0.22f, 0.22f);

    private readonly Mesh m_mesh;
    private readonly int[] m_triangles;
    private readonly Picture32 m_detail;
    private readonly Lens m_sun;
    private readonly Raster m_shadows;

    public HullLight(Mesh mesh, Picture32 detail)
    {
        m_mesh = mesh;
        m_triangles = mesh.GetTriangles(0);
        m_detail = detail;
        m_sun = new Lens(mesh.vertices, s_toKey, SHADOW_DISTANCE, new Rect(0, 0, SHADOW_SIZE, SHADOW_SIZE));
        m_shadows = new Raster(SHADOW_SIZE, SHADOW_SIZE, Array.ConvertAll(mesh.vertices, m_sun.Project), m_triangles);
    }

    /// <returns>What the eye sees there, and the part of it that shines by itself.</returns>
    public (Color Seen, Color Lamp) Shade(Raster.Hit hit, Vector3 eye)
    {
        (Vector3 position, Vector3 normal, Vector2 uv, Vector2 finish, Color color) = SurfaceAt(hit);
        Color detail = m_detail[Wrap(uv.x, m_detail.width), Wrap(-uv.y, m_detail.height)];
        // A byte of 128 means no tilt: 128 / 255 * 2 - 256 / 255 is 0.
        normal = Lean(hit.First, normal, detail.g * 2 - 256 / 255f, detail.b * 2 - 256 / 255f);
        float open = color.a;
        // Squaring makes stored colour linear; ToScreen's root undoes it. Alpha isn't colour but
        // how open the spot is, and dims the light below.
        Color plain = color * color;
        float clean = 0.65f + 0.35f * Noise.Step(0.4f, 0.75f, open);
        // The sign of finish.y picks its meaning: above 0 it is glow, below 0 stripes. Half of
        // each unit is dark: -1.1 has the fraction 0.9, which is 0.4 from the middle, so it is
        // striped; -1.5 is not.
        bool isStriped = finish.y < 0 && MathF.Abs(finish.y - MathF.Floor(finish.y) - 0.5f) > 0.25f;
        Color paint = plain * (detail.r * 2 * (isStriped ? 0.07f : 1) * clean);
        paint = Color.Lerp(paint, s_bareMetal, Noise.Step(0.72f, 0.85f, detail.r));
        Vector3 toEye = (eye - position).normalized;
        float gloss = Mathf.Clamp01(finish.x * detail.r * 2), glow = MathF.Max(0, finish.y);
        float facing = Facing(normal, toEye), edge = (1 - facing) * (1 - facing) * (1 - facing);

        // Full shadow still leaves 15% of the key light.
        float key = Facing(normal, s_toKey) * (0.15f + 0.85f * Sunlit(position + normal * SHADOW_LIFT)) * (0.4f + 0.6f * open);
        Color ambient = Color.Lerp(s_below, s_above, normal.y / 2 + 0.5f) + s_fill * Facing(normal, s_toFill);
        // From 8 when dull to 512 at full gloss. The factor (power + 8) / 90 brightens a highlight
        // as it narrows: gloss 0.5 gives 64 and 0.8.
        float power = MathF.Pow(2, 3 + 6 * gloss);
        float shine = MathF.Pow(Facing(normal, (s_toKey + toEye).normalized), power) * (power + 8) / 90 * gloss * key;
        float sky = Noise.Step(-0.2f, 1, Vector3.Reflect(-toEye, normal).y) * (0.04f + 0.9f * gloss * gloss * gloss) * open;
        float rim = edge * Mathf.Clamp01(Vector3.Dot(normal, s_toRim) + 0.3f) * open;
        Color lit = paint * (ambient * (open * open) + s_key * key) + s_key * shine + s_above * sky + s_rim * rim;

        var core = Color.Lerp(Color.white * 0.3f + plain * 0.6f, Color.white * 2.2f, facing * facing);
        Color lamp = plain * core * (glow * detail.r * detail.r * 4);
        // Dividing all channels by one number keeps the hue: a brightest channel of 1 comes to 1 /
        // 1.18, about 0.85. The lamp is added afterwards, so this doesn't dim it.
        lit = lit * ((1 - glow) / (0.58f + 0.6f * MathF.Max(lit.r, MathF.Max(lit.g, lit.b)))) + lamp;
        // The lamp's alpha is 0 so that its halo adds light without covering anything.
        return (new Color(ToScreen(lit.r), ToScreen(lit.g), ToScreen(lit.b)), (plain * glow).WithAlpha(0));
    }

    /// <summary>Turns the normal as the detail says, which runs another way on every plate.</summary>
    private Vector3 Lean(int first, Vector3 normal, float alongU, float alongV)
    {
        int a = m_triangles[first], b = m_triangles[first + 1], c = m_triangles[first + 2];
        Vector3 u = m_mesh.vertices[b] - m_mesh.vertices[a], v = m_mesh.vertices[c] - m_mesh.vertices[a];
        Vector2 s = m_mesh.uvs[b] - m_mesh.uvs[a], t = m_mesh.uvs[c] - m_mesh.uvs[a];
        // Both directions below come out multiplied by the triangle's signed area in uv. The sign
        // turns them back on mirrored plates, and is 0 without such an area, which leaves the
        // normal alone.
        float side = MathF.Sign(s.x * t.y - t.x * s.y);
        return (normal + (u * t.y - v * s.y).normalized * (alongU * side) + (v * s.x - u * t.x).normalized * (alongV * side)).normalized;
    }

    private static float Facing(Vector3 normal, Vector3 way) => Mathf.Clamp01(Vector3.Dot(normal, way));

    private static float ToScreen(float linear) => MathF.Sqrt(Mathf.Clamp01(linear));

    /// <summary>
    /// Repeats the picture: -0.25 becomes 0.75, which is column 768 of 1024. Min catches a share
    /// that rounds up to 1.
    /// </summary>
    private static int Wrap(float share, int size) => Math.Min(size - 1, (int)((share - MathF.Floor(share)) * size));

    private (Vector3 Position, Vector3 Normal, Vector2 Uv, Vector2 Finish, Color Color) SurfaceAt(Raster.Hit hit)
    {
        int a = m_triangles[hit.First], b = m_triangles[hit.First + 1], c = m_triangles[hit.First + 2];
        // The three weights add up to 1: 0.25 and 0.25 leave 0.5 for the first corner.
        float first = 1 - hit.Second - hit.Third;
        Color color = (Color)m_mesh.colors[a] * first + (Color)m_mesh.colors[b] * hit.Second + (Color)m_mesh.colors[c] * hit.Third;
        return (Mix(m_mesh.vertices), Mix(m_mesh.normals).normalized, MixFlat(m_mesh.uvs), MixFlat(m_mesh.uvs2), color);

        Vector3 Mix(Vector3[] values) => values[a] * first + values[b] * hit.Second + values[c] * hit.Third;

        Vector2 MixFlat(Vector2[] values) => values[a] * first + values[b] * hit.Second + values[c] * hit.Third;
    }

    /// <summary>The share of nine samples round a point that the key light reaches.</summary>
    private float Sunlit(Vector3 point)
    {
        Vector3 seen = m_sun.Project(point + s_toKey * SHADOW_LIFT);
        int lit = 0;
        // Walks a block of three by three. Empty samples, and those beside the raster, have
        // nearness 0 and count as lit; six lit of nine give 0.67, which softens the shadow's edge.
        for (int i = 0; i < 9; i++)
            lit += m_shadows[(int)seen.x + i % 3 - 1, (int)seen.y + i / 3 - 1].Nearness <= seen.z ? 1 : 0;
        return lit / 9f;
    }
}
