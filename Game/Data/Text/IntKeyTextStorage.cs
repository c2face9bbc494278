/*
 * Maps text keys of the form prefix_id_field_index to records with integer ids, and back.
 * TrySetValue takes a key apart with TryParseKey, gets the record from Item, which creates a
 * missing one, and lets it set the field by name. The CSV methods build and read the same form. A
 * concrete family passes in the table, paths and prefix, while its record class supplies the field
 * names.
 */
using System.Globalization;

namespace Game.Data;

/// <summary>A text family seen without its record class.</summary>
public interface ITextFamily : ITextStorage<int>
{
    /// <summary>The design table whose records these texts describe.</summary>
    StorageType StorageType { get; }

    string KeyPrefix { get; }
    IReadOnlyList<string> FieldNames { get; }

    bool GetKeyFromCsvFile(string text, out int key, out string fieldName, out int fieldIndex);
}

/// <summary>A text family: the texts of one design table, under keys like <c>hero_11001_name_0</c>.</summary>
public abstract class IntKeyTextStorage<T>(StorageType storageType, string assetPath, string keyPrefix, string csvLinePath)
    : TextStorageBase<int, T>, ITextFamily where T : IntKeyText<T>, new()
{
    public StorageType StorageType => storageType;
    public override string AssetPath => assetPath;
    public string KeyPrefix => keyPrefix;
    public override string CsvLinePath => csvLinePath;
    public IReadOnlyList<string> FieldNames => IntKeyText<T>.SortedFieldNames;

    public override bool TrySetValue(Language language, string key, string? value)
    {
        if (TryParseKey(key, out int id, out string fieldName, out int index))
            return Item(language, id).TrySetValue(fieldName, index, value);

        // Three underscores make four pieces, so a wrong prefix or an unreadable number logs only
        // the second message.
        if (key.Length > 0 && key.AsSpan().Count('_') != 3)
            KzLog.Error("Unexpected key format: " + key);
        KzLog.Error($"Parse Key '{key}' failed");
        return false;
    }

    public bool TryParseKey(string key, out int id, out string fieldName, out int fieldIndex)
    {
        id = -1;
        fieldName = "";
        fieldIndex = 0;
        // With prefix "hero", hero_11001_name_0 gives 11001, "name" and 0. An underscore inside
        // the prefix or field name would make a fifth piece and fail the match.
        if (key.Split('_') is not [var prefix, var idText, var name, var indexText] || prefix != KeyPrefix)
            return false;

        fieldName = name;
        return int.TryParse(idText, CultureInfo.InvariantCulture, out id)
            && int.TryParse(indexText, CultureInfo.InvariantCulture, out fieldIndex);
    }

    public override string GetKeyForCsvFile(int key, string fieldName, int fieldIndex = 0) => $"{KeyPrefix}_{key}_{fieldName}_{fieldIndex}";

    /// <summary>
    /// Stricter than TryParseKey, which accepts the empty field name in hero_5__0.
    /// </summary>
    public override bool GetKeyFromCsvFile(string text, out int key, out string fieldName, out int fieldIndex) =>
        TryParseKey(text, out key, out fieldName, out fieldIndex) && !string.IsNullOrWhiteSpace(fieldName);

    protected override T CreateValue(int key) => IntKeyText<T>.Create(key);
    protected override int Compare(int a, int b) => a.CompareTo(b);
    /// <summary>
    /// A missing design table counts as having no owner.
    /// </summary>
    protected override bool HasOwner(int key) => DesignData.Get(StorageType)?.Contains(key) == true;

    /// <summary>
    /// A string field gives one entry, a list one per element, so an empty list gives none.
    /// </summary>
    protected override IEnumerable<(string FieldName, int Index)> EntriesOf(T text) =>
        FieldNames.SelectMany(fieldName => Enumerable.Range(0, text.GetCount(fieldName)).Select(index => (fieldName, index)));
}
