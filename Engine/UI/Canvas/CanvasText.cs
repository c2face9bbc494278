/*
 * Turns angle-bracket tags into the square-bracket mark-up that TextEngine reads, and lays child
 * sprites over the result. shownText translates the source and caches it. When processed is
 * raised, PlaceSprites prints the text into scratch geometry to learn where each symbol falls, and
 * moves a pooled Sprite there. LinkAt searches the same processed text backwards from the
 * character under the pixel.
 */
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// A label written with the tags &lt;b&gt;, &lt;i&gt;, &lt;u&gt;, &lt;color=#…&gt;, &lt;link="…"&gt; and &lt;sprite name="atlas/name"&gt;.
/// Square brackets and unknown tags print as text. It draws its sprites itself.
/// </summary>
public partial class CanvasText : Label
{
    private const string SPRITE_TOKEN = "[\u0001", LINK_START = "[url=", LINK_END = "[/url]";

    // A control character after a bracket spoils any tag and prints nothing.
    private const string PLAIN_BRACKET = "[\u0002";

    private readonly List<SymbolQuad> m_symbols = [];
    private readonly List<Sprite> m_sprites = [];
    private readonly Geometry m_measured = new();
    private (string source, string translated) m_last = ("", "");

    public CanvasText()
    {
        // The end index lies behind the closing bracket: a token for "a/b" spans 0 to 6, and the
        // slice 2..5 gives the name.
        FindSymbolsWith(static (text, start, end) => text.AsSpan(start).StartsWith(SPRITE_TOKEN, StringComparison.Ordinal)
            ? new InlineSprite(text[(start + SPRITE_TOKEN.Length)..(end - 1)])
            : null);
        processed += PlaceSprites;
    }

    /// <summary>The text is about to be printed anew.</summary>
    public event Action? preRender;

    protected override string shownText
    {
        get
        {
            // Brackets are escaped before the tags are replaced; the other way round, Translate's
            // own brackets would be spoilt too.
            if (m_last.source != text)
                m_last = (text, AngleTag().Replace(text.Replace("[", PLAIN_BRACKET), Translate));
            return markup ? m_last.translated : text;
        }
    }

    /// <summary>The target of the link under a pixel, or null.</summary>
    public string? LinkAt(Vector2 pixel)
    {
        string shown = processedText;
        int index = CharacterAt(pixel);
        int start = index < 0 ? -1 : shown.LastIndexOf(LINK_START, index, StringComparison.Ordinal);
        // A link end behind the last link start means the link is closed: in "[url=a]x[/url]y", x
        // at 7 yields "a", but y at 14 finds the end at 8 and yields null.
        if (start < 0 || shown.LastIndexOf(LINK_END, index, StringComparison.Ordinal) > start)
            return null;
        return Uri.UnescapeDataString(shown[(start + LINK_START.Length)..shown.IndexOf(']', start)]);
    }

    /// <summary>Whether a pixel lies on the text, be it a link there or not.</summary>
    public bool HasTextAt(Vector2 pixel) => CharacterAt(pixel) >= 0;

    protected override void OnFill(Geometry into)
    {
        preRender?.Invoke();
        base.OnFill(into);
    }

    /// <summary>
    /// Only "=" or " name=" may follow the tag's name, so "&lt;bold&gt;" stays text.
    /// </summary>
    [GeneratedRegex("""<(?<name>/?(?:b|i|u|s|color|link|sprite))(?:(?: name)?="?(?<value>[^"<>]*)"?[^<>]*)?>""")]
    private static partial Regex AngleTag();

    private static string Translate(Match tag)
    {
        string value = tag.Groups["value"].Value;
        // A "]" in a value would end the tag early, so links escape it as %5D and sprite names
        // drop it. An unreadable colour keeps its tag as text.
        return tag.Groups["name"].Value switch
        {
            "color" => Color.TryParse(value, out Color color) ? $"[{color.ToHex()}]" : tag.Value,
            "/color" => "[-]",
            "link" => $"{LINK_START}{Uri.EscapeDataString(value.Replace(PLAIN_BRACKET, "["))}]",
            "/link" => LINK_END,
            "sprite" => $"{SPRITE_TOKEN}{value.Replace("]", "")}]",
            var simple => $"[{simple}]",
        };
    }

    private int CharacterAt(Vector2 pixel) =>
        TextEngine.CharacterAt(Setup(), processedText, UiCamera.ToLocal(transform, pixel) - textOrigin);

    private void PlaceSprites()
    {
        m_symbols.Clear();
        m_measured.Clear();
        if (processedText.Contains(SPRITE_TOKEN, StringComparison.Ordinal))
            TextEngine.Print(Setup(), processedText, m_measured, symbols: m_symbols);
        // The pool only grows; the loop below switches off what this text doesn't need.
        while (m_sprites.Count < m_symbols.Count)
            m_sprites.Add(new SceneObject("sprite", transform).Add<Sprite>());

        for (int i = 0; i < m_sprites.Count; i++)
        {
            Sprite sprite = m_sprites[i];
            sprite.obj.SetActive(i < m_symbols.Count);
            if (i >= m_symbols.Count)
                continue;
            sprite.spriteName = m_symbols[i].symbol.token;
            sprite.keepAspect = true;
            sprite.width = printedFontSize;
            sprite.height = printedFontSize;
            // The first and third vertices give the middle only while Quad adds corners in order
            // around the area.
            Vector3 middle = (m_measured.vertices[m_symbols[i].firstVertex] + m_measured.vertices[m_symbols[i].firstVertex + 2]) / 2;
            sprite.transform.localPosition = (Vector3)textOrigin + middle;
        }
    }

    /// <summary>A square as large as the font.</summary>
    private sealed record InlineSprite(string token) : ISymbol
    {
        /// <summary>
        /// With no bearing and equal width and advance, the quad fills the pen's step: at size 20
        /// and setup scale 1, its middle lies 10 right of the symbol's left.
        /// </summary>
        public float scale => 1;
        public int offsetY => 0;

        public int Bearing(int fontSize) => 0;

        public int Width(int fontSize) => fontSize;

        public int Height(int fontSize) => fontSize;

        public int Advance(int fontSize) => fontSize;
    }
}
