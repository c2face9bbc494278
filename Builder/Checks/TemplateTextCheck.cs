using System.Text.RegularExpressions;

namespace Builder;

/// <summary>
/// Every key that a template names exists in English. Where no code sets a text, words in place of a key would never be translated.
/// </summary>
public sealed partial class TemplateTextCheck : IContentCheck
{
    /// <summary>Examples of the kit and a developers' tool; the game's name, and those of the languages.</summary>
    private static readonly string[] s_untranslated =
        ["/Gallery/", "/StartMissionCheatWindow.", "/LoadScreen.", "/StartScene.", "/ChangeLanguageWindow."];

    public void Run(ContentBuild build)
    {
        foreach (PackedEntry entry in build.Entries.Where(entry => entry.Kind is AssetKind.Template or AssetKind.Scene))
        {
            bool isTranslated = !s_untranslated.Any(entry.Source.Path.Contains);
            foreach (Tag tag in PackedTemplate.Unpack(entry.Bytes).root.Walk())
            {
                foreach (TagAttribute attribute in tag.attributes.Where(attribute => attribute.name is "text" or "placeholder"))
                {
                    string text = attribute.value;
                    if (Key().IsMatch(text))
                        Require(build, text[1..^1], attribute.place);
                    else if (isTranslated && tag["field"] == null && Word().IsMatch(text))
                        build.Report.Error(attribute.place, $"\"{text}\" is never translated: write a key, as in \"[Button_Ok]\"");
                }
            }
        }
    }

    internal static void Require(ContentBuild build, string key, Place place)
    {
        if (TextStorage.TryGetText(key, out _))
            return;

        // A text stands among those whose keys begin like its own.
        TextLine[] known = [.. build.Texts.Where(line => line.Language == Language.English)];
        string family = key[..(key.IndexOf('_') + 1)];
        TextLine? kin = family.Length > 0 ? Array.Find(known, line => line.Key.StartsWith(family, StringComparison.Ordinal)) : null;
        string hint = ContentReport.Suggest(key, known.Select(line => line.Key));
        build.Report.Error(place, $"there is no English text \"{key}\" in {kin?.Place.file ?? "Content/texts/en/common"}{hint}");
    }

    /// <summary>"VS" is understood everywhere.</summary>
    [GeneratedRegex(@"\p{L}{3}")]
    private static partial Regex Word();

    [GeneratedRegex(@"^\[[\w.-]+\]$")]
    private static partial Regex Key();
}
