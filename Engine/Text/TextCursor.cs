using System.Text;

namespace Engine;

/// <summary>
/// Walks a text item by item (a character, a symbol or a line feed), consuming tags and keeping the pen.
/// Measuring, wrapping and printing all use it, so they cannot disagree. A copy is a bookmark.
/// </summary>
internal struct TextCursor(TextSetup setup, string text)
{
    private const float SCRIPT_SIZE = 0.75f, SUB_DROP = 0.4f, SUP_RISE = 0.05f;

    private readonly Font m_font = setup.font ?? Font.regular;
    private bool m_verbatim, m_bold, m_underline, m_strike;
    private MarkupTag m_script;
    private int m_previous;
    private float m_pen, m_bearing;

    /// <summary>The colour stack to keep while printing; null while measuring.</summary>
    public List<Color>? colors { get; set; }

    /// <summary>Where the item starts and ends in the text.</summary>
    public int start { get; private set; }
    public int end { get; private set; }

    /// <summary>The character to show; 0 for a symbol.</summary>
    public int character { get; private set; }
    public FontFace? face { get; private set; }
    public ISymbol? symbol { get; private set; }

    /// <summary>The item is bold, and its font has no bold face.</summary>
    public readonly bool isThickened => m_bold && m_font.bold is null;

    /// <summary>The item's extent in its line.</summary>
    public float left { get; private set; }
    public float right { get; private set; }

    public readonly bool isBlank => text[start] == ' ';
    public readonly bool isLineFeed => character == '\n';

    /// <summary>The last digit of a number, or the letter behind a short one, such as 12.5k.</summary>
    public readonly bool endsNumber => symbol is null
        && (char.IsAsciiDigit(text[start]) || (text[start] is 'k' or 'm' or 'b' && start > 0 && char.IsAsciiDigit(text[start - 1])));
    public readonly float size => setup.fontSize * setup.scale * (m_script is MarkupTag.Sub or MarkupTag.Sup ? SCRIPT_SIZE : 1);

    /// <summary>How far the baseline is lifted. Superscript hangs from the top of the line, so it gains what it lacks in size.</summary>
    public readonly float rise => setup.fontSize * setup.scale * m_script switch
    {
        MarkupTag.Sub => 1 - SCRIPT_SIZE - SUB_DROP,
        MarkupTag.Sup => 1 - SCRIPT_SIZE + SUP_RISE,
        _ => 0,
    };

    public bool Next()
    {
        while (end < text.Length)
        {
            start = end;
            if (setup.markup && text[start] == '[')
            {
                if (ReadTag())
                    continue;
                if (ReadSymbol())
                    return true;
            }
            if (ReadCharacter())
                return true;
        }
        return false;
    }

    public void StartLine()
    {
        m_pen = 0;
        m_previous = 0;
        m_bearing = 0;
    }

    private bool ReadTag()
    {
        int index = start;
        MarkupTag tag = Markup.Read(text, ref index, ref m_verbatim);
        end = index;
        switch (tag)
        {
            case MarkupTag.Color:
                colors?.Add(Markup.ColorBefore(text, end, colors[^1].a));
                break;
            case MarkupTag.PopColor when colors?.Count > 1:
                colors.RemoveAt(colors.Count - 1);
                break;
            case MarkupTag.Bold or MarkupTag.BoldEnd:
                m_bold = tag == MarkupTag.Bold;
                break;
            case MarkupTag.Underline or MarkupTag.UnderlineEnd:
                m_underline = tag == MarkupTag.Underline;
                break;
            case MarkupTag.Strike or MarkupTag.StrikeEnd:
                m_strike = tag == MarkupTag.Strike;
                break;
            case MarkupTag.Sub or MarkupTag.Sup or MarkupTag.ScriptEnd:
                m_script = tag;
                break;
        }
        return tag != MarkupTag.None;
    }

    private bool ReadSymbol()
    {
        int close = setup.symbols == SymbolStyle.None ? -1 : text.IndexOf(']', start);
        symbol = close < 0 ? null : (setup.findSymbol ?? TextEngine.findSymbol)?.Invoke(text, start, close + 1);
        if (symbol is null)
            return false;
        end = close + 1;
        character = 0;
        face = null;
        m_previous = 0;
        m_bearing = symbol.scale * symbol.Bearing(setup.fontSize) * setup.scale;
        Advance(0, symbol.scale * symbol.Advance(setup.fontSize) * setup.scale);
        return true;
    }

    private bool ReadCharacter()
    {
        Rune.DecodeFromUtf16(text.AsSpan(start), out Rune rune, out int length);
        end = start + length;
        symbol = null;
        character = rune.Value switch
        {
            ' ' when m_underline => '_',
            ' ' when m_strike => '-',
            _ => setup.capitals ? Rune.ToUpperInvariant(rune).Value : rune.Value,
        };
        if (isLineFeed)
            StartLine();
        if (character < ' ')
            return isLineFeed;

        FontFace next = ((m_bold ? m_font.bold : null) ?? m_font).FaceFor(character);
        float kerning = m_previous != 0 && ReferenceEquals(next, face) ? next.Kerning(m_previous, character) : 0;
        face = next;
        m_previous = character;

        // A mark belongs to the symbol before it, which keeps its distance only from words and figures.
        float distance = character is '.' or ',' or ':' or ';' or '?' or '!' ? m_bearing : 0;
        Advance(kerning * size - distance, next.Advance(character) * size);
        m_bearing = 0;
        return true;
    }

    private void Advance(float kerning, float advance)
    {
        left = m_pen + kerning;
        right = left + advance;
        m_pen = right + setup.spacingX * setup.scale;
    }
}
