using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Builder;

/// <summary>A flat drawing as a relief in polished metal. Each element of the drawing lies on those before it.</summary>
public static class Medal
{
    private const int SIZE = 512;

    /// <summary>Struck larger, so that all edges come out smooth.</summary>
    private const int FINE = 2, WIDTH = SIZE * FINE;

    /// <summary>How steep the slopes are, and how far away an edge may be.</summary>
    private const float STEEPNESS = 0.85f, FAR = 4 * WIDTH;

    private const float SHADOW = 0.6f, SHADOW_DOWN = WIDTH * 0.012f;
    private const int SHADOW_BLUR = WIDTH / 100;

    private static readonly Vector3 s_light = new Vector3(-0.45f, -0.62f, 0.64f).normalized;

    // What metal mirrors: dark ground, a hard horizon, and a sky that grows brighter.
    private static readonly Curve s_world = Curve.Through(
        new(-1.4f, 0.2f), new(-0.5f, 0.42f), new(-0.06f, 0.66f), new(0.02f, 0.98f), new(0.5f, 1.12f), new(1.4f, 1.5f));

    /// <param name="drawing">A square. An element's "data-bevel" is how far its slope goes in, and below 0 for one that is sunk.</param>
    public static Film Strike(string drawing)
    {
        var root = XElement.Parse(drawing);
        XElement[] elements = [.. root.Elements()];
        var medal = new Film(WIDTH, WIDTH);
        foreach (XElement element in elements)
        {
            root.ReplaceNodes(element);
            float bevel = (float?)element.Attribute("data-bevel") ?? 0;
            Add(medal, Draw(root.ToString(), out float scale), bevel * scale);
        }

        return Film.Of(SIZE, SIZE, (x, y) =>
        {
            Color sum = Color.clear;
            for (int i = 0; i < FINE * FINE; i++)
                sum += medal[x * FINE + i % FINE, y * FINE + i / FINE];
            return sum * (1f / (FINE * FINE));
        });
    }

    private static Film Draw(string drawing, out float scale)
    {
        using var svg = new SKSvg();
        SKPicture picture = svg.FromSvg(drawing) ?? throw new InvalidDataException("the drawing has no size");
        using SKBitmap bitmap = SpriteSource.NewBitmap(WIDTH, WIDTH);
        using var canvas = new SKCanvas(bitmap);
        float zoom = scale = WIDTH / picture.CullRect.Width;
        canvas.Scale(zoom);
        canvas.DrawPicture(picture);
        return Film.Of(WIDTH, WIDTH, (x, y) =>
        {
            SKColor color = bitmap.GetPixel(x, y);
            float alpha = color.Alpha / 255f;
            return new Color(color.Red / 255f * alpha, color.Green / 255f * alpha, color.Blue / 255f * alpha, alpha);
        });
    }

    private static void Add(Film medal, Film shape, float bevel)
    {
        if (bevel > 0)
        {
            Film shadow = Film.Of(WIDTH, WIDTH, (x, y) =>
                new Color(0, 0, 0, y < SHADOW_DOWN ? 0 : shape[x, y - (int)SHADOW_DOWN].a * SHADOW)).Blurred(SHADOW_BLUR);
            Lay(medal, (x, y) => shadow[x, y]);
        }

        // A pixel that is partly covered has the edge in it. Without that, and some smoothing, slopes come out in stripes.
        Vector2[] edges = FindEdges(shape);
        Film heights = Film.Of(WIDTH, WIDTH, (x, y) =>
        {
            Vector2 edge = edges[y * WIDTH + x];
            float covered = edge.length < FAR ? shape[x + (int)edge.x, y + (int)edge.y].a : 0;
            return new Color(MathF.Min(edge.length + covered, MathF.Abs(bevel)), 0, 0, 0);
        }).Blurred(3);
        float steepness = STEEPNESS / 2 * MathF.Sign(bevel);
        Lay(medal, (x, y) =>
        {
            Color color = shape[x, y];
            if (color.a == 0 || x is 0 or WIDTH - 1 || y is 0 or WIDTH - 1)
                return Color.clear;

            float across = heights[x - 1, y].r - heights[x + 1, y].r, down = heights[x, y - 1].r - heights[x, y + 1].r;
            return Polish(color, new Vector3(across * steepness, down * steepness, 1).normalized, new Vector2(x, y) / WIDTH);
        });
    }

    private static void Lay(Film medal, Func<int, int, Color> colorAt)
    {
        for (int i = 0; i < WIDTH * WIDTH; i++)
        {
            ref Color pixel = ref medal[i % WIDTH, i / WIDTH];
            pixel = Film.Over(colorAt(i % WIDTH, i / WIDTH), pixel);
        }
    }

    /// <summary>A flat face mirrors a little more of the sky towards its upper left.</summary>
    private static Color Polish(Color metal, Vector3 normal, Vector2 place)
    {
        Vector3 mirrored = normal * (2 * normal.z) - new Vector3(0, 0, 1);
        float height = -0.85f * mirrored.y - 0.5f * mirrored.x + (1 - place.x * 0.7f - place.y * 1.3f) * 0.5f;
        float light = s_world.Evaluate(height);
        float glint = MathF.Pow(MathF.Max(0, Vector3.Dot(normal, s_light)), 14) * 0.55f * metal.a;
        return new Color(Shine(metal.r), Shine(metal.g), Shine(metal.b), metal.a);

        float Shine(float channel) => MathF.Min(metal.a, channel * light + glint);
    }

    /// <summary>For each pixel of a shape the way to the nearest one outside, by two walks over all.</summary>
    private static Vector2[] FindEdges(Film shape)
    {
        var ways = new Vector2[WIDTH * WIDTH];
        for (int i = 0; i < ways.Length; i++)
            ways[i] = shape[i % WIDTH, i / WIDTH].a > 0.5f ? new Vector2(FAR, FAR) : Vector2.zero;
        foreach (int step in (int[])[1, -1])
        {
            for (int row = 1; row < WIDTH - 1; row++)
            {
                int y = step > 0 ? row : WIDTH - 1 - row;
                for (int x = 1; x < WIDTH - 1; x++)
                {
                    Try(x, y, -1, 0);
                    Try(x, y, -1, -step);
                    Try(x, y, 0, -step);
                    Try(x, y, 1, -step);
                }

                for (int x = WIDTH - 2; x > 0; x--)
                    Try(x, y, 1, 0);
            }
        }

        return ways;

        void Try(int x, int y, int right, int down)
        {
            Vector2 way = ways[(y + down) * WIDTH + x + right] + new Vector2(right, down);
            ref Vector2 known = ref ways[y * WIDTH + x];
            if (way.lengthSquared < known.lengthSquared)
                known = way;
        }
    }
}
