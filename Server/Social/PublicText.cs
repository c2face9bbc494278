using System.Globalization;
using System.Text;

namespace Server;

/// <summary>Makes fit for others what a player has typed: his name, his clan's, and what he says.</summary>
public static class PublicText
{
    /// <summary>With more, a letter would be taller than all others together.</summary>
    private const int MOST_LINES = 30;

    /// <summary>Letters and symbols by their kind, of which nothing is seen.</summary>
    private static readonly int[] s_blanks = [0x115F, 0x1160, 0x2800, 0x3164, 0xFFA0];

    /// <summary>Marks by their kind, of which nothing is seen either, from the first to the last of each row.</summary>
    private static readonly (int First, int Last)[] s_blankMarks =
        [(0x034F, 0x034F), (0x17B4, 0x17B5), (0x180B, 0x180F), (0xFE00, 0xFE0F), (0xE0100, 0xE01EF)];

    /// <summary>
    /// Letters that the game's font draws alike, or nearly so, behind the one that stands for them all. Small ones stand here only where
    /// their capitals differ.
    /// </summary>
    private static readonly Dictionary<Rune, Rune> s_twins = ReadTwins(
        "AΑА BΒВ CС DԀ EΕЕԐ HΗНҺ JЈ KΚКĸ LIΙІӀ| MΜМ NΝ OΟО PΡР SЅ TΤТ XΧХ YΥУҮγ ZΖ vν ÆӔ ÐĐ ΓГ Δ∆ ΠП ΨѰ ƏӘ ѢҌ ѲӨ -‐‑ —― '′ \"″ ’ʼ ¯ˉ");

    /// <summary>The game's. Nobody else reads it, and several calls may.</summary>
    private static readonly FontFace s_font = FontFace.ReadBuiltIn("regular")!;

    /// <summary>The same of a text that may have several lines, such as a letter. It stays as it is where nothing is to be seen.</summary>
    public static string CleanLines(string text, int maxLength)
    {
        var lines = new StringBuilder();
        int count = 1;
        foreach (Rune letter in text.ReplaceLineEndings("\n").EnumerateRunes())
        {
            if (Rune.GetUnicodeCategory(letter) == UnicodeCategory.Format)
                continue;
            if (lines.Length + letter.Utf16SequenceLength > maxLength)
                break;
            bool isBreak = letter.Value == '\n' && count++ < MOST_LINES;
            lines.Append(Rune.IsControl(letter) && !isBreak ? " " : letter.ToString());
        }

        return Names.WithoutClosingTags(lines.ToString());
    }

    /// <summary>
    /// One line, no longer than allowed, without what no game shows and marks that turn the text around them. Empty where nothing is to be
    /// seen.
    /// </summary>
    public static string Clean(string text, int maxLength)
    {
        var line = new StringBuilder();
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
        }

        string shown = Names.WithoutClosingTags(line.ToString()).Trim();
        return shown.EnumerateRunes().Any(IsSeen) ? shown : "";
    }

    /// <summary>
    /// The same for all names that a reader takes for one: case, width, letters that aren't seen and the alphabets of those that look alike
    /// don't count.
    /// </summary>
    public static string SignOf(string name)
    {
        // What is no letter at all has no normal form either.
        string drawn = Names.WithoutClosingTags(string.Concat(name.EnumerateRunes().Where(IsDrawn)));

        // Beside others, letters without a font are left out where names are shown.
        string known = string.Concat(drawn.EnumerateRunes().Where(letter => Rune.IsWhiteSpace(letter) || HasFont(letter)));
        string shown = string.IsNullOrWhiteSpace(known) ? drawn : known;
        var sign = new StringBuilder();
        foreach (Rune letter in WithoutTwins(WithoutTwins(shown).Normalize(NormalizationForm.FormKD).ToUpperInvariant()).EnumerateRunes())
        {
            bool isSpace = Rune.IsWhiteSpace(letter);
            if (!isSpace || (sign.Length > 0 && sign[^1] != ' '))
                sign.Append(isSpace ? " " : letter.ToString());
        }

        return sign.ToString().TrimEnd();
    }

    private static Dictionary<Rune, Rune> ReadTwins(string groups) => groups.Split(' ').Select(group => group.EnumerateRunes().ToArray())
        .SelectMany(group => group[1..], (group, twin) => (twin, group[0])).ToDictionary();

    private static string WithoutTwins(string text) =>
        string.Concat(text.EnumerateRunes().Select(letter => s_twins.GetValueOrDefault(letter, letter)));

    private static bool HasFont(Rune letter)
    {
        if (letter.IsAscii)
            return true;

        lock (s_font)
            return s_font.Has(letter.Value);
    }

    /// <summary>Whether it is more than a blank, or a mark on the letter before it.</summary>
    private static bool IsSeen(Rune letter) => !Rune.IsWhiteSpace(letter) && !s_blanks.Contains(letter.Value)
        && Rune.GetUnicodeCategory(letter)
            is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.SpacingCombiningMark);

    private static bool IsDrawn(Rune letter) => !s_blanks.Contains(letter.Value)
        && !Array.Exists(s_blankMarks, row => row.First <= letter.Value && letter.Value <= row.Last)
        && Rune.GetUnicodeCategory(letter)
            is not (UnicodeCategory.Format or UnicodeCategory.Control or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned);
}
