using System.Globalization;
using System.Text;

namespace Server;

/// <summary>Makes fit for others what a player has typed: his name, his clan's, and what he says.</summary>
public static class PublicText
{
    /// <summary>Letters and symbols by their kind, of which nothing is seen.</summary>
    private static readonly int[] s_blanks = [0x115F, 0x1160, 0x2800, 0x3164, 0xFFA0];

    /// <summary>
    /// One line, no longer than allowed, without marks that are invisible or turn the text around them. Empty where nothing is to be seen.
    /// </summary>
    public static string Clean(string text, int maxLength)
    {
        var line = new StringBuilder();
        bool isSeen = false;
        foreach (Rune letter in text.EnumerateRunes())
        {
            UnicodeCategory kind = Rune.GetUnicodeCategory(letter);
            if (kind == UnicodeCategory.Format)
                continue;

            bool isSpace = Rune.IsWhiteSpace(letter) || kind == UnicodeCategory.Control;
            if (isSpace && line.Length == 0)
                continue;
            if (line.Length + letter.Utf16SequenceLength > maxLength)
                break;

            line.Append(isSpace ? " " : letter.ToString());
            isSeen |= !isSpace && !s_blanks.Contains(letter.Value)
                && kind is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.SpacingCombiningMark);
        }

        return isSeen ? line.ToString().TrimEnd() : "";
    }
}
