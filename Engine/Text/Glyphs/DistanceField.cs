namespace Engine;

/// <summary>One character of a <see cref="DistanceField"/>, in pixels.</summary>
/// <param name="area">Its box on the page, from the top left.</param>
/// <param name="offset">Of that box: right of the pen, and down from the top of the line.</param>
public readonly record struct FieldGlyph(int character, Rect area, Vector2 offset, float advance);

/// <summary>
/// Characters whose alpha tells the distance to their edge (0.5 on it), so that they can be drawn at any size, with outline and shadow,
/// by the shader "BitmapFont/Outline". A hundred characters take a few hundredths of a second.
/// </summary>
public sealed class DistanceField
{
    /// <summary>The font size of the page, in pixels.</summary>
    public const int SIZE = 64;

    /// <summary>How many pixels from the edge the alpha reaches 0 and 1.</summary>
    public const int SPREAD = 8;

    private const int PAGE_WIDTH = 1024;

    private readonly FontFace m_face;

    public DistanceField(FontFace face, string characters)
    {
        m_face = face;
        var bitmap = new GlyphBitmap();
        List<(FieldGlyph glyph, Color32[] pixels)> drawn = [];
        int x = 0, y = 0, pageHeight = 1;
        foreach (int character in characters.EnumerateRunes().Select(rune => rune.Value).Distinct())
        {
            bitmap.Draw(face, character, SIZE, 0, 0);
            int width = bitmap.width + 2 * SPREAD, height = bitmap.height + 2 * SPREAD;
            if (x + width > PAGE_WIDTH)
                (x, y) = (0, pageHeight);
            var offset = new Vector2(bitmap.left - SPREAD, baseline - bitmap.bottom - bitmap.height - SPREAD);
            drawn.Add(
                (new FieldGlyph(character, new Rect(x, y, width, height), offset, face.Advance(character) * SIZE), Distances(bitmap)));
            x += width;
            pageHeight = Math.Max(pageHeight, y + height);
        }

        glyphs = drawn.ConvertAll(one => one.glyph);
        page = new Texture(PAGE_WIDTH, pageHeight) { name = $"{face.name} field" };
        foreach ((FieldGlyph glyph, Color32[] pixels) in drawn)
            page.Write((int)glyph.area.x, pageHeight - (int)glyph.area.yMax, (int)glyph.area.width, (int)glyph.area.height, pixels);
    }

    /// <summary>From the top of a line of height <see cref="SIZE"/>; capitals then stand in its middle.</summary>
    public static int baseline => Mathf.RoundToInt(SIZE * (1 + TextPrinter.CAPITAL_HEIGHT) / 2);

    public Texture page { get; }
    public IReadOnlyList<FieldGlyph> glyphs { get; }

    /// <summary>In pixels of the page.</summary>
    public float Kerning(int first, int second) => m_face.Kerning(first, second) * SIZE;

    private static Color32[] Distances(GlyphBitmap bitmap)
    {
        int width = bitmap.width + 2 * SPREAD;
        float[] distances = new float[width * (bitmap.height + 2 * SPREAD)];
        Array.Fill(distances, -SPREAD);
        Span<float> coverage = bitmap.coverage;
        for (int i = 0; i < coverage.Length; i++)
            distances[Middle(i)] = coverage[i] >= 0.5f ? SPREAD : -SPREAD;

        // The coverage of a pixel on the edge says how far inside its centre lies; every pixel around takes the nearest such edge.
        for (int i = bitmap.width; i < coverage.Length - bitmap.width; i++)
        {
            float least =
                MathF.Min(MathF.Min(coverage[i - 1], coverage[i + 1]), MathF.Min(coverage[i - bitmap.width], coverage[i + bitmap.width]));
            if (coverage[i] > 0.01f && (coverage[i] < 0.99f || least < 0.01f))
                Spread(distances, width, Middle(i), coverage[i] - 0.5f);
        }
        return Array.ConvertAll(distances, distance => (Color32)new Color(1, 1, 1, 0.5f + distance / (2 * SPREAD)));

        int Middle(int index) => (index / bitmap.width + SPREAD) * width + index % bitmap.width + SPREAD;
    }

    private static void Spread(float[] distances, int width, int from, float depth)
    {
        for (int y = -SPREAD; y <= SPREAD; y++)
        {
            for (int x = -SPREAD; x <= SPREAD; x++)
            {
                ref float distance = ref distances[from + y * width + x];
                float away = MathF.Sqrt(x * x + y * y);
                distance = distance >= 0 ? MathF.Min(distance, depth + away) : MathF.Max(distance, depth - away);
            }
        }
    }
}
