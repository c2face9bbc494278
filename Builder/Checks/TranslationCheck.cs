/*
 * Compares the texts of all languages by way of a map from language and key to line. After filling
 * it, Run goes through the English lines to find languages that lack a text, then through the
 * other lines to find those that don't fit their English one. Both passes skip lines with an empty
 * value, and the first counts an empty translation as missing. The map must be complete before
 * either pass starts.
 */
using System.Text.RegularExpressions;

namespace Builder;

/// <summary>A key has one text in each of the game's languages, translated, and with the same placeholders in all.</summary>
public sealed partial class TranslationCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        Dictionary<(Language, string), TextLine> lines = [];
        foreach (TextLine line in build.Texts)
        {
            // A repeat with the same text is tolerated. The later line replaces the earlier one in
            // the map, so the passes below see the last.
            if (lines.GetValueOrDefault((line.Language, line.Key)) is { } earlier && earlier.Value != line.Value)
                build.Report.Error(line.Place, $"\"{line.Key}\" has another text at {earlier.Place}");
            lines[(line.Language, line.Key)] = line;
        }

        // Only developers read the names that a build step writes.
        foreach (TextLine line in lines.Values.Where(line => line.Language == Language.English && line.Value.Length > 0 && IsWritten(line)))
        {
            Language[] missing = [.. TextStorage.ActiveLanguages.Where(
                language => lines.GetValueOrDefault((language, line.Key)) is not { Value.Length: > 0 })];
            if (missing.Length > 0)
                build.Report.Error(line.Place, $"\"{line.Key}\" is missing in {string.Join(", ", missing)}");
        }

        foreach (TextLine line in lines.Values.Where(line => line.Language != Language.English && line.Value.Length > 0))
        {
            // The tests are chained, so a line gets one error at most. An unchanged "Level 1" has
            // one word: too many where 0 are allowed, fine where 3 are.
            if (lines.GetValueOrDefault((Language.English, line.Key)) is not { } english)
                build.Report.Error(line.Place, $"\"{line.Key}\" has no English text");
            else if (!PlaceholdersOf(line).SetEquals(PlaceholdersOf(english)))
                build.Report.Error(line.Place, $"\"{line.Key}\" has other placeholders than in English: \"{english.Value}\"");
            else if (line.Value == english.Value && Word().Count(line.Value) > WordsInCommon(line.Language))
                build.Report.Error(line.Place, $"\"{line.Key}\" is still English: translate \"{english.Value}\"");
        }
    }

    private static bool IsWritten(TextLine line) => line.Place.file.Contains("texts/");

    /// <summary>Names, and short texts such as "Level 1", can be the same where the letters are.</summary>
    private static int WordsInCommon(Language language) => language is Language.Russian or Language.Ukrainian ? 0 : 3;

    /// <summary>
    /// As a set, so that a translation may reorder or repeat them: "{0} of {1}" matches "{1}: {0},
    /// {0}".
    /// </summary>
    private static HashSet<string> PlaceholdersOf(TextLine line) =>
        [.. Placeholder().Matches(line.Value).Select(match => match.Groups[1].Value)];

    /// <summary>
    /// Words directly after a bracket or brace are not counted, as they belong to keys and
    /// placeholders: "Level {name}" has one word.
    /// </summary>
    [GeneratedRegex(@"(?<![\[{\w])[A-Za-z]{2,}")]
    private static partial Regex Word();

    /// <summary>
    /// The group holds only the name, so "{0:N0}" and "{0}" are the same placeholder.
    /// </summary>
    [GeneratedRegex(@"\{(\w+)[^{}]*\}")]
    private static partial Regex Placeholder();
}
