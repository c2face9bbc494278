/*
 * Takes the languages from the lines of build.Texts and looks for them in each LocalizedString
 * that the walk through the remote sections finds. A language that gets its first line there is
 * thereby demanded of the served texts too.
 */
namespace Builder;

/// <summary>Whatever the server tells players, it tells them in every language that the game has.</summary>
public sealed class ServedTextsCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        Language[] languages = [.. build.Texts.Select(line => line.Language).Distinct()];
        foreach ((object record, object owner) in build.Remote.Sections.Select(section => section.Record).Distinct()
            .SelectMany(root => ServedRecords.Walk(build, root)))
        {
            // Texts without an English version are passed over, as English is the measure here.
            if (record is not LocalizedString text || !text.ContainsKey(Language.English))
                continue;

            string english = text.localizedStrings[Language.English];
            Language[] missing = [.. languages.Where(language => !text.ContainsKey(language))];
            // A text without letters, such as "100 %", reads the same everywhere and needs no
            // translation.
            if (missing.Length > 0 && english.Any(char.IsLetter))
                build.Error(owner, $"\"{english}\" is not translated into {string.Join(", ", missing)}; " +
                    "a key of texts/, in brackets, brings all languages");
        }
    }
}
