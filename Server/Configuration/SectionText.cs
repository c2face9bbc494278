/*
 * Turns a configuration record into indented JSON by walking its members through reflection.
 * WriteRecord and WriteValue call each other down through nested records, maps and lists, and
 * carry the path along for error messages. The walk is also a check: Publisher.FindFault writes a
 * section right after filling it and drops the text, so a FormatException from here becomes the
 * fault it reports.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Server;

/// <summary>Writes a section of the configuration as the JSON that <see cref="DataReader"/> reads: its stored members by name.</summary>
public static class SectionText
{
    private const BindingFlags DECLARED = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    // Texts in six languages stay readable.
    private static readonly JsonSerializerOptions s_options =
        new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>
    /// Keyed by the runtime type, so a derived record has its own entry, which includes the members
    /// of its bases.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Member[]> s_members = new();

    /// <exception cref="FormatException">Something is null that the game takes for granted.</exception>
    public static string Write(object record) => WriteRecord(record, record.GetType(), "").ToJsonString(s_options);

    private static JsonObject WriteRecord(object record, Type declared, string place)
    {
        var json = new JsonObject();
        // Only a value whose type differs from the declared one needs its name; the outermost
        // record is passed with its own type and never gets one.
        if (record.GetType() != declared)
            json["$type"] = record.GetType().Name;

        foreach (Member member in s_members.GetOrAdd(record.GetType(), MembersOf))
        {
            object? value = member.Field.Get(record);
            json[member.Field.name] = value != null || member.MayBeNull
                ? WriteValue(value, member.Field.type, $"{place}{member.Field.name}")
                : throw new FormatException($"{place}{member.Field.name} must not be null");
        }

        return json;
    }

    /// <summary>
    /// The order of the cases matters: strings and byte arrays are enumerable too, enums and dates
    /// are IConvertible, and maps are enumerable, so each must come before the wider case. A null
    /// map value is written as null, whereas a null list item is refused.
    /// </summary>
    private static JsonNode? WriteValue(object? value, Type declared, string place) => value switch
    {
        null => null,
        byte[] bytes => Convert.ToBase64String(bytes),
        string text => text,
        Enum name => $"{name}",

        // Without a zone, because readers would turn it into their own.
        DateTime time => time.ToString("s", CultureInfo.InvariantCulture),
        IConvertible number => JsonSerializer.SerializeToNode(number, number.GetType()),
        IDictionary map => new JsonObject(map.Keys.Cast<object>().Select(key =>
            KeyValuePair.Create($"{key}", WriteValue(map[key], declared.GenericTypeArguments[^1], $"{place}.{key}")))),
        IEnumerable list => new JsonArray(
            [.. list.Cast<object?>().Select((item, index) => WriteItem(item, Fields.ElementOf(declared)!, $"{place}[{index}]"))]),
        _ => WriteRecord(value, declared, $"{place}."),
    };

    /// <summary>
    /// The place names the culprit: a null third item of a member Costs gives "Costs[2] must not be
    /// null".
    /// </summary>
    private static JsonNode? WriteItem(object? item, Type declared, string place) =>
        WriteValue(item ?? throw new FormatException($"{place} must not be null"), declared, place);

    private static Member[] MembersOf(Type type)
    {
        var nullability = new NullabilityInfoContext();
        List<Member> members = [];
        // DECLARED leaves out inherited members, so each base is visited in turn; this also
        // reaches their private ones, and puts a type's own members before those of its base.
        for (Type? level = type; level != null; level = level.BaseType)
        {
            foreach (MemberInfo member in level.GetMembers(DECLARED).Where(member => member.IsDefined(typeof(MemberAttribute))))
            {
                NullabilityInfo info =
                    member is PropertyInfo property ? nullability.Create(property) : nullability.Create((FieldInfo)member);
                // Only a member known to be non-nullable refuses null; one without nullability
                // information may hold it.
                members.Add(new Member(Fields.FindAny(level, member.Name)!, info.ReadState != NullabilityState.NotNull));
            }
        }

        // What players never get, as the calendar, has no stored members; there every field counts.
        return members.Count > 0 ? [.. members] : [.. Fields.Names(type).Select(name => new Member(Fields.Find(type, name)!, true))];
    }

    private sealed record Member(Field Field, bool MayBeNull);
}
