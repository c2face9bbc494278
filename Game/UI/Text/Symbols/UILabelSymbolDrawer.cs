namespace Game.UI;

/// <summary>Lays pictures over the gaps that a label leaves for its symbols. The label adds it when it is needed.</summary>
public sealed class UILabelSymbolDrawer : Component
{
    /// <summary>Of its gap that a sprite fills, so that it doesn't touch the digits beside it.</summary>
    private const float FILLED = 0.88f;

    /// <summary>Of a picture's longer side, that the dark disc behind it measures on a bright button.</summary>
    private const float DISC = 1.12f;

    /// <summary>Writing below it is meant for bright buttons.</summary>
    private const float DARK = 0.3f;

    private static readonly Geometry s_printed = new();

    // A copy of the label brings copies of these along.
    [Serialize] private List<Sprite> m_sprites = [];
    [Serialize] private List<UITexture> m_textures = [];

    /// <summary>Golden coins would drown in an orange button, so each has a disc behind it in the colour of the writing.</summary>
    [Serialize] private List<Sprite> m_discs = [];

    private readonly List<SymbolQuad> m_symbols = [];
    private readonly List<(Widget Widget, BMSymbol Symbol)> m_shown = [];

    public UILabel label => field ??= GetOrAdd<UILabel>();

    private bool IsDark => label.SymbolColor is var ink && Math.Max(ink.r, Math.Max(ink.g, ink.b)) < DARK;

    internal void Place()
    {
        TextSetup setup = label.Setup();
        string wrapped = label.processedText;
        Vector2 origin = label.textOrigin;
        m_symbols.Clear();
        m_shown.Clear();
        s_printed.Clear();
        TextEngine.Print(setup, wrapped, s_printed, symbols: m_symbols);
        List<Rect> areas = m_symbols.ConvertAll(quad => AreaOf(quad, origin));

        int sprites = 0;
        int textures = 0;
        int discs = 0;
        for (int i = 0; i < areas.Count; i++)
        {
            var symbol = (BMSymbol)m_symbols[i].symbol;
            Widget widget = symbol.IsTexture ? TextureFor(symbol, textures++) : SpriteFor(m_sprites, symbol, sprites++);
            Vector2 size = new Vector2(areas[i].width, areas[i].height) * (symbol.IsTexture ? 1 : FILLED);
            Vector2 center = areas[i].center + symbol.positionOffset;
            Lay(widget, center, size);
            m_shown.Add((widget, symbol));
            if (!symbol.IsPicture || !IsDark)
                continue;

            Sprite disc = At(m_discs, discs++);
            disc.spriteName = "kit/disc";
            disc.behind = true;
            Lay(disc, center, Vector2.one * Math.Max(size.x, size.y) * DISC);
        }

        ShowFirst(m_sprites, sprites);
        ShowFirst(m_textures, textures);
        ShowFirst(m_discs, discs);
        Tint();
    }

    protected override void OnLateFrame() => Tint();

    private static Rect AreaOf(SymbolQuad quad, Vector2 origin)
    {
        Vector2 low = s_printed.vertices[quad.firstVertex], high = s_printed.vertices[quad.firstVertex + 2];
        return new Rect(origin + low, high - low);
    }

    private static void Lay(Widget widget, Vector2 center, Vector2 size)
    {
        (widget.width, widget.height) = ((int)MathF.Round(size.x), (int)MathF.Round(size.y));
        widget.transform.localPosition = center;
    }

    private static void ShowFirst<T>(List<T> widgets, int count) where T : Widget
    {
        for (int i = 0; i < widgets.Count; i++)
            widgets[i].obj.SetActive(i < count);
    }

    private void Tint()
    {
        foreach ((Widget widget, BMSymbol symbol) in m_shown)
        {
            Color own = symbol.color;
            bool follows = widget is Sprite && !symbol.IsPicture && (own == Color.white || label.symbols == SymbolStyle.Colored);
            widget.color = follows ? label.SymbolColor : own.WithAlpha(own.a * label.alpha);
            widget.enabled = label.enabled;
        }

        foreach (Sprite disc in m_discs)
        {
            disc.enabled = label.enabled && IsDark;
            disc.color = label.SymbolColor;
        }
    }

    private Sprite SpriteFor(List<Sprite> sprites, BMSymbol symbol, int index)
    {
        Sprite sprite = At(sprites, index);
        sprite.atlas = symbol.atlas;
        sprite.spriteName = symbol.spriteName;
        return sprite;
    }

    private UITexture TextureFor(BMSymbol symbol, int index)
    {
        UITexture picture = At(m_textures, index);
        picture.textureName = symbol.textureName;
        return picture;
    }

    private T At<T>(List<T> widgets, int index) where T : Widget
    {
        if (index == widgets.Count)
            widgets.Add(new SceneObject("symbol", transform).Add<T>());
        return widgets[index];
    }
}
