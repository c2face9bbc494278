/*
 * Paints a banner of 1280 × 720 from a recipe node and returns it as a JPEG file. The constructor
 * reads the whole recipe; Paint then fills a film with the sky, lays the far lights, the ships and
 * the near lights over it in that order, and darkens the result for texts. Recipe positions are
 * shares of the width and height, whereas SkyAt measures in picture heights, so that circles stay
 * round. Whatever looks random is hashed from seeds, so a recipe gives the same picture each time.
 */
namespace Builder;

/// <summary>
/// A wide picture: a sky with a glow, perhaps a planet, ships, and things that drift past. Where texts stand over it, on the left, it
/// stays dark.
/// </summary>
public sealed class Banner(TemplateNode node)
{
    private const int WIDTH = 1280, HEIGHT = 720, QUALITY = 88;
    /// <summary>
    /// Turns a share of the width into picture heights: 0.5 becomes 0.89, the middle of a sky that
    /// is 1.78 heights wide.
    /// </summary>
    private const float ASPECT = WIDTH / (float)HEIGHT;

    private readonly Color m_deep = node.Take("deep", Color.black), m_cloud = node.Take("cloud", Color.gray);
    private readonly Color m_glow = node.Take("glow", Color.white);
    private readonly Vector2 m_glowAt = node.Take("at", new Vector2(0.68f, 0.45f));
    private readonly float m_rays = node.Take("rays", 0f), m_ring = node.Take("ring", 0f);
    private readonly int m_seed = node.Take("seed", 1);
    private readonly bool m_isShaded = node.Take("shade", true);

    /// <summary>
    /// Size is a share of the picture's width: 0.5 asks for an icon of 640 × 480 pixels. Light
    /// multiplies the ship's colours.
    /// </summary>
    private readonly List<(string Hull, Vector2 At, float Size, float Light)> m_ships =
    [
        .. node.TakeChildren("ship").Select(ship =>
            (ship.Take("hull") ?? "", ship.Take("at", new Vector2(0.7f, 0.5f)), ship.Take("size", 0.5f), ship.Take("light", 1f))),
    ];

    /// <summary>
    /// The radius is in picture heights, so 0.3 is 216 pixels.
    /// </summary>
    private readonly List<(Planet Art, Vector2 At, float Size)> m_planets =
    [
        .. node.TakeChildren("planet").Select(planet =>
            (new Planet(planet), planet.Take("at", new Vector2(0.8f, 0.3f)), planet.Take("radius", 0.3f))),
    ];

    private readonly List<(Vector2 At, float Size)> m_lamps =
        [.. node.TakeChildren("lamp").Select(lamp => (lamp.Take("at", new Vector2(0.5f, 0.5f)), lamp.Take("size", 0.05f)))];

    private readonly List<Drift> m_drifts = [.. node.TakeChildren("drift").Select(drift => new Drift(drift))];

    /// <summary>The hulls that must be rendered for it.</summary>
    public IEnumerable<string> Hulls => m_ships.Select(ship => ship.Hull);

    /// <param name="portraitOf">The ship of a hull.</param>
    public byte[] Paint(Func<string, ShipPortrait> portraitOf)
    {
        var film = Film.Of(WIDTH, HEIGHT, (_, _) => default);
        // Rows can be painted at once because each writes its own pixels only, and SkyAt changes
        // no field.
        Parallel.For(0, HEIGHT, y =>
        {
            for (int x = 0; x < WIDTH; x++)
                film[x, y] = SkyAt(new Vector2(x / (float)HEIGHT, y / (float)HEIGHT), x, y);
        });

        m_drifts.ForEach(drift => drift.Paint(film, isNear: false));
        foreach ((string hull, Vector2 at, float size, float light) in m_ships)
            Place(film, portraitOf(hull).Icon((int)(WIDTH * size), (int)(WIDTH * size * 0.75f)), at, light);
        m_drifts.ForEach(drift => drift.Paint(film, isNear: true));

        var picture = new Picture32(WIDTH, HEIGHT);
        for (int y = 0; y < HEIGHT; y++)
        {
            for (int x = 0; x < WIDTH; x++)
            {
                // Shading comes last, so it dims ships and drifting lights as well as the sky.
                float light = m_isShaded ? Shade(x / (float)WIDTH, y / (float)HEIGHT) : 1;
                picture[x, y] = (film[x, y] * light).WithAlpha(1);
            }
        }

        return Backend.codec.Encode(picture, ImageKind.Jpeg, QUALITY);
    }

    /// <summary>
    /// Each factor rises from its least value to 1 between the two edges given to Noise.Step. The
    /// left side keeps about 0.35 of its light, the bottom 0.6 and the top 0.75; since they
    /// multiply, the lower left corner keeps about 0.21.
    /// </summary>
    private static float Shade(float x, float y) =>
        (0.35f + 0.65f * Noise.Step(0.02f, 0.5f, x))
        * (0.6f + 0.4f * Noise.Step(1.02f, 0.7f, y))
        * (0.75f + 0.25f * Noise.Step(-0.02f, 0.2f, y));

    private static void Place(Film film, Film ship, Vector2 at, float light)
    {
        // The place is the ship's middle: an icon of 640 × 480 at (0.7, 0.5) starts at 576, 120.
        // Either may be negative, and the loops then start further inside the icon, so that a ship
        // can hang over any edge.
        int left = (int)(at.x * WIDTH) - ship.Width / 2, top = (int)(at.y * HEIGHT) - ship.Height / 2;
        for (int y = Math.Max(0, -top); y < ship.Height && y + top < HEIGHT; y++)
        {
            for (int x = Math.Max(0, -left); x < ship.Width && x + left < WIDTH; x++)
            {
                // Light scales the colour but not the alpha, so a dim ship still hides the sky
                // behind it.
                Color seen = ship[x, y];
                film[x + left, y + top] = Film.Over((seen * light).WithAlpha(seen.a), film[x + left, y + top]);
            }
        }
    }

    /// <summary>How bright a Lamp is: a flame within a ring, and a wide shine around both.</summary>
    /// <param name="distance">From its middle, in radii of the ring.</param>
    private static float LampAt(float distance) =>
        MathF.Exp(-distance * distance * 9) * 2.4f + MathF.Exp(-MathF.Abs(distance - 1) * 14) * 1.1f + MathF.Exp(-distance * 0.9f) * 0.5f;

    private Color SkyAt(Vector2 place, int x, int y)
    {
        Vector2 away = place - new Vector2(m_glowAt.x * ASPECT, m_glowAt.y);
        float distance = away.length;
        // The seed is the third coordinate, so each seed cuts another slice through the noise.
        var point = new Vector3(place.x * 1.6f, place.y * 2.2f, m_seed);
        // A first noise shifts the place where the second is read, which bends the mist into
        // swirls.
        float warp = Noise.Layers(point * 1.3f, 4, m_seed);
        float mist = Noise.Layers(point + new Vector3(warp, warp, 0) * 1.5f, 6, m_seed + 9);
        // 1 at the middle of the glow, 0.27 half a picture height away and 0.07 at a whole one.
        float lit = MathF.Exp(-distance * 2.6f);

        Color sky = m_deep + m_cloud * (Noise.Step(0.35f, 0.85f, mist) * (0.35f + lit)) + m_glow * (lit * lit * 0.9f + lit * 0.12f);
        if (m_rays > 0)
        {
            // The lower limit avoids a division by zero at the glow's very middle. The beam
            // depends on the direction alone, so it keeps its strength along a ray until the
            // distance fades it.
            Vector2 direction = away / MathF.Max(distance, 0.001f);
            float beam = Noise.Value(new Vector3(direction.x * 5, direction.y * 5, m_seed));
            sky += m_glow * (m_rays * Noise.Step(0.45f, 0.95f, beam) * MathF.Exp(-distance * 1.7f));
        }

        if (m_ring > 0)
        {
            // Seen from the side, so it is narrower than high.
            float edge = MathF.Abs(new Vector2(away.x * 1.45f, away.y).length - m_ring);
            float ripple = Noise.Veins(new Vector3(place.x * 5, place.y * 5, m_seed), 3, m_seed);
            // A thin line and a wide, rippled shine: the first falls to a third within 12 pixels,
            // the second within 60.
            sky += m_glow * (MathF.Exp(-edge * 60) * 1.4f + MathF.Exp(-edge * 12) * ripple * 0.6f);
        }

        foreach ((Vector2 at, float size) in m_lamps)
            sky += m_glow * LampAt((place - new Vector2(at.x * ASPECT, at.y)).length / size);

        // If the hashes spread evenly from 0 to 1, about 740 of the 921,600 pixels become stars,
        // none brighter than 0.72. Thick mist hides them.
        float star = Noise.Hash(x, y, 1, m_seed);
        if (star > 0.9992f)
            sky += Color.white * ((star - 0.9992f) * 900 * (1 - Noise.Step(0.4f, 0.7f, mist)));
        // Planets come after all lights, so they cover stars, rays and lamps, and a later planet
        // covers an earlier one. The art's y points up and the picture's down, hence the changed
        // sign.
        foreach ((Planet art, Vector2 at, float size) in m_planets)
        {
            Vector2 on = (place - new Vector2(at.x * ASPECT, at.y)) / size;
            if (on.length < Planet.MARGIN)
                sky = Film.Over(art.ColorAt(new Vector2(on.x, -on.y)), sky);
        }

        return sky;
    }

    /// <summary>Small lights in front of the sky and in front of the ships: embers, snow, petals, sparks.</summary>
    private sealed class Drift(TemplateNode node)
    {
        private readonly Color m_color = node.Take("color", Color.white);
        private readonly int m_count = node.Take("count", 120), m_seed = node.Take("seed", 1);
        private readonly float m_size = node.Take("size", 0.006f), m_stretch = node.Take("stretch", 1f);

        public void Paint(Film film, bool isNear)
        {
            // Even numbers are near and odd ones far, so the two calls share the count: 120 gives
            // 60 each.
            for (int i = isNear ? 0 : 1; i < m_count; i += 2)
            {
                float chance = Noise.Hash(i, 3, 0, m_seed);
                // With the default size of 4.32 pixels, near lights have radii from 1.5 to 15 and
                // far ones up to 6.7. Squaring the chance keeps large ones rare.
                float radius = m_size * HEIGHT * (0.35f + chance * chance * (isNear ? 3.2f : 1.2f));
                var centre = new Vector2(Noise.Hash(i, 1, 0, m_seed) * WIDTH, Noise.Hash(i, 2, 0, m_seed) * HEIGHT);
                Spot(film, centre, radius, 1 - chance * 0.75f);
            }
        }

        /// <summary>Large ones are near, and so out of focus and faint.</summary>
        private void Spot(Film film, Vector2 centre, float radius, float strength)
        {
            float across = radius * m_stretch;
            for (int y = Math.Max(0, (int)(centre.y - radius)); y < Math.Min(HEIGHT, centre.y + radius + 1); y++)
            {
                for (int x = Math.Max(0, (int)(centre.x - across)); x < Math.Min(WIDTH, centre.x + across + 1); x++)
                {
                    float distance = new Vector2((x - centre.x) / across, (y - centre.y) / radius).length;
                    // Above 7 pixels a light is an even disc that fades only in its outer quarter;
                    // smaller ones fade from the middle on. The light is added, so overlapping
                    // ones grow brighter.
                    film[x, y] += m_color * (Noise.Step(1, radius > 7 ? 0.75f : 0, distance) * strength);
                }
            }
        }
    }
}
