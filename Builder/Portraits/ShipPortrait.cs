namespace Builder;

/// <summary>
/// Pictures of one ship, made without a display: seen from ahead and above, its nose to the lower left, its engines burning.
/// </summary>
public sealed class ShipPortrait(Mesh mesh, Picture32 detail)
{
    public const int ICON_WIDTH = 320, ICON_HEIGHT = 240;

    private const int AVATAR_SIZE = 192, SAMPLES = 3, FLAME_PUFFS = 28;
    private const float DISTANCE = 1.25f, FLAME_RADII = 8;

    private static readonly Vector3 s_toEye = new(-0.66f, 0.5f, 0.62f);
    private static readonly Color s_night = new(0.04f, 0.07f, 0.15f);

    private readonly HullLight m_light = new(mesh, detail);
    private readonly MeshAnchor[] m_nozzles = [.. mesh.anchors.Where(anchor => anchor.kind == "nozzle")];

    /// <summary>The whole ship on a clear ground, with a dark seam that lifts it from cards of its own colour.</summary>
    public Film Icon(int width = ICON_WIDTH, int height = ICON_HEIGHT)
    {
        Film ship = Expose(width, height, new Rect(0.03f, 0.04f, 0.94f, 0.92f));
        Film seam = ship.Blurred(width / 100);
        return Film.Of(width, height, (x, y) =>
        {
            int border = Math.Min(Math.Min(x, width - 1 - x), Math.Min(y, height - 1 - y));
            return Film.Over(ship[x, y], Color.black * (seam[x, y].a * 0.7f)) * Noise.Step(0, width * 0.025f, border);
        });
    }

    /// <summary>A close view before a glow in the colour of its engines, cut to fit the avatars' frames.</summary>
    public Film Avatar()
    {
        Film ship = Expose(AVATAR_SIZE, AVATAR_SIZE, new Rect(-0.05f, -0.03f, 1.17f, 1.06f));
        Color glow = (m_nozzles is [var nozzle, ..] ? FlameColor(nozzle) : Color.gray) * 0.62f;
        return Film.Of(AVATAR_SIZE, AVATAR_SIZE, (x, y) =>
        {
            Vector2 place = new Vector2(x + 0.5f, y + 0.5f) / AVATAR_SIZE - Vector2.one / 2;
            Color ground =
                Color.Lerp(glow, s_night, Noise.Step(-0.15f, 0.8f, Vector2.Distance(place, new Vector2(0.1f, 0.25f)))).WithAlpha(1);
            float across = MathF.Abs(place.x), down = MathF.Abs(place.y);
            float inside = MathF.Min(0.46f - MathF.Max(across, down), (0.82f - across - down) * 0.7f);
            return Film.Over(ship[x, y], ground) * Mathf.Clamp01(inside * AVATAR_SIZE + 0.5f);
        });
    }

    /// <param name="frame">What the ship fills, in shares of the picture.</param>
    private Film Expose(int width, int height, Rect frame)
    {
        int across = width * SAMPLES, down = height * SAMPLES;
        Vector3[] points = [.. mesh.vertices, .. m_nozzles.Select(nozzle => AlongFlame(nozzle, 0.6f))];
        var lens =
            new Lens(points, s_toEye, DISTANCE, new Rect(frame.x * across, frame.y * down, frame.width * across, frame.height * down));
        var raster = new Raster(across, down, Array.ConvertAll(mesh.vertices, lens.Project), mesh.GetTriangles(0));

        Film seen = new(width, height), lamps = new(width, height);
        for (int y = 0; y < down; y++)
        {
            for (int x = 0; x < across; x++)
            {
                if (raster[x, y] is not { IsSolid: true } hit)
                    continue;
                (Color color, Color lamp) = m_light.Shade(hit, lens.Eye);
                AddSample(seen, x, y, color);
                AddSample(lamps, x, y, lamp);
            }
        }
        foreach (MeshAnchor nozzle in m_nozzles)
            Burn(nozzle, lens, raster, seen, lamps);

        Film halo = lamps.Blurred(Math.Max(1, width / 64));
        return Film.Of(width, height, (x, y) => seen[x, y] + halo[x, y] * 0.7f);
    }

    private static void AddSample(Film film, int x, int y, Color color) =>
        film[x / SAMPLES, y / SAMPLES] += color * (1f / (SAMPLES * SAMPLES));

    /// <summary>A flame is a row of soft puffs that thin out, white-hot at first; the hull hides what lies behind it.</summary>
    private void Burn(MeshAnchor nozzle, Lens lens, Raster raster, Film seen, Film lamps)
    {
        Color color = FlameColor(nozzle);
        for (int puff = 0; puff < FLAME_PUFFS; puff++)
        {
            float along = puff / (float)FLAME_PUFFS;
            Vector3 centre = lens.Project(AlongFlame(nozzle, along));
            float radius = lens.Samples(nozzle.radius * (1.25f - 0.95f * along), centre);
            Color light = (Color.Lerp(Color.white, color * color, 0.55f + along) * (0.55f * (1 - along))).WithAlpha(0);
            for (int y = Math.Max(0, (int)(centre.y - radius)); y < Math.Min(raster.Height, centre.y + radius); y++)
            {
                for (int x = Math.Max(0, (int)(centre.x - radius)); x < Math.Min(raster.Width, centre.x + radius); x++)
                {
                    float density = 1 - (new Vector2(x, y) - (Vector2)centre).lengthSquared / (radius * radius);
                    if (density <= 0 || raster[x, y].Nearness > centre.z)
                        continue;
                    AddSample(seen, x, y, light * (density * density));
                    AddSample(lamps, x, y, (color * color).WithAlpha(0) * (density * 0.2f * (1 - along)));
                }
            }
        }
    }

    private static Vector3 AlongFlame(MeshAnchor nozzle, float share) =>
        nozzle.position + Vector3.back * (nozzle.radius * FLAME_RADII * share);

    /// <summary>That of the nozzle's glowing core, a radius ahead of its mouth; a window may be nearer to the mouth itself.</summary>
    private Color FlameColor(MeshAnchor nozzle) =>
        mesh.colors[Enumerable.Range(0, mesh.vertices.Length)
            .MinBy(i => Vector3.Distance(mesh.vertices[i], AlongFlame(nozzle, -1 / FLAME_RADII)) / nozzle.radius - mesh.uvs2[i].y)];
}
