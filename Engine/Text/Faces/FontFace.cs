namespace Engine;

/// <summary>One font file and its metrics, per em. Measuring needs no backend.</summary>
public sealed class FontFace : Asset
{
    private readonly Dictionary<int, (int glyph, float advance)> m_characters = [];
    private readonly Dictionary<(int, int), float> m_pairs = [];
    private readonly PairKerning m_kerning;

    /// <exception cref="InvalidDataException">The bytes are no font.</exception>
    public FontFace(byte[] bytes)
    {
        this.bytes = bytes;
        file = new FontFile(bytes);
        m_kerning = new PairKerning(file);
    }

    public byte[] bytes { get; }
    public float ascent => (float)file.ascent / file.unitsPerEm;

    /// <summary>How far the face reaches below the baseline; positive.</summary>
    public float descent => (float)file.descent / file.unitsPerEm;

    internal FontFile file { get; }

    /// <summary>
    /// A new copy of the face that <see cref="Font.Find"/> prints with, or null. A face is for one thread; this one may go to another.
    /// </summary>
    public static FontFace? ReadBuiltIn(string name)
    {
        using Stream? stream = typeof(FontFace).Assembly.GetManifestResourceStream($"fonts/{name}.ttf");
        if (stream is null)
            return null;
        byte[] bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return new FontFace(bytes) { name = name };
    }

    public bool Has(int character) => GlyphOf(character) != 0;

    public float Advance(int character) => Look(character).advance;

    public float Kerning(int first, int second)
    {
        // Counters must not jitter, so digits keep their equal widths.
        if (first is >= '0' and <= '9' && second is >= '0' and <= '9')
            return 0;
        if (!m_pairs.TryGetValue((first, second), out float amount))
            m_pairs[(first, second)] = amount = (float)m_kerning.Between(GlyphOf(first), GlyphOf(second)) / file.unitsPerEm;
        return amount;
    }

    internal int GlyphOf(int character) => Look(character).glyph;

    private (int glyph, float advance) Look(int character)
    {
        if (!m_characters.TryGetValue(character, out (int glyph, float advance) known))
        {
            int glyph = file.GlyphOf(character);
            m_characters[character] = known = (glyph, (float)file.Advance(glyph) / file.unitsPerEm);
        }
        return known;
    }
}
