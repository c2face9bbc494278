using System.Diagnostics.CodeAnalysis;

namespace Game.Data;

/// <summary>The few texts that are needed before any bundle is open. The builder copies <c>common/early.txt</c> of each language here.</summary>
public static class EarlyTexts
{
    private static readonly Dictionary<Language, Dictionary<string, string>> s_tables = [];

    /// <summary>The language of the answers: the one in the options, which start-up knows before it can open the texts.</summary>
    public static Language Language { get; set; } = Language.English;

    public static string ResourceOf(Language language) => $"texts/{language.GetLanguageKey()}";

    public static bool TryGet(string key, [NotNullWhen(true)] out string? text)
    {
        if (!s_tables.TryGetValue(Language, out var table))
        {
            s_tables[Language] = table = [];
            foreach (var line in KeyValueReader.Read(Assets.BuiltIn<TextAsset>(ResourceOf(Language))?.text ?? ""))
                table[line.Key] = line.Value;
        }
        return table.TryGetValue(key, out text);
    }
}
