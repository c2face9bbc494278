using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Builder;

/// <summary>A flat drawing as a relief in polished metal. Each element of the drawing lies on those before it.</summary>
public static class Medal
{
    /// <summary>Pixels for each unit of the drawing.</summary>
    private const int FINE = 4;

    /// <summary>How steep the slopes are, and how deep a pixel lies before its edge is found.</summary>
    private const float STEEPNESS = 0.85f, FAR = 1 << 13;

    /// <summary>How far a ring that lies flat opens, as a part of its width.</summary>
    private const float FROM_ABOVE = 0.2f;

    private const float SHADOW = 0.6f;
    private const int SHADOW_DOWN = 3 * FINE, SHADOW_BLUR = 5 * FINE / 2;

    private static readonly Vector3 s_light = new Vector3(-0.45f, -0.62f, 0.64f).normalized;

    // What metal mirrors: dark ground, a hard horizon, and a sky that grows brighter.
    private static readonly Curve s_world = Curve.Through(
        new(-1.4f, 0.2f), new(-0.5f, 0.42f), new(-0.06f, 0.66f), new(0.02f, 0.98f), new(0.5f, 1.12f), new(1.4f, 1.5f));

    /// <param name="drawing">
    /// An element's "data-bevel" is how far its slope goes in, and below 0 for one that is sunk. One with "data-turned" is round, as if it
    /// came from a lathe: it stands upright in the middle of the drawing.
    /// </param>
    /// <returns>Four pixels for each unit of the drawing: shrunk, all its edges are smooth.</returns>
    public static Film Strike(string drawing)
    {
        var root = XElement.Parse(drawing);
        ILookup<bool, XElement> elements = root.Elements().ToLookup(element => element.Name.LocalName == "defs");
        Film? medal = null;
        foreach (XElement element in elements[false])
        {
            root.ReplaceNodes(elements[true], element);
            Film shape = Draw(root.ToString());
            medal ??= new Film(shape.Width, shape.Height);
            Add(medal, shape, ((float?)element.Attribute("data-bevel") ?? 0) * FINE, element.Attribute("data-turned") != null);
        }

        return medal ?? throw new InvalidDataException("nothing is drawn");
    }

    /// <param name="many">So many pixels in each direction become one.</param>
    public static Film Shrink(Film medal, int many) => Film.Of(medal.Width / many, medal.Height / many, (x, y) =>
    {
        Color sum = Color.clear;
        for (int i = 0; i < many * many; i++)
            sum += medal[x * many + i % many, y * many + i / many];
        return sum * (1f / (many * many));
    });

    private static Film Draw(string drawing)
    {
        using var svg = new SKSvg();
        SKPicture picture = svg.FromSvg(drawing) ?? throw new InvalidDataException("the drawing has no size");
        int width = (int)picture.CullRect.Width * FINE, height = (int)picture.CullRect.Height * FINE;
        using SKBitmap bitmap = SpriteSource.NewBitmap(width, height);
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(FINE);
        canvas.DrawPicture(picture);
        return Film.Of(width, height, (x, y) =>
        {
            SKColor color = bitmap.GetPixel(x, y);
            float alpha = color.Alpha / 255f;
            return new Color(color.Red / 255f * alpha, color.Green / 255f * alpha, color.Blue / 255f * alpha, alpha);
        });
    }

    private static void Add(Film medal, Film shape, float bevel, bool isTurned)
    {
        int width = shape.Width, height = shape.Height;
        if (bevel > 0 || isTurned)
        {
            Film shadow = Film.Of(width, height, (x, y) =>
                new Color(0, 0, 0, y < SHADOW_DOWN ? 0 : shape[x, y - SHADOW_DOWN].a * SHADOW)).Blurred(SHADOW_BLUR);
            Lay(medal, (x, y) => shadow[x, y]);
        }

        Func<int, int, Vector3> normalAt = isTurned ? Turn(shape) : Slope(shape, bevel);
        Lay(medal, (x, y) =>
        {
            Color color = shape[x, y];
            return color.a == 0 || x == 0 || x == width - 1 || y == 0 || y == height - 1
                ? Color.clear
                : Polish(color, normalAt(x, y).normalized, new Vector2((float)x / width, (float)y / height));
        });
    }

    private static void Lay(Film medal, Func<int, int, Color> colorAt)
    {
        for (int y = 0; y < medal.Height; y++)
        {
            for (int x = 0; x < medal.Width; x++)
            {
                ref Color pixel = ref medal[x, y];
                pixel = Film.Over(colorAt(x, y), pixel);
            }
        }
    }

    private static Func<int, int, Vector3> Slope(Film shape, float bevel)
    {
        float[] depths = MeasureDepths(shape);
        Film heights = Film.Of(shape.Width, shape.Height, (x, y) =>
            new Color(MathF.Min(depths[y * shape.Width + x], MathF.Abs(bevel)), 0, 0, 0)).Blurred(3);
        float steepness = STEEPNESS / 2 * MathF.Sign(bevel);
        return (x, y) => new Vector3(
            (heights[x - 1, y].r - heights[x + 1, y].r) * steepness, (heights[x, y - 1].r - heights[x, y + 1].r) * steepness, 1);
    }

    /// <summary>
    /// The body is seen from a little above. So each ring of it shows its front lower than its sides, and a pixel belongs to the first
    /// ring that reaches down to it.
    /// </summary>
    private static Func<int, int, Vector3> Turn(Film shape)
    {
        const int NEAR = 3 * FINE;
        float[] radii =
            [.. Enumerable.Range(0, shape.Height).Select(y => Enumerable.Range(0, shape.Width).Sum(x => shape[x, y].a) / 2)];
        float widest = radii.Max();
        int top = Array.FindIndex(radii, radius => radius > 0);
        return (x, y) =>
        {
            float across = x + 0.5f - shape.Width / 2f;
            int ring = Math.Max(top, y - (int)(widest * FROM_ABOVE));
            while (ring < y && ring + Depth(ring) * FROM_ABOVE < y)
                ring++;

            int above = Math.Max(top, ring - NEAR), below = Math.Min(ring + NEAR, shape.Height - 1);
            float widening = (radii[below] - radii[above]) / Math.Max(1, below - above);
            return new Vector3(across / radii[ring], -widening, Depth(ring) / radii[ring]);

            float Depth(int at) => MathF.Sqrt(MathF.Max(0, radii[at] * radii[at] - across * across));
        };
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

    /// <summary>
    /// How far each pixel lies from the shape's edge, by two walks over all, in which it learns from its neighbours where the nearest one
    /// of the edge is. How much of that one is covered tells where in it the edge runs: without that, slopes come out in stripes.
    /// </summary>
    private static float[] MeasureDepths(Film shape)
    {
        int width = shape.Width, height = shape.Height;
        var ways = new Vector2[width * height];
        var covered = new float[width * height];
        var depths = new float[width * height];
        for (int i = 0; i < ways.Length; i++)
        {
            covered[i] = shape[i % width, i / width].a;
            depths[i] = covered[i] < 1 ? covered[i] : FAR;
        }

        foreach (int step in (int[])[1, -1])
        {
            for (int row = 1; row < height - 1; row++)
            {
                int y = step > 0 ? row : height - 1 - row;
                for (int x = 1; x < width - 1; x++)
                {
                    Try(x, y, -1, 0);
                    Try(x, y, -1, -step);
                    Try(x, y, 0, -step);
                    Try(x, y, 1, -step);
                }

                for (int x = width - 2; x > 0; x--)
                    Try(x, y, 1, 0);
            }
        }

        return depths;

        void Try(int x, int y, int right, int down)
        {
            int here = y * width + x, there = here + down * width + right;
            if (depths[here] <= depths[there])
                return;

            Vector2 way = ways[there] + new Vector2(right, down);
            float depth = way.length + covered[there];
            if (depth >= depths[here])
                return;

            ways[here] = way;
            covered[here] = covered[there];
            depths[here] = depth;
        }
    }
}
