namespace Engine;

/// <summary>Where a glyph lies on the page, and its box in pixels from the pen.</summary>
internal readonly record struct PlacedGlyph(Rect uv, int left, int bottom, int width, int height);

/// <summary>
/// The one texture that holds the glyphs of all faces and sizes, each drawn at its final pixel size when first printed.
/// One page lets any mix of texts share a draw call. It has its full size from the beginning: growing held up whichever window needed
/// one glyph more. When it is full it starts anew, and <see cref="version"/> tells the labels.
/// </summary>
internal static class GlyphPage
{
    private const int SIZE = 2048, SHELF_STEP = 8, STEPS_PER_PIXEL = 4;
    private const float LARGEST_GLYPH = 480;

    // Blending happens on gamma-encoded values, which would make light text on a dark ground look starved.
    private const float WEIGHT = 0.85f;

    private static readonly Dictionary<(int face, int character, int size, int shift, int grow), PlacedGlyph> s_glyphs = [];
    private static readonly Dictionary<int, (int x, int y)> s_shelves = [];
    private static readonly GlyphBitmap s_bitmap = new();
    private static Color32[] s_pixels = [];
    private static int s_usedHeight;

    public static Texture texture => field ??= new Texture(SIZE, SIZE) { name = "glyphs", beginsEmpty = true };
    public static int version { get; private set; }

    public static PlacedGlyph Get(FontFace face, int character, float pixels, float shift, float grow)
    {
        (int id, int character, int size, int shift, int grow) key =
            (face.id, character, size: Steps(MathF.Min(pixels, LARGEST_GLYPH)), shift: Steps(shift), grow: Steps(grow));
        if (s_glyphs.TryGetValue(key, out PlacedGlyph glyph))
            return glyph;
        s_bitmap.Draw(face, character, Pixels(key.size), Pixels(key.shift), Pixels(key.grow));
        glyph = s_bitmap.width == 0 ? default : Place();
        return s_glyphs[key] = glyph;
    }

    private static int Steps(float pixels) => (int)MathF.Round(pixels * STEPS_PER_PIXEL);

    private static float Pixels(int steps) => (float)steps / STEPS_PER_PIXEL;

    private static PlacedGlyph Place()
    {
        int width = s_bitmap.width, height = s_bitmap.height;
        (int x, int y) = FindRoom(width, height);
        Span<float> coverage = s_bitmap.coverage;
        if (s_pixels.Length < coverage.Length)
            s_pixels = new Color32[2 * coverage.Length];
        for (int i = 0; i < coverage.Length; i++)
            s_pixels[i] = new Color32(255, 255, 255, (byte)(MathF.Pow(coverage[i], WEIGHT) * 255 + 0.5f));
        texture.Write(x, y, width, height, s_pixels.AsSpan(0, coverage.Length));

        var uv = new Rect((float)x / SIZE, (float)y / SIZE, (float)width / SIZE, (float)height / SIZE);
        return new PlacedGlyph(uv, s_bitmap.left, s_bitmap.bottom, width, height);
    }

    private static (int x, int y) FindRoom(int width, int height)
    {
        int shelfHeight = (height + SHELF_STEP - 1) / SHELF_STEP * SHELF_STEP;
        if (!s_shelves.TryGetValue(shelfHeight, out (int x, int y) room) || room.x + width > SIZE)
        {
            if (s_usedHeight + shelfHeight > SIZE)
                StartAnew();
            room = (0, s_usedHeight);
            s_usedHeight += shelfHeight;
            Clear(room.y, shelfHeight);
        }
        s_shelves[shelfHeight] = (room.x + width, room.y);
        return room;
    }

    /// <summary>
    /// A text between two pixels of the screen takes half a pixel from beyond its glyphs. Whatever the graphics card had there, or an
    /// earlier glyph left, would stand over it as a row of dashes.
    /// </summary>
    private static void Clear(int y, int height)
    {
        int count = SIZE * height;
        if (s_pixels.Length < count)
            s_pixels = new Color32[count];
        Array.Clear(s_pixels, 0, count);
        texture.Write(0, y, SIZE, height, s_pixels.AsSpan(0, count));
    }

    private static void StartAnew()
    {
        s_glyphs.Clear();
        s_shelves.Clear();
        s_usedHeight = 0;
        version++;
    }
}
