/*
 * Finds what a table changes by comparing all packed texts before and after TextStorage imports
 * it, then writes only the differences into the source files. The build and the opening of bundles
 * come first, so that the comparison starts from the current sources. TextCompiler.Read supplies
 * the place of each key, and Store replaces that line or appends a new one.
 */
namespace Builder;

/// <summary>Carries what was changed in an exported table back into the sources, line by line, and leaves all else in them alone.</summary>
public sealed class TextsImportVerb : IVerb
{
    private const string SOURCES = "Content/" + TextCompiler.FOLDER + "/";

    public string Name => "texts import";
    public string Help => "FILE  writes the texts that were changed in an exported table into Content/texts";

    public int Run(string[] arguments)
    {
        if (arguments is not [var file, ..] || !File.Exists(file))
            return Verb.Fail($"Usage: {Name} {Help}");

        new BuildVerb().Run(arguments);
        Verb.OpenBundles(arguments);
        // Has to be taken before the import. Packed files hold English where a translation is
        // missing; as such lines are the same before and after, they don't end up in the sources
        // as translations.
        HashSet<PackedText> before = [.. AllTexts()];
        ImportResult result = TextStorage.ImportFromCsv(file, Language.English, TextStorage.ActiveLanguagesExcept(Language.English));

        Dictionary<(Language, string), Place> written = [];
        foreach (TextLine line in TextCompiler.Read(ContentBuild.FromFolder(Pipeline.ContentFolder)))
            written[(line.Language, line.Key)] = line.Place;
        foreach (PackedText text in AllTexts().Where(text => !before.Contains(text)))
            Store(text, written);

        Console.WriteLine(result.GetReport());
        return 0;
    }

    private static List<PackedText> AllTexts()
    {
        List<PackedText> texts = [];
        foreach (ITextStorage storage in TextStorage.Instance.Storages)
        {
            foreach (Language language in TextStorage.ActiveLanguages)
                storage.Save(language, line => texts.Add(new PackedText(language, storage.AssetPath, line)));
        }
        return texts;
    }

    /// <summary>Replaces the text's line; a new one is added to the file that mirrors the English text's.</summary>
    private static void Store(PackedText text, Dictionary<(Language, string), Place> written)
    {
        (string key, string value) = KeyValueReader.ReadLine(text.Line);
        // A key without a line in this language and without a value is still untranslated, so
        // nothing is added for it.
        bool isNew = !written.TryGetValue((text.Language, key), out Place place);
        if (isNew && value.Length == 0)
            return;

        // Content/texts/xx/common/a.txt loses the prefix and then the language, which leaves
        // common/a.txt. A key that English lacks goes to the packed file's own path.
        string path = written.TryGetValue((Language.English, key), out Place english)
            ? english.file[SOURCES.Length..].Split('/', 2)[1] : text.File;
        string file = Path.Combine(Pipeline.ContentFolder, TextCompiler.FOLDER,
            isNew ? $"{text.Language.GetLanguageKey()}/{path}" : place.file[SOURCES.Length..]);

        // The file is read anew for each text. Places stay valid meanwhile, because a replacement
        // keeps the number of lines and new ones go to the end.
        List<string> lines = File.Exists(file) ? [.. File.ReadAllLines(file)] : [];
        if (isNew)
            lines.Add(text.Line);
        else
            lines[place.line - 1] = text.Line;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, string.Join('\n', lines) + '\n');
    }

    private sealed record PackedText(Language Language, string File, string Line);
}
