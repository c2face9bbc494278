using System.Text;

namespace Engine;

/// <summary>Wraps, measures and prints text with mark-up. Points count from the upper left corner of the setup's rectangle, y up.</summary>
public static class TextEngine
{
    /// <summary>Answers for the bracketed token between two indices of a text (the second lies behind the bracket), or null.</summary>
    public static Func<string, int, int, ISymbol?>? findSymbol { get; set; }

    /// <summary>Inserts line feeds so that the text keeps within the setup's rectangle. False when some of it had to be cut.</summary>
    /// <param name="keepLength">Keeps all blanks at a break, instead of the one that becomes the line feed.</param>
    /// <param name="sources">Gets, for each character of the result, its index in the text; -1 for an inserted line feed.</param>
    public static bool Wrap(TextSetup setup, string text, out string wrapped, bool keepLength = false, List<int>? sources = null)
    {
        (wrapped, bool fits, _) = TextWrapper.Wrap(setup, text, keepLength, sources);
        return fits;
    }

    /// <summary>The size of a text as it stands, without wrapping it.</summary>
    public static Vector2 Measure(TextSetup setup, string text)
    {
        if (text.Length == 0)
            return default;
        var cursor = new TextCursor(setup, text);
        float widest = 0, inked = 0, line = 0;
        int lines = 1;
        while (cursor.Next())
        {
            if (cursor.isLineFeed)
            {
                widest = MathF.Max(widest, inked);
                inked = 0;
                line = 0;
                lines++;
                continue;
            }
            line = cursor.right;
            inked = cursor.isBlank ? inked : line;
        }
        return new Vector2(MathF.Max(widest, line), lines * setup.lineHeight);
    }

    /// <summary>Appends the quads of wrapped text.</summary>
    /// <param name="characters">Gets, for each vertex, the index of its character.</param>
    /// <param name="symbols">Gets the symbols; only then do they have a (transparent) quad.</param>
    public static void Print(TextSetup setup, string text, Geometry into, List<int>? characters = null, List<SymbolQuad>? symbols = null) =>
        TextPrinter.Print(setup, text, into, characters, symbols);

    /// <summary>The text without its tags.</summary>
    public static string Strip(string text)
    {
        if (!text.Contains('['))
            return text;
        var result = new StringBuilder(text.Length);
        bool verbatim = false;
        for (int i = 0; i < text.Length;)
        {
            if (!SkipTag(text, ref i, ref verbatim))
                result.Append(text[i++]);
        }
        return result.ToString();
    }

    /// <summary>Steps past the tag at <paramref name="index"/>, if there is one; <paramref name="verbatim"/> follows "[sen]".</summary>
    public static bool SkipTag(string text, ref int index, ref bool verbatim) =>
        index < text.Length && Markup.Read(text, ref index, ref verbatim) != MarkupTag.None;

    /// <summary>The index of the character of wrapped text under a point, or -1.</summary>
    public static int CharacterAt(TextSetup setup, string text, Vector2 point)
    {
        int wanted = (int)MathF.Floor(-point.y / setup.lineHeight), row = 0;
        var cursor = new TextCursor(setup, text);
        while (row < wanted && cursor.Next())
            row += cursor.isLineFeed ? 1 : 0;
        if (row != wanted)
            return -1;

        var line = new LineMetrics(setup, cursor);
        float x = point.x - line.indent;
        while (x >= 0 && cursor.Next() && !cursor.isLineFeed)
        {
            x -= cursor.isBlank ? line.blankStretch : 0;
            if (x < cursor.right)
                return cursor.start;
        }
        return -1;
    }

    /// <summary>The top of the caret that stands before the character at <paramref name="index"/> of wrapped text.</summary>
    public static Vector2 CaretAt(TextSetup setup, string text, int index)
    {
        var cursor = new TextCursor(setup, text);
        float indent = new LineMetrics(setup, cursor).indent, x = 0, y = 0;
        while (cursor.Next() && cursor.start < index)
        {
            if (cursor.isLineFeed)
            {
                indent = new LineMetrics(setup, cursor).indent;
                x = 0;
                y -= setup.lineHeight;
            }
            else
            {
                x = cursor.right;
            }
        }
        return new Vector2(indent + x, y);
    }
}
