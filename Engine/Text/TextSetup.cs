namespace Engine;

public enum TextAlign { Automatic, Left, Center, Right, Justified }

public enum SymbolStyle { None, Normal, Colored }

/// <summary>Everything that decides how a text is wrapped and printed. Lengths are canvas units.</summary>
public sealed class TextSetup
{
    public const int UNBOUNDED = 1_000_000;

    /// <summary>Null: <see cref="Font.regular"/>.</summary>
    public Font? font { get; set; }
    public int fontSize { get; set; } = 16;
    public int width { get; set; } = UNBOUNDED;
    public int height { get; set; } = UNBOUNDED;

    /// <summary>0: as many as the height holds.</summary>
    public int maxLines { get; set; }
    public float scale { get; set; } = 1;

    /// <summary>Canvas units per screen pixel. It changes how sharp a text is, never where it wraps.</summary>
    public float density { get; set; } = 1;
    public float spacingX { get; set; }
    public float spacingY { get; set; }
    public TextAlign alignment { get; set; } = TextAlign.Left;
    public Color tint { get; set; } = Color.white;
    public Color gradientTop { get; set; } = Color.white;
    public Color gradientBottom { get; set; } = Color.white;
    public bool gradient { get; set; }
    public bool markup { get; set; }
    public bool premultiplied { get; set; }
    public SymbolStyle symbols { get; set; }

    /// <summary>Prints letters as capitals and leaves the text, its tags and tokens as they are.</summary>
    public bool capitals { get; set; }

    /// <summary>Thickens every glyph by this much on each side; an outline is such a copy behind the text.</summary>
    public float grow { get; set; }

    /// <summary>Prints all in the tint, whatever colour tags say: for shadows and outlines.</summary>
    public bool plainColor { get; set; }

    /// <summary>Answers for tokens instead of <see cref="TextEngine.findSymbol"/>.</summary>
    public Func<string, int, int, ISymbol?>? findSymbol { get; set; }

    public float lineHeight => (fontSize + spacingY) * scale;
}
