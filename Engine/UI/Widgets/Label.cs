namespace Engine;

/// <summary>What a label does about text that is too much for its rectangle.</summary>
public enum Overflow { Shrink, Clamp, ResizeFreely, ResizeHeight }

public enum TextEffect { None, Shadow, Outline }

/// <summary>A text in a rectangle. It wraps when its text or size changes; a change of colour only fills it anew.</summary>
public class Label : Widget
{
    private const int SHRINK_STEP = 2, LARGEST_SIZE = 256;
    private const string ELLIPSIS = "…";

    /// <summary>
    /// The text shrinks to this part of its size before a word is broken. Nobody could read one without an end, nor what stands beside it.
    /// </summary>
    private const float SMALLEST_FOR_A_WORD = 0.5f;

    private readonly TextSetup m_setup = new();
    [Serialize] private string m_text = "";
    private string m_processed = "";
    private Vector2 m_printedSize, m_fittedTo, m_printedAt;
    private int m_printedFontSize, m_pageVersion;
    private float m_density = 1, m_zoom = 1, m_lastZoom;
    private bool m_stale = true, m_fits = true;

    public virtual string text
    {
        get => m_text;
        set
        {
            value ??= "";
            if (value == m_text)
                return;
            Rewrap(ref m_text, value);
            textChanged?.Invoke();
        }
    }

    [Serialize] public Font? font { get; set => Rewrap(ref field, value); }
    [Serialize] public int fontSize { get; set => Rewrap(ref field, Math.Clamp(value, 0, LARGEST_SIZE)); } = 16;

    /// <summary>0: as many as fit.</summary>
    [Serialize] public int maxLines { get; set => Rewrap(ref field, value); }
    [Serialize] public float spacingX { get; set => Rewrap(ref field, value); }
    [Serialize] public float spacingY { get; set => Rewrap(ref field, value); }

    /// <summary>The height of a line in font sizes, before <see cref="spacingY"/> is added.</summary>
    [Serialize] public float leading { get; set => Rewrap(ref field, value); } = 1;
    [Serialize] public TextAlign alignment { get; set => Redraw(ref field, value); }
    [Serialize] public Overflow overflow { get; set => Rewrap(ref field, value); }

    /// <summary>Text that had to be cut ends in an ellipsis.</summary>
    [Serialize] public bool ellipsis { get; set => Rewrap(ref field, value); }
    [Serialize] public bool multiLine { get; set => Rewrap(ref field, value); } = true;
    [Serialize] public bool markup { get; set => Rewrap(ref field, value); } = true;
    [Serialize] public bool capitals { get; set => Rewrap(ref field, value); }
    [Serialize] public SymbolStyle symbols { get; set => Rewrap(ref field, value); } = SymbolStyle.Normal;
    [Serialize] public TextEffect effect { get; set => Redraw(ref field, value); }
    [Serialize] public Color effectColor { get; set => Redraw(ref field, value); } = Color.black;

    /// <summary>How far a shadow falls to the right and down; x is also the thickness of an outline.</summary>
    [Serialize] public Vector2 effectDistance { get; set => Redraw(ref field, value); } = Vector2.one;
    [Serialize] public bool gradient { get; set => Redraw(ref field, value); }
    [Serialize] public Color gradientTop { get; set => Redraw(ref field, value); } = Color.white;
    [Serialize] public Color gradientBottom { get; set => Redraw(ref field, value); } = new(0.7f, 0.7f, 0.7f);

    /// <summary>The text as it is printed: wrapped, and cut where it had to be.</summary>
    public string processedText => Processed().m_processed;
    public Vector2 printedSize => Processed().m_printedSize;

    /// <summary>The font size after shrinking.</summary>
    public int printedFontSize => Processed().m_printedFontSize;

    /// <summary>False when some of the text is cut off.</summary>
    public bool fits => Processed().m_fits;

    /// <summary>Where the origin of printed text, its upper left corner, lies in the label's own space.</summary>
    public Vector2 textOrigin
    {
        get
        {
            Rect rect = localRect;
            float room = rect.height - MathF.Max(printedSize.y, Setup().lineHeight);
            return new Vector2(rect.xMin, rect.yMax - room * (1 - rawPivot.y));
        }
    }

    public event Action? textChanged;

    /// <summary>The text has been wrapped anew; whatever stands at its characters should follow.</summary>
    public event Action? processed;

    /// <summary>The text in the engine's mark-up, for labels that are written in another.</summary>
    protected virtual string shownText => m_text;

    internal override bool printsGlyphs => true;
    internal override Vector2 pixelAnchor => m_printedAt;

    /// <summary>Wraps and fits the text now.</summary>
    public void Process()
    {
        m_stale = true;
        Processed();
    }

    /// <summary>The settings with which the text is printed. The label reuses the object.</summary>
    public TextSetup Setup()
    {
        Processed();
        return Configure(m_printedFontSize, m_fittedTo);
    }

    protected override void OnFill(Geometry into)
    {
        TextSetup setup = Setup();
        m_printedAt = textOrigin + Vector2.up * TextPrinter.BaselineRest(setup);
        Color tint = setup.tint;
        if (effect != TextEffect.None)
        {
            setup.tint = effectColor.WithAlpha(effectColor.a * tint.a);
            setup.plainColor = true;
            setup.grow = effect == TextEffect.Outline ? effectDistance.x : 0;
            Print(into, effect == TextEffect.Shadow ? new Vector2(effectDistance.x, -effectDistance.y) : Vector2.zero);
            setup.tint = tint;
            setup.plainColor = false;
            setup.grow = 0;
        }
        Print(into, Vector2.zero);
    }

    /// <summary>Answers for the bracketed tokens of this label in place of <see cref="TextEngine.findSymbol"/>.</summary>
    protected void FindSymbolsWith(Func<string, int, int, ISymbol?> find) => m_setup.findSymbol = find;

    /// <summary>For a subclass whose <see cref="shownText"/> has changed by itself.</summary>
    protected void MarkShownTextChanged()
    {
        m_stale = true;
        layout.Invalidate();
    }

    /// <summary>The text that a template gives. It is no change, so a subclass doesn't hear of it.</summary>
    internal void WriteText(string written) => m_text = written;

    internal override Extent ExtentOn(int axis)
    {
        bool grows = overflow == Overflow.ResizeFreely || (overflow == Overflow.ResizeHeight && axis == 1);
        Extent extent = base.ExtentOn(axis);
        return grows && extent.sizing == Sizing.Units ? extent with { sizing = Sizing.Content } : extent;
    }

    internal override float Measure(int axis, float content, bool natural)
    {
        if (axis == 0)
        {
            float whole = TextEngine.Measure(Configure(fontSize, Vector2.one * TextSetup.UNBOUNDED), source).x;
            float most = ExtentOn(0).max;
            return natural && most > 0 && whole > most ? MeasureLines(most) : whole;
        }

        // Lines count at their full size, so that a caption which had to shrink leaves its neighbours where they are.
        return (Fit(new Vector2(layout.size.x, TextSetup.UNBOUNDED)).wrapped.AsSpan().Count('\n') + 1) * (fontSize * leading + spacingY);
    }

    internal override void Refresh(IWidgetOwner? inheritedForm)
    {
        // Glyphs are drawn anew for a scale only once it stands still; an animation just stretches them.
        float zoom = MathF.Round(transform.VectorToWorld(Vector3.up).length, 2);
        if (zoom == m_lastZoom && zoom > 0)
            m_zoom = zoom;
        m_lastZoom = zoom;
        Redraw(ref m_density, UiRoot.unitsPerPixel / m_zoom);
        Redraw(ref m_pageVersion, GlyphPage.version);
        Processed();
        base.Refresh(inheritedForm);
    }

    private string source
    {
        get
        {
            string written = markup ? TypedText.Prepare(shownText, font ?? Font.regular) : shownText;

            // The one letter whose capital is two.
            return capitals ? written.Replace("ß", "SS") : written;
        }
    }

    private void Print(Geometry into, Vector2 shift)
    {
        int first = into.vertices.Count;
        TextEngine.Print(m_setup, m_processed, into);
        into.Move(first, m_printedAt + new Vector2(MathF.Round(shift.x / m_density), MathF.Round(shift.y / m_density)) * m_density);
    }

    /// <summary>A text of several lines is as wide as the longest of them, so that a neighbour stands beside the letters.</summary>
    private float MeasureLines(float room)
    {
        (string wrapped, int size, _) = Fit(new Vector2(room, TextSetup.UNBOUNDED));
        return TextEngine.Measure(Configure(size, Vector2.one * TextSetup.UNBOUNDED), wrapped).x;
    }

    private Label Processed()
    {
        Vector2 size = localSize;
        if (!m_stale && size == m_fittedTo)
            return this;
        m_stale = false;
        m_fittedTo = size;
        (m_processed, m_printedFontSize, m_fits) = Fit(size);
        if (!m_fits && ellipsis)
            EndInEllipsis();
        m_printedSize = TextEngine.Measure(m_setup, m_processed);
        MarkChanged();
        processed?.Invoke();
        return this;
    }

    private (string wrapped, int size, bool fits) Fit(Vector2 room)
    {
        string whole = source;
        bool keepsWords = true;
        for (int size = fontSize; ; size -= SHRINK_STEP)
        {
            if (keepsWords && size < fontSize * SMALLEST_FOR_A_WORD)
            {
                keepsWords = false;
                size = fontSize;
            }

            (string wrapped, bool fits, bool brokeWord) = TextWrapper.Wrap(Configure(size, room), whole, keepLength: true);
            if (overflow != Overflow.Shrink || (fits && !(keepsWords && brokeWord)) || size <= 1 + SHRINK_STEP || room.x < 1)
                return (wrapped, size, fits);
        }
    }

    private void EndInEllipsis()
    {
        m_setup.width = TextSetup.UNBOUNDED;
        float room = layout.size.x - TextEngine.Measure(m_setup, ELLIPSIS).x;
        int lastLine = m_processed.LastIndexOf('\n'), end = m_processed.Length;
        for (var cursor = new TextCursor(m_setup, m_processed); cursor.Next();)
        {
            if (cursor.start > lastLine && cursor.right > room)
                end = Math.Min(end, cursor.start);
        }
        m_processed = string.Concat(m_processed.AsSpan(0, end).TrimEnd(' '), ELLIPSIS);
    }

    private TextSetup Configure(int size, Vector2 room)
    {
        TextSetup setup = m_setup;
        setup.font = font;
        setup.fontSize = size;
        setup.maxLines = multiLine ? maxLines : 1;
        setup.density = m_density;
        (setup.spacingX, setup.spacingY) = (spacingX, spacingY + size * (leading - 1));
        setup.markup = markup;
        setup.symbols = symbols;
        setup.capitals = capitals;
        setup.tint = finalColor;
        setup.gradient = gradient;
        setup.gradientTop = gradientTop;
        setup.gradientBottom = gradientBottom;
        setup.alignment = alignment != TextAlign.Automatic ? alignment : TextAlign.Left + (int)pivot % 3;

        // The spacing below the last line needs no room, and a label that cannot shrink shows at least one line.
        float height = room.y + MathF.Max(setup.spacingY, 0);
        setup.width = (int)room.x;
        setup.height = (int)MathF.Ceiling(overflow == Overflow.Shrink ? height : MathF.Max(height, setup.lineHeight));
        return setup;
    }

    private void Rewrap<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return;
        stored = value;
        m_stale = true;
        if (ExtentOn(0).sizing != Sizing.Units || ExtentOn(1).sizing != Sizing.Units)
            layout.Invalidate();
    }
}
