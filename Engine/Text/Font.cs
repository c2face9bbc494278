namespace Engine;

/// <summary>A face with the fonts that stand in for it: entirely (<see cref="replacement"/>) or for missing characters.</summary>
public sealed class Font(FontFace face) : Asset
{
    private static readonly Dictionary<string, Font> s_builtIn = [];

    public static Font regular => Find("regular")!;

    public FontFace face { get => replacement?.face ?? field; } = face;
    public Font? replacement { get; set; }

    /// <summary>Asked for characters that the face lacks, before the system's fonts are.</summary>
    public Font? fallback { get; set; }

    /// <summary>The font that prints its bold words; null when they can only be thickened.</summary>
    internal Font? bold => replacement is not null ? replacement.bold : name is "regular" or "medium" ? Find("bold") : null;

    /// <summary>The texture that holds every glyph printed so far.</summary>
    public Texture page => GlyphPage.texture;

    /// <summary>The built-in font "regular", "medium", "bold" or "black", or null.</summary>
    public static Font? Find(string name)
    {
        if (s_builtIn.TryGetValue(name, out Font? font))
            return font;
        return FontFace.ReadBuiltIn(name) is { } face ? s_builtIn[name] = new Font(face) { name = name } : null;
    }

    /// <summary>Whether any font draws the character as itself.</summary>
    public bool CanShow(int character) => FaceFor(character).Has(character);

    /// <summary>The face that draws a character. When none has it, the font's own draws its box.</summary>
    internal FontFace FaceFor(int character)
    {
        FontFace own = face;
        if (own.Has(character))
            return own;
        FontFace? other = fallback is null ? SystemFonts.wide : fallback.FaceFor(character);
        return other is not null && other.Has(character) ? other : own;
    }

    private sealed class Reader() : AssetReader(AssetKind.Font, typeof(Font))
    {
        public override EngineObject Make(object decoded, string path, ContentReport report) => new Font(new FontFace((byte[])decoded));
    }
}
