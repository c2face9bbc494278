using System.Text.Json;
using System.Text.Json.Nodes;

namespace Builder;

/// <summary>All data assets of a build, and for every object that is loaded from them the line where it was written.</summary>
public sealed class TableSet
{
    public const string EXTENSION = ".table";
    private const string BUILT_IN = "builtin/";
    private const string REMOTE = BUILT_IN + RemoteContent.FOLDER;

    private readonly SortedDictionary<string, DataTable> m_tables = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<object, Place> m_places = new(ReferenceEqualityComparer.Instance);
    private readonly ValueCompiler m_values;
    private readonly ContentReport m_report;

    public TableSet(ContentReport? report = null, IEnumerable<TextLine>? texts = null) =>
        m_values = new ValueCompiler(m_report = report ?? new ContentReport(), (texts ?? []).ToLookup(line => line.Key));

    /// <summary>A mission tree nests once per mission.</summary>
    internal static JsonSerializerOptions JsonOptions { get; } = new() { MaxDepth = 512 };

    /// <summary>The data files to pack.</summary>
    public IEnumerable<SourceFile> Files => m_tables.Values.Select(table =>
        new SourceFile(PackedPath(table), () => JsonSerializer.SerializeToUtf8Bytes(table.Json, JsonOptions), table.Place));

    public IReadOnlyList<(string Name, Type Type, Place Place)> References => m_values.References;

    /// <summary>Every class with a storage path gets an asset, with or without a source.</summary>
    public static TableSet Compile(ContentBuild build)
    {
        var set = new TableSet(build.Report, build.Texts);
        foreach ((string path, Type type) in DesignData.TypesByPath.Where(entry => build.Find(entry.Key + ".asset") is null))
            set.m_tables[path] = new DataTable(path, type, set.m_values, build.Report);

        // Generated rows come last, so that they can be like written ones.
        foreach (SourceFile file in build.Take("", EXTENSION).OrderBy(file => file.IsGenerated))
            set.Add(file);
        return set;
    }

    /// <summary>Everything of that type which the sources of the design tables spell out, at any depth.</summary>
    public IEnumerable<T> Written<T>() => m_places.Keys.OfType<T>();

    /// <summary>What no source spells out, as a default of a constructor, is reported for the folder.</summary>
    public Place PlaceOf(object loaded) => m_places.GetValueOrDefault(loaded, new Place("Content/data"));

    /// <summary>Whether a source spells it out.</summary>
    public bool Knows(object loaded) => m_places.ContainsKey(loaded);

    public void Add(SourceFile file)
    {
        MapNode source = TableParser.Parse(file, m_report);
        TableFor(file, source)?.Add(source);
    }

    /// <summary>Lays the loaded design tables beside their sources.</summary>
    internal void Locate()
    {
        m_places.Clear();
        foreach (DataTable table in m_tables.Values.Where(table => !table.Path.StartsWith(BUILT_IN, StringComparison.Ordinal)))
            Locate(DataLoader.LoadAsset(BundleType.GameData, table.Path + ".asset"), table.Json, table.Place);
    }

    /// <summary>Lays the loaded remote configuration beside its sources.</summary>
    internal void Locate(RemoteContent remote)
    {
        foreach ((string name, object record) in remote.Sections)
        {
            if (m_tables.TryGetValue(REMOTE + name, out DataTable? table))
                Locate(record, table.Json, table.Place);
        }
    }

    // A remote section is no asset of its own: it is packed as text, and read over a record that exists already.
    private static string PackedPath(DataTable table) =>
        table.Path + (table.Path.StartsWith(REMOTE, StringComparison.Ordinal) ? ".json" : ".asset");

    private DataTable? RemoteTableFor(SourceFile file, string name)
    {
        var types = new RemoteContent().Sections.ToDictionary(section => section.Name, section => section.Record.GetType());
        if (types.TryGetValue(name, out Type? type))
            return m_tables.GetValueOrDefault(REMOTE + name)
                ?? (m_tables[REMOTE + name] = new DataTable(REMOTE + name, type, m_values, m_report));

        m_report.Error(file.At(1), $"the remote configuration has no section \"{name}\"{ContentReport.Suggest(name, types.Keys)}");
        return null;
    }

    private DataTable? TableFor(SourceFile file, MapNode source)
    {
        string own = file.Path[..^EXTENSION.Length];
        if (own.StartsWith(RemoteContent.FOLDER, StringComparison.Ordinal))
            return RemoteTableFor(file, own.Split('/')[1]);
        if (m_tables.Values.FirstOrDefault(table => (own + "/")
            .StartsWith(table.Path + "/", StringComparison.OrdinalIgnoreCase)) is { } known)
            return known;

        if (source.Entries.Find(entry => entry.Key == ValueCompiler.TYPE).Value is not TextNode name)
            m_report.Error(file.At(1),
                $"no $type, and no class with the storage path \"{own}\"{ContentReport.Suggest(own, m_tables.Keys)}");
        else if (TypeCatalog.Find(name.Text, typeof(Asset)) is not { } type)
            m_report.Error(name.Place, $"there is no asset type \"{name.Text}\"");
        else
            return m_tables[own] = new DataTable(own, type, m_values, m_report);
        return null;
    }

    private void Locate(object? loaded, JsonNode? json, Place around)
    {
        if (loaded is null || json is null or JsonValue)
            return;

        Place place = m_places[loaded] = m_values.Places.GetValueOrDefault(json, around);
        IEnumerable<(object?, JsonNode?)> inner = (loaded, json) switch
        {
            (IList list, JsonArray items) => list.Cast<object?>().Zip(items),
            (IDictionary map, JsonObject members) => map.Keys.Cast<object>().Select(key => (map[key], members[key.ToString()!])),
            (_, JsonObject members) => members.Select(member => (Fields.Find(loaded.GetType(), member.Key)?.Get(loaded), member.Value)),
            _ => [],
        };
        foreach ((object? value, JsonNode? node) in inner)
            Locate(value, node, place);
    }
}
