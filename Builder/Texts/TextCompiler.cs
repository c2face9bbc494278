/*
 * Merges the text sources of each language into one packed file per language and target. Read
 * turns them into TextLine records, reporting and dropping those with an unknown folder, path or
 * key. Write takes that list: the English lines fix files, keys and order, and translations only
 * replace values. The families from TextStorage decide which paths and keys pass. TextsImportVerb
 * uses Read too, to learn where each key stands.
 */
namespace Builder;

/// <summary>One line of a text source.</summary>
/// <param name="File">The packed file that it belongs to, below a language's folder.</param>
/// <param name="Family">Null for a common text.</param>
public sealed record TextLine(Language Language, string File, ITextFamily? Family, string Key, string Value, Place Place);

/// <summary>
/// Gathers the text sources of each language into the files that the game reads, with English wherever a translation is missing.
/// </summary>
public static class TextCompiler
{
    public const string FOLDER = "texts";
    private const string COMMON = "common/";
    private const string EXTENSION = ".txt";
    private const string EARLY = COMMON + "early" + EXTENSION;

    private static readonly IReadOnlyList<ITextFamily> s_families = new TextStorage().Families;

    /// <summary>All lines that the game could read; the others are reported.</summary>
    public static List<TextLine> Read(ContentBuild build)
    {
        List<TextLine> lines = [];
        foreach (SourceFile file in build.Take(FOLDER, EXTENSION))
        {
            // At most three parts, so subfolders stay in the last: texts/xx/common/a.txt gives the
            // code xx and the path common/a.txt. A file right below texts has only two and is
            // reported.
            if (file.Path.Split('/', 3) is not [_, var code, var path] || LanguageExtensions.FindActive(code) is not { } language)
            {
                string codes = string.Join(", ", TextStorage.ActiveLanguages.Select(Code));
                build.Report.Error(file.At(1), $"texts lie in the folder of a language: {codes}");
                continue;
            }

            ITextFamily? family = s_families.FirstOrDefault(family => IsSourceOf(family, path));
            if (family is null && !path.StartsWith(COMMON, StringComparison.Ordinal))
            {
                string hint = ContentReport.Suggest(path, s_families.Select(family => family.AssetPath));
                build.Report.Error(file.At(1), $"\"{path}\" is neither a text family nor in \"{COMMON}\"{hint}");
                continue;
            }

            // A family's lines take its AssetPath as their file even when they come from its
            // subfolder, so that Write finds them under one name. Common texts keep their own
            // path.
            lines.AddRange(KeyValueReader.Read(file.Text)
                .Select(line => new TextLine(language, family?.AssetPath ?? path, family, line.Key, line.Value, file.At(line.Line)))
                .Where(line => IsReadable(line, build.Report)));
        }
        return lines;
    }

    /// <summary>English decides which keys there are and in which file they stand.</summary>
    public static IEnumerable<SourceFile> Write(IReadOnlyList<TextLine> lines)
    {
        ILookup<string, TextLine> english = lines.Where(line => line.Language == Language.English).ToLookup(line => line.File);
        // A common file without any English line is missing from the lookup, so it is neither
        // listed nor written for other languages.
        string[] commonFiles = [.. english.Select(file => file.Key).Where(file => file.StartsWith(COMMON, StringComparison.Ordinal))];
        string list = string.Join('\n', commonFiles.Select(file => file[COMMON.Length..]));
        yield return SourceFile.FromText("localization/" + TextStorage.CommonTextPathsFileName, list);

        foreach (Language language in TextStorage.ActiveLanguages)
        {
            Dictionary<string, string> translated = [];
            // Keys are matched across all files of a language, so a translation may stand in
            // another file than its English line; of duplicates the last wins. Empty values are
            // left out so that the lookup below falls back to English.
            foreach (
                TextLine line in lines.Where(line => line.Language == language && language != Language.English && line.Value.Length > 0))
                translated[line.Key] = line.Value;

            foreach (string file in s_families.Select(family => family.AssetPath).Concat(commonFiles))
            {
                // A lookup yields an empty sequence for a name it lacks, so a family without
                // English lines still gets an empty file.
                string text =
                    string.Concat(english[file].Select(line => $"{line.Key}\t{translated.GetValueOrDefault(line.Key, line.Value)}\n"));
                yield return SourceFile.FromText($"localization/{Code(language)}/{file}", text);
                if (file == EARLY)
                    yield return SourceFile.FromText($"builtin/{EarlyTexts.ResourceOf(language)}{EXTENSION}", text);
            }
        }
    }

    private static string Code(Language language) => language.GetLanguageKey();

    /// <summary>
    /// An AssetPath of a.txt takes a.txt itself and whatever lies below a/; the slash keeps
    /// ab/c.txt out.
    /// </summary>
    private static bool IsSourceOf(ITextFamily family, string path) =>
        path == family.AssetPath || path.StartsWith(family.AssetPath[..^EXTENSION.Length] + "/", StringComparison.Ordinal);

    private static bool IsReadable(TextLine line, ContentReport report)
    {
        if (line.Family is not { } family)
            return true;

        if (!family.GetKeyFromCsvFile(line.Key, out _, out string field, out int index) || index is < 0 or > IntKeyText<HeroText>.MAX_INDEX)
            report.Error(line.Place, $"\"{line.Key}\" should read {family.KeyPrefix}_ID_FIELD_INDEX");
        else if (!family.FieldNames.Contains(field))
            report.Error(line.Place,
                $"the texts of {family.StorageType} have no field \"{field}\"{ContentReport.Suggest(field, family.FieldNames)}");
        else
            return true;
        return false;
    }
}
