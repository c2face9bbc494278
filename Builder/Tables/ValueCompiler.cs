using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Builder;

/// <summary>Turns source nodes into the JSON of data files, led by the fields' types. A bad value is reported and left out.</summary>
/// <param name="texts">The translations that served texts can name.</param>
public sealed class ValueCompiler(ContentReport report, ILookup<string, TextLine> texts)
{
    public const string TYPE = "$type";

    /// <summary>Names an earlier record to start from as a copy.</summary>
    public const string LIKE = "$like";

    private readonly ValueParser m_parser = new();

    /// <summary>Where each record and list was written.</summary>
    public Dictionary<JsonNode, Place> Places { get; } = new(ReferenceEqualityComparer.Instance);

    /// <summary>The assets that values name; whether they exist shows only when everything is packed.</summary>
    public List<(string Name, Type Type, Place Place)> References { get; } = [];

    /// <summary>A field by its exact name, or by that name without "m_" and in any case.</summary>
    public static Field? FindField(Type type, string name) =>
        Fields.Find(type, name) ?? Fields.Find(type, "m_" + name)
        ?? Fields.Names(type).Where(other => Bare(other).Equals(Bare(name), StringComparison.OrdinalIgnoreCase))
            .Select(other => Fields.Find(type, other))
            .FirstOrDefault();

    /// <summary>What identifies a record; live events have only their server's id, and goods that of their slot.</summary>
    public static Field? FindIdField(Type type) => FindField(type, "id") ?? FindField(type, "serverId") ?? FindField(type, "slotId");

    /// <summary>The class that a record stands for: the one that it names, or else the declared one.</summary>
    public static Type TypeOf(JsonObject record, Type declared) =>
        record[TYPE] is { } name ? TypeCatalog.Find((string)name!, declared)! : declared;

    /// <summary>Sets the entries on a record, over what it holds already.</summary>
    public void Fill(JsonObject record, Type type, IEnumerable<(string Key, SourceNode Value)> entries)
    {
        var shorthand = new AbilityShorthand();
        foreach ((string key, SourceNode value) in entries.OrderBy(entry => !entry.Key.EndsWith(TYPE, StringComparison.Ordinal)))
        {
            Guarded(value.Place, key, () =>
            {
                foreach ((string path, SourceNode part) in shorthand.Expand(type, key, value))
                    Set(record, type, path.Split(['.', '[', ']'], StringSplitOptions.RemoveEmptyEntries), part);
            });
        }
    }

    /// <summary>The fields of a record, however it was written; null and a reported fault when it is none.</summary>
    public MapNode? AsRecord(SourceNode node, Type type)
    {
        MapNode? map = null;
        Guarded(node.Place, type.Name, () => map = ToMap(node, type));
        return map;
    }

    private static string Bare(string name) => name.StartsWith("m_", StringComparison.Ordinal) ? name[2..] : name;

    private void Guarded(Place place, string what, Action compile)
    {
        try
        {
            compile();
        }
        catch (Exception error) when (error is FormatException or JsonException or OverflowException)
        {
            report.Error(place, error is UnknownFieldException ? error.Message : $"{what}: {error.Message}");
        }
    }

    /// <summary>Walks a path of fields, list positions and map keys, making what is missing, and puts the value at its end.</summary>
    private JsonNode? Set(JsonNode? holder, Type type, ReadOnlySpan<string> path, SourceNode value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (path is not [var step, .. var rest])
            return Compile(value, type, holder);

        if (Fields.ElementOf(type) is { } element)
        {
            JsonArray list = holder as JsonArray ?? Placed(new JsonArray(), value);
            int index = int.TryParse(step, out int number) && number >= 0 && number <= list.Count
                ? number
                : throw new FormatException($"\"{step}\" is no position from 0 to {list.Count}");
            JsonNode? item = Set(index < list.Count ? list[index] : null, element, rest, value);
            if (index == list.Count)
                list.Add(item);
            else if (list[index] != item)
                list[index] = item;
            return list;
        }

        JsonObject record = holder as JsonObject ?? Placed(new JsonObject(), value);
        if (step == TYPE)
        {
            record[TYPE] = FindSubclass((value as TextNode)?.Text ?? "", type).Name;
            return record;
        }

        (string name, Type inner) = Member(TypeOf(record, type), step);
        record[name] = Set(record[name], inner, rest, value);
        return record;
    }

    private (string Name, Type Type) Member(Type owner, string name)
    {
        if (Fields.ArgumentsOf(owner, typeof(IDictionary<,>)) is [var key, var value])
            return (m_parser.Parse(name, key)!.ToString()!, value);

        return FindField(owner, name) is { } field
            ? (field.name, field.type)
            : throw new UnknownFieldException($"{owner.Name} has no field \"{name}\"{ContentReport.Suggest(name, Fields.Names(owner))}");
    }

    private static Type FindSubclass(string name, Type type) => TypeCatalog.Find(name, type) ?? throw new FormatException(
        $"there is no {type.Name} called \"{name}\"{ContentReport.Suggest(name, TypeCatalog.Concrete(type).Select(other => other.Name))}");

    private JsonNode? Compile(SourceNode node, Type type, JsonNode? earlier)
    {
        if (node is TextNode { Text: "null" } && !type.IsValueType)
            return null;
        if (type == typeof(LocalizedString) && node is TextNode { Text: ['[', .. var key, ']'] })
            return Placed(Translate(key), node);
        if (node is TextNode { Text: ['[', .. var name, ']'] } && Fields.ElementOf(type) is { } unit && IsTranslation(unit))
            return Placed(TranslateAsList(name, unit), node);
        if (typeof(PriceBase).IsAssignableFrom(type) && node is TextNode { Text: [not ('{' or '('), ..] price })
            return Placed(ToPrice(price, type), node);
        if (node is TextNode text && IsSingleValue(type, text.Text))
            return CompileSingle(text, type);
        if (type == typeof(string))
            return ParameterText.Write(node);
        if (Fields.ElementOf(type) is { } element)
            return CompileList(node, element);

        JsonObject record = Placed(earlier as JsonObject ?? [], node);
        Fill(record, type, ToMap(node, type).Entries);
        return TypeOf(record, type).IsAbstract ? throw new FormatException($"a {type.Name} needs a \"{TYPE}\"") : record;
    }

    /// <summary>"250 Gold", "free", or "product 2" for real money.</summary>
    private JsonObject ToPrice(string text, Type type)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        (string subclass, string field, string value) = words switch
        {
            ["free"] => (nameof(FreePrice), "", ""),
            ["product", var product] => (nameof(IAPPrice), nameof(IAPPrice.ServerProductId), product),
            [var count, _] => (nameof(ResourcePrice), nameof(ResourcePrice.Count), count),
            _ => throw new FormatException($"\"{text}\" is no price; write \"250 Gold\", \"free\" or \"product 2\""),
        };
        var price = new JsonObject { [TYPE] = FindSubclass(subclass, type).Name };
        if (field.Length > 0)
            price[field] = (int)m_parser.Parse(value, typeof(int))!;
        if (subclass == nameof(ResourcePrice))
            price[nameof(ResourcePrice.Resource)] = ((CurrencyType)m_parser.Parse(words[1], typeof(CurrencyType))!).ToString();
        return price;
    }

    /// <summary>A server text in all languages that have its key. What follows the key fills the text's places.</summary>
    private JsonObject Translate(string reference)
    {
        string[] words = ValueParser.Words(reference);
        (string key, string[] values) = words is [var first, .. var rest] ? (first, rest) : ("", []);
        if (!texts[key].Any(line => line.Language == Language.English))
            throw new FormatException($"there is no text \"{key}\"{ContentReport.Suggest(key, texts.Select(lines => lines.Key))}");

        var strings = new JsonObject();
        foreach (TextLine line in texts[key].Where(line => line.Value.Length > 0))
            strings[line.Language.ToString()] = values is [] ? line.Value : Fill(line, values);
        return new JsonObject { [nameof(LocalizedString.localizedStrings)] = strings };
    }

    /// <summary>The store's records hold a text as a list of translations.</summary>
    private static bool IsTranslation(Type type) =>
        FindField(type, "Language")?.type == typeof(Language) && FindField(type, "Text")?.type == typeof(string);

    private JsonArray TranslateAsList(string reference, Type unit) => new([
        .. ((JsonObject)Translate(reference)[nameof(LocalizedString.localizedStrings)]!)
            .Select(text => new JsonObject
                { [FindField(unit, "Language")!.name] = text.Key, [FindField(unit, "Text")!.name] = text.Value!.ToString() }),
    ]);

    /// <summary>A value that is a key itself stands for that text.</summary>
    private string Fill(TextLine line, string[] values) => string.Format(
        CultureInfo.InvariantCulture, line.Value,
            [.. values.Select(value => Find(value, line.Language) ?? Find(value, Language.English) ?? value)]);

    private string? Find(string key, Language language) => texts[key].FirstOrDefault(line => line.Language == language)?.Value;

    private static bool IsSingleValue(Type type, string text) =>
        type == typeof(string) || type == typeof(object) || type == typeof(byte[]) || type.IsEnum || type.IsPrimitive
        || typeof(EngineObject).IsAssignableFrom(type)
        || (!text.StartsWith('{') && (type.Assembly == typeof(Color).Assembly || ParsesItself(type)));

    private static bool ParsesItself(Type type) =>
        type.GetMethod("Parse", BindingFlags.Public | BindingFlags.Static, [typeof(string)]) is not null;

    private JsonNode CompileSingle(TextNode node, Type type)
    {
        string text = node.Text is ['"', .., '"'] ? JsonSerializer.Deserialize<string>(node.Text)! : node.Text;
        if (typeof(EngineObject).IsAssignableFrom(type))
        {
            References.Add((text, type, node.Place));
            return text;
        }

        if (type == typeof(byte[]))
            return Convert.ToBase64String(Convert.FromBase64String(text));

        if (type.Assembly == typeof(Color).Assembly && text is ['(' or '[', .. var numbers, ')' or ']'])
            text = numbers;
        return m_parser.Parse(text, type) switch
        {
            int whole => whole,
            float number when float.IsFinite(number) => number,
            _ => text,
        };
    }

    private JsonArray CompileList(SourceNode node, Type element)
    {
        JsonArray list = Placed(new JsonArray(), node);
        foreach (SourceNode item in ToItems(node, element))
        {
            Guarded(item.Place, $"item {list.Count}", () =>
            {
                JsonObject? model = TakeModel(list, element, item, out SourceNode rest);
                list.Add(Set(model, element, [], rest));
            });
        }

        return list;
    }

    /// <summary>A copy of the earlier item that this one says it is like.</summary>
    private static JsonObject? TakeModel(JsonArray list, Type element, SourceNode item, out SourceNode rest)
    {
        rest = item;
        if (item is not MapNode map || map.Entries.Find(entry => entry.Key == LIKE).Value is not TextNode like)
            return null;

        rest = map with { Entries = [.. map.Entries.Where(entry => entry.Key != LIKE)] };
        string id = FindIdField(element)?.name ?? "";
        return list.OfType<JsonObject>().FirstOrDefault(model => model[id]?.ToString() == like.Text)?.DeepClone().AsObject()
            ?? throw new FormatException($"no \"{like.Text}\" stands before this one");
    }

    private static IEnumerable<SourceNode> ToItems(SourceNode node, Type element)
    {
        if (node is not TextNode { Text: var text })
            return node is ListNode list ? list.Items : [node];

        // "[atk]*2, [atk]*3" is a list without brackets of its own. Items that can't hold a blank need no commas.
        text = IsEnclosed(text, '[', ']') ? text[1..^1].Trim() : text;
        bool blanksDivide = element.IsPrimitive || element.IsEnum || (element != typeof(string) && text is ['(' or '{', ..]);
        return TableParser.Split(text, letter => letter == ',' || (blanksDivide && letter == ' '))
            .Where(item => item.Length > 0)
            .Select(item => new TextNode(item, node.Place));
    }

    private static MapNode ToMap(SourceNode node, Type type)
    {
        if (node is MapNode map)
            return map;

        string? text = (node as TextNode)?.Text;
        if (text is not null && (text.Length == 0 || IsEnclosed(text, '{', '}')))
            return new MapNode(InlineFields(text, node.Place), node.Place);

        // A record that is a list with some trimmings, as a table function or a set of tags, is written as that list.
        Field[] fields = StoredFields(type);
        if (fields is [var first, ..] && IsList(first.type) && fields.Count(field => IsList(field.type)) == 1)
            return new MapNode([(first.name, node)], node.Place);

        List<string> values = text is not null && IsEnclosed(text, '(', ')')
            ? TableParser.Split(text[1..^1], letter => letter == ',')
            : throw new FormatException($"a {type.Name} is written as a block of fields, as {{field: value}} or as (value, value)");
        return values.Count <= fields.Length
            ? new MapNode([.. fields.Zip(values, (field, value) => (field.name, (SourceNode)new TextNode(value, node.Place)))], node.Place)
            : throw new FormatException($"a {type.Name} has only {fields.Length} fields");
    }

    internal static List<(string, SourceNode)> InlineFields(string text, Place place) =>
    [
        .. TableParser.Split(text.Length > 0 ? text[1..^1] : "", letter => letter == ',').Where(piece => piece.Length > 0).Select(piece =>
            TableParser.SplitField(piece) is var (key, value)
                ? (key, (SourceNode)new TextNode(value, place))
                : throw new FormatException($"expected \"field: value\", not \"{piece}\"")),
    ];

    /// <summary>The marked fields in the order they are declared; all of them, where none is marked.</summary>
    private static Field[] StoredFields(Type type)
    {
        Field[] all = [.. Fields.Names(type).Select(name => Fields.Find(type, name)!)];
        Field[] marked = [.. all.Where(field => field.owner
            .GetMember(field.name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Any(member => member.IsDefined(typeof(SerializeAttribute)) || member.IsDefined(typeof(MemberAttribute))))];
        return marked.Length > 0 ? marked : all;
    }

    private static bool IsList(Type type) => type != typeof(string) && Fields.ElementOf(type) is not null;

    /// <summary>Whether the first bracket closes at the very end.</summary>
    private static bool IsEnclosed(string text, char open, char close)
    {
        if (!text.StartsWith(open) || !text.EndsWith(close))
            return false;

        int depth = 0;
        return text[..^1].All(letter => (depth += letter == open ? 1 : letter == close ? -1 : 0) > 0);
    }

    private T Placed<T>(T json, SourceNode source) where T : JsonNode
    {
        Places[json] = source.Place;
        return json;
    }

    private sealed class UnknownFieldException(string message) : FormatException(message);
}
