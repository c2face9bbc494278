using System.Diagnostics;
using System.Globalization;

namespace Game.Data;

/// <summary>Chinese translations of English server texts, for a build that carries such a table among its built-in resources.</summary>
public static class ServerTextOverrides
{
    private const string RESOURCE = "cachedData/FullServerLocalization";

    private static readonly Dictionary<string, string> ServerLocalizationOverridesMap = Load();

    public static string? Find(string english) => ServerLocalizationOverridesMap.GetValueOrDefault(english.Replace("\r", ""));

    /// <summary>Pairs the columns "eng" and "zh-CN"; one that the first row lacks is column 0. The first row of a text holds.</summary>
    public static Dictionary<string, string> Parse(byte[] table)
    {
        using var reader = new CsvReader(new StreamReader(new MemoryStream(table)));
        var map = new Dictionary<string, string>();
        if (reader.Rows.Count == 0)
            return map;

        int englishColumn = ColumnOf("eng");
        int chineseColumn = ColumnOf("zh-CN");
        foreach (CsvReader.Row row in reader.Rows.Skip(1))
        {
            if (row.TryGetColumn(chineseColumn, out string? chinese) && chinese.Length > 0
                && row.TryGetColumn(englishColumn, out string? english))
                map.TryAdd(english, chinese);
        }
        return map;

        int ColumnOf(string title) =>
            Enumerable.Range(0, reader.Rows[0].Columns)
                .FirstOrDefault(i => reader.Rows[0].TryGetColumn(i, out string? text) && text == title);
    }

    private static Dictionary<string, string> Load()
    {
        var clock = Stopwatch.StartNew();
        if (Assets.BuiltIn<TextAsset>(RESOURCE) is not { } file)
            return [];

        Dictionary<string, string> map = Parse(file.bytes);
        string seconds = clock.Elapsed.TotalSeconds.ToString("F3", CultureInfo.InvariantCulture);
        Log.Write(LogKind.Log, $"Server localization override data loaded in {seconds} seconds");
        return map;
    }
}
