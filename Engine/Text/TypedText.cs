using System.Text;

namespace Engine;

/// <summary>
/// Parts what players have typed, between "[sen]" and "[/sen]", from the game's own words, in which "\n" is a line break.
/// </summary>
public static class TypedText
{
    private const string BEGIN = "[sen]", END = "[/sen]";

    /// <summary>The text with its line breaks, and without the typed letters for which there is no font: each would be a box.</summary>
    public static string Prepare(string text, Font font)
    {
        int begin = text.IndexOf(BEGIN, StringComparison.Ordinal);
        if (begin < 0)
            return WithBreaks(text);

        var prepared = new StringBuilder(text.Length);
        int done = 0;
        for (; begin >= 0; begin = text.IndexOf(BEGIN, done, StringComparison.Ordinal))
        {
            begin += BEGIN.Length;
            prepared.Append(WithBreaks(text[done..begin]));
            int end = text.IndexOf(END, begin, StringComparison.Ordinal);
            done = end < 0 ? text.Length : end;
            prepared.Append(WithKnownLetters(text[begin..done], font));
        }

        return prepared.Append(WithBreaks(text[done..])).ToString();
    }

    private static string WithBreaks(string text) => text.Replace("\\n", "\n", StringComparison.Ordinal);

    /// <summary>A text of which nothing would be left stays: boxes still say that somebody has written something.</summary>
    private static string WithKnownLetters(string typed, Font font)
    {
        if (Ascii.IsValid(typed))
            return typed;

        string known = string.Concat(typed.EnumerateRunes().Where(letter => Rune.IsWhiteSpace(letter) || font.CanShow(letter.Value)));
        return string.IsNullOrWhiteSpace(known) ? typed : known;
    }
}
