using System.Collections.Concurrent;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Reads data files: JSON with "type" and exact field names; "$type" picks a subclass, assets are named by path,
/// and whatever <see cref="ValueParser"/> knows may be written as a text.
/// </summary>
public sealed class DataReader(Place place, ContentReport report)
{
    private const BindingFlags ANY_INSTANCE = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<Type, MethodInfo?> s_afterRead = new();
    private static readonly MethodInfo s_shallowCopy = typeof(object).GetMethod(nameof(MemberwiseClone), ANY_INSTANCE)!;
    private static readonly JsonDocumentOptions s_options = new()
        { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip, MaxDepth = 512 };

    private readonly ValueParser m_parser = new();

    /// <summary>The way to what is being read: field names, each with the item of its list, or -1.</summary>
    private readonly List<(string Name, int Item)> m_path = [];

    /// <summary>Empty for what stands in the outermost record, whose place says enough.</summary>
    private string Way => m_path.Count < 2
        ? ""
        : $" ({string.Join('.', m_path.SkipLast(1).Select(step => step.Item < 0 ? step.Name : $"{step.Name}[{step.Item}]"))})";

    public static JsonElement ParseJson(byte[] bytes) => JsonElement.Parse(bytes, s_options);

    /// <summary>Calls the record's <c>AfterRead()</c>, if it has one.</summary>
    public static void FinishRecord(object record) =>
        s_afterRead.GetOrAdd(record.GetType(),
            type => Messages.MethodsOf(type).FirstOrDefault(method => method.Name == "AfterRead" && method.GetParameters().Length == 0))
            ?.Invoke(record, BindingFlags.DoNotWrapExceptions, null, null, null);

    /// <summary>The asset that a whole file describes, not yet enabled.</summary>
    public Asset ReadAsset(JsonElement json)
    {
        string name = json.TryGetProperty("type", out JsonElement type) ? type.ToString() : "";
        var asset =
            (Asset)Fields.New(TypeCatalog.Find(name, typeof(Asset)) ?? throw new ContentException($"there is no asset type \"{name}\""));
        Fill(asset, json, "type");
        return asset;
    }

    /// <summary>Sets the fields that the JSON object names and leaves the others. A bad value is reported and skipped.</summary>
    public void Fill(object record, JsonElement json, string typeKey = "$type")
    {
        Type type = record.GetType();
        foreach (JsonProperty property in json.EnumerateObject())
        {
            if (property.NameEquals(typeKey) || property.NameEquals("$type"))
                continue;
            string name = property.Name;
            m_path.Add((name, -1));
            try
            {
                if (Fields.Find(type, name) is { } field)
                    field.Set(record,
                        Read(property.Value, field.type, property.Value.ValueKind == JsonValueKind.Object ? field.Get(record) : null));
                else
                    report.Error(place, $"{type.Name} has no field \"{name}\"{ContentReport.Suggest(name, Fields.Names(type))}{Way}");
            }
            catch (FormatException error)
            {
                report.Error(place, $"{type.Name}.{name}: {error.Message}{Way}");
            }

            m_path.RemoveAt(m_path.Count - 1);
        }

        FinishRecord(record);
    }

    /// <param name="defaults">A record whose values stand where the JSON has none.</param>
    /// <exception cref="FormatException">The value doesn't fit the type.</exception>
    public object? Read(JsonElement json, Type type, object? defaults = null) => json.ValueKind switch
    {
        JsonValueKind.Null => null,
        JsonValueKind.Number when type == typeof(int) && json.TryGetInt32(out int whole) => whole,
        JsonValueKind.Number when type == typeof(float) => json.GetSingle(),
        JsonValueKind.String when type == typeof(byte[]) => Convert.FromBase64String(json.GetString()!),
        JsonValueKind.Array when Fields.ElementOf(type) is { } element => ReadItems(json, type, element),
        JsonValueKind.Array => m_parser.Parse(string.Join(' ', json.EnumerateArray()), type),
        JsonValueKind.Object when typeof(IDictionary).IsAssignableFrom(type) => ReadMap(json, type),
        JsonValueKind.Object => ReadRecord(json, type, defaults),
        _ => m_parser.Parse(json.ToString(), type),
    };

    private object ReadItems(JsonElement json, Type type, Type element)
    {
        var items = new List<object?>(json.GetArrayLength());
        foreach (JsonElement item in json.EnumerateArray())
        {
            if (m_path.Count > 0)
                m_path[^1] = (m_path[^1].Name, items.Count);
            items.Add(Read(item, element));
        }

        return Fields.NewCollection(type, items);
    }

    private IDictionary ReadMap(JsonElement json, Type type)
    {
        Type[] sides = Fields.ArgumentsOf(type, typeof(IDictionary<,>))!;
        var map = (IDictionary)Fields.New(type);
        foreach (JsonProperty entry in json.EnumerateObject())
            map[m_parser.Parse(entry.Name, sides[0])!] = Read(entry.Value, sides[1]);
        return map;
    }

    private object ReadRecord(JsonElement json, Type type, object? defaults)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (json.TryGetProperty("$type", out JsonElement named))
        {
            type = TypeCatalog.Find(named.ToString(), type) ?? throw new FormatException($"there is no {type.Name} called \"{named}\"");
            defaults = defaults?.GetType() == type ? defaults : null;
        }

        if (defaults is null && (type.IsAbstract || type.IsPrimitive || type.IsArray || type == typeof(string)))
            throw new FormatException(type.IsAbstract ? $"a {type.Name} needs \"$type\"" : $"a {type.Name} is no record");

        // The defaults may be shared with other records, so they are never written to.
        object record = defaults is null ? Fields.New(type) : s_shallowCopy.Invoke(defaults, null)!;
        Fill(record, json);
        return record;
    }

    private sealed class Reader() : AssetReader(AssetKind.Data, typeof(Asset))
    {
        public override object Decode(byte[] bytes) => ParseJson(bytes);

        public override EngineObject Make(object decoded, string path, ContentReport report) =>
            new DataReader(new Place(path), report).ReadAsset((JsonElement)decoded);
    }
}
