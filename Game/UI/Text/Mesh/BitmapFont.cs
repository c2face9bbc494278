namespace Game.UI;

/// <summary>
/// A distance-field font for text in the scene, which stays sharp at any size: its glyphs, and the outline and gradient that its
/// material gives them. The glyphs are baked from a face when they are first needed.
/// </summary>
public sealed class BitmapFont : Component
{
    public const float Size = DistanceField.SIZE;

    private const int GRADIENT_STEPS = 32;

    private static readonly string[] s_lineBreaks = ["\n", "\r", "\\n", "\\r"];
    private static BitmapFont? s_numbers;

    [Serialize] public Color Color = Color.white, ShadowColor = Color.black;

    /// <summary>The band of the field in which the edge lies, of the glyph and of its outline.</summary>
    [Serialize] public float AlphaMin = 0.49f, AlphaMax = 0.51f, ShadowAlphaMin = 0.28f, ShadowAlphaMax = 0.49f;

    /// <summary>In texture coordinates.</summary>
    [Serialize] public Vector2 ShadowOffset;

    /// <summary>Of an imported font. Nothing is laid out by them: lines stand one render size apart.</summary>
    [Serialize] public float LineHeight, Base;

    /// <summary>Of one page of an imported font, in pixels; 0 when the atlas is a single page.</summary>
    [Serialize] public float ScaleW, ScaleH;

    /// <summary>Where in the atlas each page of an imported font lies, as parts of the whole.</summary>
    [Serialize] public List<Rect> PageOffsets = [];

    [Serialize] public bool RemoveDiacritics, Capitalize;
    [Serialize] private Font? m_face;

    /// <summary>The first stands in for all that are missing.</summary>
    [Serialize] private string m_characters = " 0123456789";

    [Serialize] private Color m_gradientTop = Color.white, m_gradientBottom = Color.white;

    /// <summary>Glyphs of an imported font with their page; without them the face is baked.</summary>
    [Serialize] private List<BitmapChar> m_chars = [];
    [Serialize] private List<BitmapCharKerning> m_kernings = [];
    [Serialize] private Texture? m_pageAtlas;

    private readonly Dictionary<int, Material> m_characterMaterials = [];
    private Material? m_pageMaterial;

    /// <summary>The font of the numbers that float over ships.</summary>
    public static BitmapFont? Numbers => s_numbers = s_numbers.Alive() ?? Assets.BuiltIn<BitmapFont>("prefabs/UI/NumbersFont");

    public IReadOnlyList<BitmapChar> Chars => m_chars.Count > 0 ? m_chars : field ??=
        [.. Baked.glyphs.Select(glyph => new BitmapChar(glyph.character, glyph.area.min, glyph.area.size, glyph.offset, glyph.advance))];

    public Texture PageAtlas => m_pageAtlas ?? Baked.page;

    /// <summary>From the bottom of a line to its top.</summary>
    public Texture GradientTexture => field ??= MakeGradient();

    private DistanceField Baked => field ??= new DistanceField((m_face ?? Font.regular).face, m_characters);

    private Dictionary<int, BitmapChar> CharsById => field ??= Chars.DistinctBy(glyph => glyph.Id).ToDictionary(glyph => glyph.Id);

    /// <summary>Also at a written "\n"; empty lines are dropped.</summary>
    public static string[] SplitIntoLines(string text) => text.Split(s_lineBreaks, StringSplitOptions.RemoveEmptyEntries);

    public BitmapChar GetBitmapChar(int character) => CharsById.GetValueOrDefault(character) ?? Chars[0];

    public float GetKerning(int first, int second) => m_chars.Count == 0
        ? Baked.Kerning(first, second)
        : m_kernings.Find(pair => (pair.FirstChar, pair.SecondChar) == (first, second))?.Amount ?? 0;

    public Rect GetUVRect(int character) => GetUVRect(GetBitmapChar(character));

    public Rect GetUVRect(BitmapChar glyph)
    {
        Rect page = glyph.Page < PageOffsets.Count ? PageOffsets[glyph.Page] : new Rect(0, 0, 1, 1);
        Vector2 pixels = ScaleW > 0 ? new Vector2(ScaleW, ScaleH) : new Vector2(PageAtlas.width, PageAtlas.height);
        var scale = new Vector2(page.width / pixels.x, page.height / pixels.y);

        // A page's rows run downwards, texture coordinates upwards.
        var corner = new Vector2(glyph.Position.x, pixels.y - glyph.Position.y - glyph.Size.y);
        return new Rect(page.min + Vector2.Scale(corner, scale), Vector2.Scale(glyph.Size, scale));
    }

    /// <summary>How far the pen moves after a character of a line, in pixels of the font.</summary>
    public float AdvanceAt(string line, int index) =>
        GetBitmapChar(line[index]).XAdvance + (index + 1 < line.Length ? GetKerning(line[index], line[index + 1]) : 0);

    /// <param name="renderSize">How wide and high the font's <see cref="Size"/> is shown.</param>
    public Vector2 CalculateSize(string line, Vector2 renderSize)
    {
        double width = 0;
        for (int i = 0; i < line.Length; i++)
            width += AdvanceAt(line, i);
        return new Vector2((float)width * renderSize.x / Size, renderSize.y);
    }

    public Vector2 CalculateSize(IReadOnlyList<string> lines, Vector2 renderSize)
    {
        float width = 0;
        for (int i = 0; i < lines.Count; i++)
            width = MathF.Max(width, CalculateSize(lines[i], renderSize).x);
        return new Vector2(width, renderSize.y * lines.Count);
    }

    public Vector2 CalculateSize(IReadOnlyList<string> lines, float renderSize) =>
        CalculateSize(lines, new Vector2(renderSize, renderSize));

    public Material CreateFontMaterial() => new(Shader.Find("BitmapFont/Outline")!);

    /// <summary>Shared by all texts; they take copies for their own colours.</summary>
    public Material GetPageMaterial()
    {
        UpdateFontMaterial(m_pageMaterial ??= CreateFontMaterial());
        return m_pageMaterial;
    }

    /// <summary>Shows only this character's part of the page.</summary>
    public Material GetCharacterMaterial(int character)
    {
        Material material = m_characterMaterials.GetValueOrDefault(character).Alive()
            ?? (m_characterMaterials[character] = CreateFontMaterial());
        UpdateFontMaterial(material);
        Rect area = GetUVRect(character);
        material.SetOffset("_MainTex", area.min, area.size);
        return material;
    }

    /// <summary>Draws one line straight on the screen, for a handler of <see cref="Rendering.overlay"/>.</summary>
    /// <param name="position">The upper left corner, in pixels from that of the screen.</param>
    /// <returns>Where the next text would go on.</returns>
    public Vector2 Render(DrawList list, string text, Vector2 position, Vector2 renderSize)
    {
        Vector2 scale = renderSize / Size;
        for (int i = 0; i < text.Length; position.x += AdvanceAt(text, i++) * scale.x)
        {
            BitmapChar glyph = GetBitmapChar(text[i]);
            Vector2 corner = position + Vector2.Scale(scale, glyph.Offset), size = Vector2.Scale(scale, glyph.Size);
            var place = new Vector3((int)corner.x + (int)size.x / 2f, Screen.height - (int)corner.y - (int)size.y / 2f, 0);
            list.Add(Mesh.Find("quad")!, 0, GetCharacterMaterial(text[i]),
                Matrix.TRS(place, Quaternion.identity, new Vector3((int)size.x, (int)size.y, 1)));
        }

        return position;
    }

    public Vector2 Render(DrawList list, string text, Vector2 position, float renderSize) =>
        Render(list, text, position, new Vector2(renderSize, renderSize));

    public void UpdateFontMaterial(Material material)
    {
        material.color = Color;
        material.mainTexture = PageAtlas;
        material.Set("_GradientTex", GradientTexture);
        material.Set("_AlphaMin", AlphaMin);
        material.Set("_AlphaMax", AlphaMax);
        material.Set("_ShadowColor", ShadowColor);
        material.Set("_ShadowAlphaMin", ShadowAlphaMin);
        material.Set("_ShadowAlphaMax", ShadowAlphaMax);
        material.Set("_ShadowOffsetU", ShadowOffset.x);
        material.Set("_ShadowOffsetV", ShadowOffset.y);
    }

    private Texture MakeGradient()
    {
        var gradient = new Texture(1, GRADIENT_STEPS) { repeat = false };
        gradient.Write([.. Enumerable.Range(0, GRADIENT_STEPS).Select(row =>
            (Color32)Color.Lerp(m_gradientBottom, m_gradientTop, Mathf.InverseLerp(0.2f, 0.65f, (float)row / GRADIENT_STEPS)))]);
        return gradient;
    }
}
