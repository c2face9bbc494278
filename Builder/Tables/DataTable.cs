using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Builder;

/// <summary>One data asset, gathered from its source files.</summary>
/// <param name="path">Below <c>Content/</c>, without extension.</param>
public sealed class DataTable(string path, Type type, ValueCompiler values, ContentReport report)
{
    private const string DEFAULTS = "$defaults";

    private readonly Dictionary<int, JsonObject> m_recordsById = [];

    public string Path => path;
    public JsonObject Json { get; } = new() { ["type"] = type.Name };

    /// <summary>Where a fault of the whole table is reported.</summary>
    public Place Place { get; private set; } = new($"Content/{path}{TableSet.EXTENSION}");

    /// <summary>
    /// Where the records at the top of a file go: a storage's items, the list that the file is named after, or the only list of another
    /// asset.
    /// </summary>
    private Field? RecordsField => Fields.Find(type, "m_items")
        ?? Lists.FirstOrDefault(list => list.name == System.IO.Path.GetFileName(path))
        ?? (Lists is [var only] ? only : null);

    private Field[] Lists =>
        [.. Fields.Names(type).Select(name => Fields.Find(type, name)!).Where(f => Fields.ElementOf(f.type) is not null)];

    public void Add(MapNode source)
    {
        if (Json.Count == 1)
            Place = source.Place;

        SourceNode? defaults = null;
        foreach ((string key, SourceNode value) in source.Entries.Where(entry => entry.Key != ValueCompiler.TYPE))
        {
            if (key == DEFAULTS)
                defaults = value;
            else if (value is ListNode records && RecordsField is { } field && (key == "" || ValueCompiler.FindField(type, key) == field))
                records.Items.ForEach(record => AddRecord(field, record, defaults));
            else if (key == "")
                report.Error(value.Place, $"{type.Name} has no single list of records; name the field, and indent the list below it");
            else
                values.Fill(Json, type, [(key, value)]);
        }
    }

    private void AddRecord(Field list, SourceNode source, SourceNode? defaults)
    {
        Type element = Fields.ElementOf(list.type)!;
        if (values.AsRecord(source, element) is not { } map)
            return;

        JsonObject record = StartOf(map, element, defaults);
        values.Fill(record, element, map.Entries.Where(entry => entry.Key != ValueCompiler.LIKE));
        values.Places[record] = map.Place;
        if (!Register(record, element, map.Place))
            return;

        WriteImages(record, ValueCompiler.TypeOf(record, element), map.Place);
        (Json[list.name] ??= new JsonArray()).AsArray().Add(record);
    }

    /// <summary>A copy of the record that this one is like; else the defaults of its file.</summary>
    private JsonObject StartOf(MapNode map, Type element, SourceNode? defaults)
    {
        if (map.Entries.Find(entry => entry.Key == ValueCompiler.LIKE).Value is TextNode like)
        {
            if (int.TryParse(like.Text, out int id) && m_recordsById.TryGetValue(id, out JsonObject? model))
                return model.DeepClone().AsObject();
            report.Error(like.Place, $"no record \"{like.Text}\" stands before this one");
        }

        JsonObject record = [];
        if (defaults is not null)
            values.Fill(record, element, values.AsRecord(defaults, element)?.Entries ?? []);
        return record;
    }

    /// <summary>Remembers a record by its id, which every record of a design table needs.</summary>
    private bool Register(JsonObject record, Type element, Place place)
    {
        bool isStored = typeof(IStorageData).IsAssignableFrom(element);
        if (record[ValueCompiler.FindIdField(element)?.name ?? "m_id"] is not JsonValue value || !value.TryGetValue(out int id))
        {
            if (isStored)
                report.Error(place, "this record has no id");
            return !isStored;
        }

        if (m_recordsById.TryAdd(id, record) || !isStored)
            return true;

        report.Error(place, $"the id {id} is taken by the record at {values.Places[m_recordsById[id]]}");
        return false;
    }

    /// <summary>A record with a <c>BeforeWrite()</c> also keeps some of itself as bytes, which are made here from its source.</summary>
    private void WriteImages(JsonObject json, Type recordType, Place place)
    {
        if (recordType.GetMethod("BeforeWrite",
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic) is not { } beforeWrite)
            return;

        // Field by field, because a whole record would be finished as if the game had loaded it.
        object record = Fields.New(recordType);
        var reader = new DataReader(place, report);
        foreach (JsonProperty member in JsonSerializer.SerializeToElement(json, TableSet.JsonOptions).EnumerateObject())
        {
            if (Fields.Find(recordType, member.Name) is { } field)
                field.Set(record, reader.Read(member.Value, field.type, field.Get(record)));
        }

        beforeWrite.Invoke(record, BindingFlags.DoNotWrapExceptions, null, null, null);
        foreach (string name in Fields.Names(recordType))
        {
            if (Fields.Find(recordType, name)!.Get(record) is byte[] { Length: > 0 } image)
                json[name] = Convert.ToBase64String(image);
        }
    }
}
