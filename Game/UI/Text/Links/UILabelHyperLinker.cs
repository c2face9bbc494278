using System.Text;

namespace Game.UI;

/// <summary>
/// Makes links of the "[https://address|words]" in its label's text: the words are shown, and a click on them opens the address.
/// </summary>
public sealed class UILabelHyperLinker : Component
{
    private static readonly string[] s_schemes = ["http://", "https://", "itms-apps://", "market://"];

    /// <summary>Makes the box of each character larger than its ink, so that a link is easy to hit.</summary>
    [Serialize] public Vector3 extentScaler = new(2.5f, 2, 1);

    private readonly List<Block> m_blocks = [];
    private bool m_settingText;

    /// <summary>Gets the address of a clicked link, or null for a click beside all links.</summary>
    public Action<string?>? OnClickAction { get; set; }

    public UILabel label => field ??= GetOrAdd<UILabel>();

    /// <summary>Only web addresses are opened; those of stores just report their click.</summary>
    public static ParserResult? ParseWebLink(string value)
    {
        if (!s_schemes.Any(scheme => value.StartsWith(scheme, StringComparison.OrdinalIgnoreCase)))
            return null;

        (string url, string text) = value.LastIndexOf('|') is >= 0 and var bar ? (value[..bar], value[(bar + 1)..]) : (value, value);
        return new ParserResult(text, url, () => ApplicationEx.OpenURL(url));
    }

    /// <param name="parser">Says what the inside of a pair of brackets stands for; null leaves it as it is written.</param>
    /// <returns>What the label shows.</returns>
    public string SetText(string text, Func<string, ParserResult?>? parser = null)
    {
        clearRanges();

        // A click is looked up in what the label shows, not in what was written.
        text = TypedText.Prepare(text, label.font ?? Font.regular);
        var shown = new StringBuilder();
        int done = 0;
        while (text.IndexOf('[', done) is >= 0 and var open && text.IndexOf(']', open) is >= 0 and var close)
        {
            shown.Append(text, done, open - done);
            ParserResult? link = PlexiText.IsTyped(text.AsSpan(0, open)) ? null : (parser ?? ParseWebLink)(text[(open + 1)..close]);
            if (link?.OnClick is { } onClick)
                addRange(shown.Length, shown.Length + link.Text.Length - 1, onClick + (() => OnClickAction?.Invoke(link.Url)));
            shown.Append(link?.Text ?? text[open..(close + 1)]);
            done = close + 1;
        }

        m_settingText = true;
        label.text = shown.Append(text.AsSpan(done)).ToString();
        m_settingText = false;
        return label.text;
    }

    public void clearRanges() => m_blocks.Clear();

    /// <summary>Makes the characters from one index of the label's text to another, both included, clickable.</summary>
    public void addRange(int startIndex, int endIndex, Action action) => m_blocks.Add(new Block(startIndex, endIndex, action));

    protected override void OnWake()
    {
        GetOrAdd<BoxCollider>();
        label.fitCollider = true;
        label.OnTextChanged += ReadLinks;
        ReadLinks();
    }

    private void ReadLinks()
    {
        if (!m_settingText)
            SetText(label.text);
    }

    private void OnClick()
    {
        if (BlockAt(transform.PointToLocal(UiCamera.lastHit)) is { } block)
            block.Action();
        else
            OnClickAction?.Invoke(null);
    }

    /// <summary>Measured at the click, so the boxes fit however the label has wrapped since its text was set.</summary>
    private Block? BlockAt(Vector2 point)
    {
        List<int> sources = [];
        List<int> characters = [];
        var quads = new Geometry();
        TextSetup setup = label.Setup();
        TextEngine.Wrap(setup, label.text, out string wrapped, keepLength: true, sources);
        TextEngine.Print(setup, wrapped, quads, characters);
        point -= label.textOrigin;
        for (int first = 0; first < quads.vertices.Count; first += 4)
        {
            var ink = Bounds.MinMax(quads.vertices[first], quads.vertices[first + 2]);
            Vector2 size = Vector3.Scale(ink.size, extentScaler);
            int index = sources[characters[first]];
            if (new Rect((Vector2)ink.center - size / 2, size).Contains(point) && m_blocks.Find(block => block.Holds(index)) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>What a bracketed segment shows, and what a click on that does.</summary>
    public sealed record ParserResult(string Text, string? Url, Action? OnClick);

    private sealed record Block(int Start, int End, Action Action)
    {
        public bool Holds(int index) => index >= Start && index <= End;
    }
}
