using System.Diagnostics.CodeAnalysis;

namespace Game.Data;

/// <summary>
/// The few texts that are needed before any bundle is open. The builder copies <c>common/early.txt</c> of each language here.
/// </summary>
public static class EarlyTexts
{
    private static readonly Dictionary<Language, Dictionary<string, string>> s_tables = [];

    public static string ResourceOf(Language language) => $"texts/{language.GetLanguageKey()}";

    public static bool TryGet(Language language, string key, [NotNullWhen(true)] out string? text)
    {
        if (!s_tables.TryGetValue(language, out Dictionary<string, string>? table))
        {
            s_tables[language] = table = [];
            foreach ((string Key, string Value, int Line) line in KeyValueReader.Read(
                Assets.BuiltIn<TextAsset>(ResourceOf(language))?.text ?? ""))
                table[line.Key] = line.Value;
        }
        return table.TryGetValue(key, out text);
    }
}
