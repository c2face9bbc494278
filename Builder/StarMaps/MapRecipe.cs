using System.Globalization;

namespace Builder;

/// <summary>Something round that a map's things keep clear of.</summary>
public readonly record struct Disc(Vector2 Centre, float Radius)
{
    public float Room(Vector2 point) => Vector2.Distance(point, Centre) - Radius;
}

/// <summary>What a designer writes of a star map: the way as a few points, the ids of what lies beside it, and the scene itself.</summary>
public sealed class MapRecipe
{
    public const string EXTENSION = ".map";

    private const string ROOT = "<map";

    /// <summary>Ships keep some distance from a planet, and a mission needs room for its ring of light.</summary>
    private const float ROUND_PLANET = 13;

    /// <summary>The attributes that list what can be found on a map, and the counter of each.</summary>
    public static readonly (string Attribute, CounterType Type, Func<int, string> GetCounter)[] Counted =
    [
        ("loot", CounterType.Loot, GetLootCounter),
        ("pirates", CounterType.Pirate, static _ => "icon_map_pirate"),
        ("dreadnoughts", CounterType.Dreadnought, static _ => "icon_map_dreadnought"),
    ];

    private readonly ContentReport m_report;
    private readonly Tag m_root;

    private MapRecipe(SourceFile file, Tag root, ContentReport report)
    {
        File = file;
        m_root = root;
        m_report = report;
        Way = [.. (root["way"] ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(point => ReadPoint(point, WayPlace))];
        Obstacles = [.. root.children.Select(ReadObstacle).OfType<(Disc, Tag)>()];
    }

    public SourceFile File { get; }

    /// <summary>From the place where the player arrives to the one where the episode ends.</summary>
    public Vector2[] Way { get; }

    /// <summary>Planets, and scenery that says how much "room" it takes.</summary>
    public List<(Disc Disc, Tag Tag)> Obstacles { get; }

    public string? Gate => m_root["gate"];

    /// <summary>The hull of the shore's scenery and the colour of the haze round it, where they aren't the usual ones.</summary>
    public (string? Hull, string? Haze) Shore => (m_root["shore"], m_root["haze"]);

    /// <summary>The colours of the bands of light that wind along the way.</summary>
    public string[] Ribbons => (m_root["ribbons"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Where flagships lie at anchor; without one they go round the bay.</summary>
    public Vector2? Anchorage => m_root.Find("anchorage") is { } text ? ReadPoint(text.value, text.place) : null;

    /// <summary>Where the mine lies, if scenery would be in its way wherever there is room beside the missions.</summary>
    public Vector2? Mine => m_root.Find("mine") is { } text ? ReadPoint(text.value, text.place) : null;

    public int Seed => ReadIds("seed") is [var seed, ..] ? seed : 1;
    public Place WayPlace => m_root.Find("way")?.place ?? m_root.place;

    /// <summary>Whoever flies after crates wants neither an advertisement nor what an event's hunters are after.</summary>
    public static string GetLootCounter(int loot) => LootData.Get(loot)?.Type switch
    {
        LootData.LootType.AdsGold => "advertisement",
        LootData.LootType.Halloween or LootData.LootType.Cyberpunk or LootData.LootType.Spring => "event_pickup",
        _ => "icon_map_pickup",
    };

    public static MapRecipe? Read(SourceFile file, ContentReport report)
    {
        if (Tag.Parse(file.Text, file.At().file, report) is not { } root)
            return null;

        var recipe = new MapRecipe(file, root, report);
        if (root.name == "map" && recipe.Way.Length > 1)
            return recipe;

        report.Error(root.place, "a star map is a <map way=\"X Z, X Z, …\"> with two points or more");
        return null;
    }

    public int[] ReadIds(string attribute) => [.. (m_root[attribute] ?? "")
        .Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(word => int.TryParse(word, CultureInfo.InvariantCulture, out int id) ? id : Refuse(word, m_root.Find(attribute)!.place))];

    /// <summary>The scene: the recipe as it stands, with more attributes at its beginning and more tags at its end.</summary>
    public string Complete(string attributes, string tags)
    {
        string text = File.Text;
        int start = text.IndexOf(ROOT, StringComparison.Ordinal) + ROOT.Length;
        int end = text.LastIndexOf("</map>", StringComparison.Ordinal);
        return $"{text[..start]} {attributes}{text[start..end]}{tags}{text[end..]}";
    }

    private (Disc, Tag)? ReadObstacle(Tag tag)
    {
        if (tag.name != "globe" && tag["room"] is null)
            return null;

        string[] place = (tag["pos"] ?? "0 0 0").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Vector2 centre = place.Length == 3 ? ReadPoint($"{place[0]} {place[2]}", tag.place) : default;
        float radius = ReadNumber(tag["room"] ?? tag["radius"] ?? "15", tag.place);
        return (new Disc(centre, tag.name == "globe" ? radius + ROUND_PLANET : radius), tag);
    }

    private Vector2 ReadPoint(string text, Place place)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 2)
            return new Vector2(ReadNumber(words[0], place), ReadNumber(words[1], place));

        m_report.Error(place, $"\"{text.Trim()}\" is no point: write X and Z");
        return default;
    }

    private float ReadNumber(string word, Place place) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : Refuse(word, place);

    private int Refuse(string word, Place place)
    {
        m_report.Error(place, $"\"{word}\" is no number");
        return 0;
    }
}
