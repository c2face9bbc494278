namespace Engine;

/// <summary>Turns wrapped text into quads. The origin is the upper left corner of the setup's rectangle; lines go down.</summary>
internal static class TextPrinter
{
    /// <summary>Height of capitals per em. They stand in the middle of a line, so a caption looks centred in its button.</summary>
    public const float CAPITAL_HEIGHT = 0.711f;

    private const float BOLD_PIXELS = 0.5f;

    // Small text needs the pen's fraction of a pixel to be spaced evenly; large text would only fill the page with copies.
    private const float LARGEST_SHIFTED = 36;

    private static readonly List<Color> s_colors = [];

    public static void Print(TextSetup setup, string text, Geometry into, List<int>? characters, List<SymbolQuad>? symbols)
    {
        into.Reserve(text.Length);
        s_colors.Clear();
        s_colors.Add(setup.tint);
        var cursor = new TextCursor(setup, text) { colors = setup.plainColor ? null : s_colors };
        var line = new LineMetrics(setup, cursor);
        float shift = line.indent, middle = -setup.lineHeight / 2;
        while (cursor.Next())
        {
            if (cursor.isLineFeed)
            {
                line = new LineMetrics(setup, cursor);
                shift = line.indent;
                middle -= setup.lineHeight;
                continue;
            }

            int firstVertex = into.vertices.Count;
            if (cursor.symbol is null)
                PrintGlyph(setup, cursor, cursor.left + shift, middle, into);
            else if (symbols is not null)
                PrintSymbol(setup, cursor.symbol, cursor.left + shift, middle, into, symbols);

            for (int i = firstVertex; characters is not null && i < into.vertices.Count; i++)
                characters.Add(cursor.start);
            if (cursor.isBlank)
                shift += line.blankStretch;
        }
    }

    /// <summary>How far the first baseline would lie above the printed one, if it didn't have to stand on a whole pixel.</summary>
    public static float BaselineRest(TextSetup setup)
    {
        float exact = -(setup.lineHeight + setup.fontSize * setup.scale * CAPITAL_HEIGHT) / 2;
        return exact - MathF.Round(exact / setup.density) * setup.density;
    }

    private static void PrintGlyph(TextSetup setup, in TextCursor cursor, float x, float middle, Geometry into)
    {
        float unit = setup.density, pixels = cursor.size / unit, capitals = setup.fontSize * setup.scale * CAPITAL_HEIGHT;
        float pen = pixels <= LARGEST_SHIFTED ? MathF.Round(x / unit * 4) / 4 : MathF.Round(x / unit);
        float column = MathF.Floor(pen), baseline = MathF.Round((middle - capitals / 2 + cursor.rise - BaselineRest(setup)) / unit);
        float grow = setup.grow / unit + (cursor.isThickened ? BOLD_PIXELS : 0);
        PlacedGlyph glyph = GlyphPage.Get(cursor.face!, cursor.character, pixels, pen - column, grow);
        if (glyph.width == 0)
            return;

        Color color = s_colors[^1];
        if (setup.premultiplied)
            color = new Color(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
        var area = new Rect((column + glyph.left) * unit, (baseline + glyph.bottom) * unit, glyph.width * unit, glyph.height * unit);
        if (!setup.gradient || setup.plainColor)
        {
            into.Quad(area, glyph.uv, color);
            return;
        }

        var low = Color.Lerp(setup.gradientBottom, setup.gradientTop, Math.Clamp(glyph.bottom * unit / capitals, 0, 1));
        var high = Color.Lerp(setup.gradientBottom, setup.gradientTop, Math.Clamp((glyph.bottom + glyph.height) * unit / capitals, 0, 1));
        into.Quad(area, glyph.uv, color * low, color * high);
    }

    private static void PrintSymbol(TextSetup setup, ISymbol symbol, float x, float middle, Geometry into, List<SymbolQuad> symbols)
    {
        float scale = symbol.scale * setup.scale, width = symbol.Width(setup.fontSize) * scale,
            height = symbol.Height(setup.fontSize) * scale;
        symbols.Add(new SymbolQuad { symbol = symbol, firstVertex = into.vertices.Count });
        into.Quad(new Rect(x + symbol.Bearing(setup.fontSize) * scale, middle - symbol.offsetY * setup.scale - height / 2, width, height),
            default, default);
    }
}
