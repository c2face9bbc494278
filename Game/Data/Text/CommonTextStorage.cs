namespace Game.Data;

/// <summary>One file of interface texts, where the whole key is the name that code and templates use.</summary>
public sealed class CommonTextStorage : TextStorageBase<string, CommonText>
{
    private const string EXTENSION = ".txt";

    [Serialize] private string m_assetPath = "";
    [Serialize] private string m_csvLinePath = "";
    [Serialize] private string m_fileName = "";

    public override string AssetPath => m_assetPath;
    public override string CsvLinePath => m_csvLinePath;
    public string FileName => m_fileName;

    public static CommonTextStorage Create(string assetPath, string filePath) => new()
    {
        m_assetPath = assetPath,
        m_csvLinePath = $"Common/{WithoutExtension(filePath)}/",
        m_fileName = WithoutExtension(assetPath[(assetPath.LastIndexOf('/') + 1)..]),
    };

    public override bool TrySetValue(Language language, string key, string? value) =>
        key.Length > 0 && Item(language, key).TrySetValue(value);

    public override string GetKeyForCsvFile(string key, string fieldName, int fieldIndex = 0) => key;

    public override bool GetKeyFromCsvFile(string text, out string key, out string fieldName, out int fieldIndex)
    {
        key = text;
        fieldName = "";
        fieldIndex = 0;
        return true;
    }

    protected override CommonText CreateValue(string key) => new(key);
    protected override IEnumerable<(string FieldName, int Index)> EntriesOf(CommonText text) => [("", 0)];

    // Dictionary order for people, the same on every thread; keys that differ only in ignorable characters stay apart.
    protected override int Compare(string a, string b) =>
        string.Compare(a, b, StringComparison.InvariantCulture) is var order and not 0 ? order : string.CompareOrdinal(a, b);

    private static string WithoutExtension(string path) =>
        path.EndsWith(EXTENSION, StringComparison.OrdinalIgnoreCase) ? path[..^EXTENSION.Length] : path;
}

/// <summary>One interface text in one language.</summary>
public sealed class CommonText(string key) : ITextData<string, CommonText>
{
    [Serialize] private string m_key = key;
    [Serialize] private string m_value = "";

    public CommonText() : this("")
    {
    }

    public string Key => m_key;
    public string Value => m_value;

    public string Get(string fieldName, int fieldIndex) => m_value;
    public bool TrySetValue(string fieldName, int fieldIndex, string? value) => TrySetValue(value);

    public bool TrySetValue(string? value)
    {
        m_value = value ?? "";
        return true;
    }

    /// <summary>The other record keeps its key, and with it its place in the sorted list.</summary>
    public void CopyValueTo(CommonText other) => other.m_value = m_value;
}
