namespace Game.Data;

// Translation tables: one row per text, the source language and its translations side by side.
public sealed partial class TextStorage
{
    /// <summary>
    /// Writes the table of all texts, or of the storages of the given classes. An older table stays until the new one is whole.
    /// </summary>
    public static void ExportToCsv(
        string fileName, Language sourceLanguage, IReadOnlyList<Language> translations, IReadOnlyCollection<Type>? storageTypes = null)
    {
        string unfinished = fileName + ".part";
        using (var writer = new CsvWriter(unfinished))
        {
            writer.WriteLine(["path", "key", .. translations.Prepend(sourceLanguage).Select(l => l.GetLanguageKey()), "remark"]);
            foreach (ITextStorage storage in Instance.Storages.Where(storage => storageTypes?.Contains(storage.GetType()) != false))
                storage.ExportToCsv(writer, sourceLanguage, translations);
        }
        File.Move(unfinished, fileName, overwrite: true);
    }

    /// <summary>Applies a table to the loaded texts.</summary>
    public static ImportResult ImportFromCsv(string fileName, Language sourceLanguage, IReadOnlyList<Language> translations)
    {
        using var reader = new CsvReader(fileName);
        var result = new ImportResult();
        foreach (ITextStorage storage in Instance.Storages)
            storage.ImportFromCsv(reader, sourceLanguage, translations, result);
        Instance.CommonTextsToDictionary();
        return result;
    }
}
