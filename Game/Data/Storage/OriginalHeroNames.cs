using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Game.Data;

/// <summary>The untranslated name of the ship behind a ticket or blueprint, which is also the name of its picture.</summary>
public static class OriginalHeroNames
{
    public const string RESOURCE = "cachedData/Original_hero_names";

    private static Dictionary<int, string> itemNamesMap = [];

    public static void Init()
    {
        if (itemNamesMap.Count > 0)
            return;

        if (Assets.BuiltIn<TextAsset>(RESOURCE) is { } file)
            itemNamesMap = Parse(file.text);
        else
            KzLog.Error("Failed to load " + RESOURCE + " asset");
    }

    public static bool TryGetName(int itemId, [NotNullWhen(true)] out string? name) => itemNamesMap.TryGetValue(itemId, out name);

    /// <summary>Reads lines of the form <c>id;name</c>. Other lines are skipped; the first line of an id holds.</summary>
    public static Dictionary<int, string> Parse(string text)
    {
        var names = new Dictionary<int, string>();
        foreach (string line in text.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries))
        {
            if (line.Split(';') is [var first, var name] && int.TryParse(first, CultureInfo.InvariantCulture, out int id))
                names.TryAdd(id, name);
        }
        return names;
    }
}
