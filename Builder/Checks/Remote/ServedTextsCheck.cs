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
            if (record is LocalizedString text && text.ContainsKey(Language.English)
                && text.localizedStrings[Language.English].Any(char.IsLetter) &&
                languages.Any(language => !text.ContainsKey(language)))
                build.Error(owner,
                    $"\"{text.localizedStrings[Language.English]}\" is not translated; write it as a key of texts/, in brackets");
        }
    }
}
