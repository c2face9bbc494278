using System.Text;

namespace Engine;

/// <summary>Breaks a text into lines: at blanks, around ideographs, and inside a word only when it fills a line alone.</summary>
internal static class TextWrapper
{
    private const float TOLERANCE = 0.01f;
    private const string NEVER_FIRST = "，。、！？：；）」』】…ー,.!?:;)%";

    private static readonly StringBuilder s_result = new();

    private enum Break { TextEnd, LineFeed, Blank, Between, InsideWord }

    public static WrappedText Wrap(TextSetup setup, string text, bool keepLength, List<int>? sources = null)
    {
        s_result.Clear();
        sources?.Clear();
        bool fits = AppendLines(setup, text, keepLength, sources, out bool brokeWord);
        return new WrappedText(s_result.Equals(text.AsSpan()) ? text : s_result.ToString(), fits, brokeWord);
    }

    private static bool AppendLines(TextSetup setup, string text, bool keepLength, List<int>? sources, out bool brokeWord)
    {
        brokeWord = false;
        int linesLeft = setup.width < 1 || setup.lineHeight < 1 ? 0 : (int)(setup.height / setup.lineHeight + TOLERANCE);
        if (setup.maxLines > 0)
            linesLeft = Math.Min(linesLeft, setup.maxLines);

        var cursor = new TextCursor(setup, text);
        for (int start = 0; linesLeft > 0; linesLeft--)
        {
            Break kind = FindBreak(ref cursor, setup.width + TOLERANCE);
            int end = kind switch { Break.TextEnd => text.Length, Break.LineFeed or Break.Blank => cursor.start, _ => cursor.end };
            Append(text, start, end, sources);
            brokeWord |= kind == Break.InsideWord;
            if (kind == Break.TextEnd)
                return true;
            if (linesLeft == 1)
                return text.AsSpan(end).IsWhiteSpace();

            if (kind == Break.Blank)
            {
                while (cursor.end < text.Length && text[cursor.end] == ' ')
                    cursor.Next();
                if (keepLength)
                    Append(text, end, end = cursor.start, sources);
            }
            s_result.Append('\n');
            sources?.Add(kind is Break.LineFeed or Break.Blank ? end : -1);
            start = cursor.end;
            cursor.StartLine();
        }
        return text.Length == 0;
    }

    /// <summary>Leaves the cursor on the blank or line feed that ends the line, or else on its last item.</summary>
    private static Break FindBreak(ref TextCursor cursor, float width)
    {
        TextCursor best = cursor, previous = cursor;
        Break kind = Break.InsideWord;
        for (bool first = true; cursor.Next(); first = false, previous = cursor)
        {
            if (cursor.isLineFeed)
                return Break.LineFeed;
            if (first)
                continue;

            if (cursor.isBlank && !previous.isBlank && (kind == Break.InsideWord || !Joins(previous, cursor)))
            {
                best = cursor;
                kind = Break.Blank;
            }
            else if (!cursor.isBlank && !previous.isBlank && MayBreakBetween(previous.character, cursor.character))
            {
                best = previous;
                kind = Break.Between;
            }

            if (cursor.right > width)
            {
                cursor = kind == Break.InsideWord ? previous : best;
                return kind;
            }
        }
        return Break.TextEnd;
    }

    private static bool Joins(in TextCursor before, TextCursor blank) => JoinsAmount(before, blank) || JoinsMark(before, blank);

    /// <summary>
    /// French sets its marks apart, as in "« Oui » ?"; none of them may begin a line, nor the opening one end it. Dashes and middle dots
    /// belong to what they follow, too.
    /// </summary>
    private static bool JoinsMark(in TextCursor before, TextCursor blank) =>
        before.character == '«' || (blank.Next() && blank.character is '?' or '!' or ':' or ';' or '»' or '·' or '–' or '—');

    /// <summary>
    /// A coin says nothing about a number on another line, whichever comes first, nor does that number about its unit, as in "10 s", nor
    /// half of "12 500" about the other.
    /// </summary>
    private static bool JoinsAmount(in TextCursor before, TextCursor blank)
    {
        if (!blank.Next())
            return false;
        if (before.symbol is not null)
            return IsDigit(blank.character);
        if (blank.symbol is not null)
            return before.endsNumber && !BeginsAmount(blank);
        return IsDigit(before.character)
            && (blank.character == '%' || IsDigit(blank.character)
                || (IsLetter(blank.character) && !(blank.Next() && IsLetter(blank.character))));
    }

    /// <summary>Whether the number of a symbol stands behind it, so that the one before it belongs to something else.</summary>
    private static bool BeginsAmount(TextCursor symbol) =>
        symbol.Next() && (IsDigit(symbol.character) || (symbol.isBlank && symbol.Next() && IsDigit(symbol.character)));

    private static bool IsDigit(int character) => character is >= '0' and <= '9';

    private static bool IsLetter(int character) => Rune.IsValid(character) && Rune.IsLetter(new Rune(character));

    private static bool MayBreakBetween(int before, int after) =>
        (IsIdeograph(before) || IsIdeograph(after)) && (after > char.MaxValue || !NEVER_FIRST.Contains((char)after));

    private static bool IsIdeograph(int character) => character is (>= 0x2E80 and <= 0x9FFF) or (>= 0xF900 and <= 0xFFEF) or >= 0x20000;

    private static void Append(string text, int start, int end, List<int>? sources)
    {
        s_result.Append(text, start, end - start);
        for (int i = start; sources is not null && i < end; i++)
            sources.Add(i);
    }
}

/// <param name="fits">False when some of it had to be cut.</param>
/// <param name="brokeWord">Whether a word had to be broken; a label rather shrinks than does that.</param>
internal readonly record struct WrappedText(string text, bool fits, bool brokeWord);
