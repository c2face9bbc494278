namespace Game.Data;

// The way out to text files and translation tables, and the way back from the latter.
public abstract partial class TextStorageBase<TKey, TValue>
{
    private const int FIRST_TEXT_COLUMN = 2;

    public void Save(Language language, Action<string> writeLine)
    {
        foreach (TValue item in GetItems(language))
            WriteValueToFile(item, writeLine);
    }

    public void WriteValueToFile(TValue text, Action<string> writeLine)
    {
        if (!HasOwner(text.Key))
            return;

        foreach ((string fieldName, int index) in EntriesOf(text))
        {
            string value = text.Get(fieldName, index);
            KeyValueReader.TerminateEndOfLineMarker(ref value);
            writeLine(GetKeyValueLine(text.Key, fieldName, index, value));
        }
    }

    public void ExportToCsv(CsvWriter writer, Language sourceLanguage, IReadOnlyList<Language> translations)
    {
        foreach (TKey key in GetItems(sourceLanguage).Select(item => item.Key).Where(HasOwner).ToList())
            WriteValueToCsvFile(key, value => writer.Write(value, true), writer.WriteLineEnd, sourceLanguage, translations);
    }

    /// <summary>One row per text: path, key, source text, translations, and an empty cell for a translator's remark.</summary>
    public void WriteValueToCsvFile(
        TKey key, Action<string> write, Action writeLineEnd, Language sourceLanguage, IReadOnlyList<Language> translations)
    {
        foreach ((string fieldName, int index) in EntriesOf(Item(sourceLanguage, key)))
        {
            write(CsvLinePath);
            write(GetKeyForCsvFile(key, fieldName, index));
            foreach (Language language in translations.Prepend(sourceLanguage))
                write(Item(language, key).Get(fieldName, index));
            write(GetDescriptionString(key));
            writeLineEnd();
        }
    }

    public void ImportFromCsv(CsvReader reader, Language sourceLanguage, IReadOnlyList<Language> translations, ImportResult result)
    {
        foreach (CsvReader.Row row in reader.Rows)
        {
            if (ReadValueFromFile(row, sourceLanguage, translations) is { } value)
                ImportValueFromValue(value, result);
        }
    }

    /// <summary>Null for a row that belongs to another storage.</summary>
    public ReadValue? ReadValueFromFile(CsvReader.Row row, Language sourceLanguage, IReadOnlyList<Language> translations)
    {
        if (!row.TryGetColumn(0, out string? path) || path != CsvLinePath || !row.TryGetColumn(1, out string? key))
            return null;

        var locales = new Dictionary<Language, string>();
        foreach ((int position, Language language) in translations.Prepend(sourceLanguage).Index())
        {
            if (!row.TryGetColumn(FIRST_TEXT_COLUMN + position, out string? text))
                continue;

            KeyValueReader.TerminateEndOfLineMarker(ref text);
            locales[language] = text;
        }
        return new ReadValue(key, locales);
    }

    public bool ImportValueFromValue(ReadValue readValue, ImportResult result)
    {
        if (!GetKeyFromCsvFile(readValue.key, out TKey key, out string fieldName, out int index))
        {
            result.Increment(ImportStatus.Invalid);
            return false;
        }

        foreach ((Language language, string text) in readValue.locales)
        {
            ImportStatus status = !TryGetValue(language, key, out TValue? old) ? ImportStatus.Added
                : old.Get(fieldName, index) == text ? ImportStatus.Skipped
                : ImportStatus.Modified;
            bool applied = status == ImportStatus.Skipped || TrySetValue(language, readValue.key, text);
            result.Increment(applied ? status : ImportStatus.UnknownError);
        }
        return true;
    }

    /// <summary>The line of one text in a text file.</summary>
    public string GetKeyValueLine(TKey key, string fieldName, int fieldIndex, string value) =>
        $"{GetKeyForCsvFile(key, fieldName, fieldIndex)}\t{value}";

    public string GetKeyValueLine(TKey key, string fieldName, string value) => GetKeyValueLine(key, fieldName, 0, value);

    /// <summary>The last cell of a key's rows, where translators read and write remarks.</summary>
    public virtual string GetDescriptionString(TKey key) => "";

    /// <summary>The key of one text, as it stands in files and tables.</summary>
    public abstract string GetKeyForCsvFile(TKey key, string fieldName, int fieldIndex = 0);

    public abstract bool GetKeyFromCsvFile(string text, out TKey key, out string fieldName, out int fieldIndex);

    /// <summary>Field name and index of each text of a record, in the order in which they are written.</summary>
    protected abstract IEnumerable<(string FieldName, int Index)> EntriesOf(TValue text);

    /// <summary>
    /// Whether the thing that these texts describe exists; a mere look-up leaves records behind that must not be written.
    /// </summary>
    protected virtual bool HasOwner(TKey key) => true;
}
