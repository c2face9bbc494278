/*
 * Turns a tree of configuration objects into a flat sequence by reflection, so that checks can
 * look for a type of record wherever it stands. The public Walk starts with the record as its own
 * owner, and the private one calls itself for what lies below, handing the owner down. Visited
 * objects are not remembered: one that is reached by two paths comes up twice, and a cycle would
 * never end.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Builder;

/// <summary>Walks through everything that a section of the remote configuration holds.</summary>
internal static class ServedRecords
{
    private static readonly ConcurrentDictionary<Type, PropertyInfo[]> s_properties = new();

    /// <summary>The record itself and all below it, each with the nearest record around it that stands in a table.</summary>
    public static IEnumerable<(object Record, object Owner)> Walk(ContentBuild build, object record) => Walk(build, record, record);

    /// <param name="name">As the game names a picture, below <c>ui/textures</c> and without its extension.</param>
    public static bool HasTexture(ContentBuild build, string name) =>
        build.Files("ui/textures")
            .Any(file => Path.ChangeExtension(file.Path, null).Equals($"ui/textures/{name}", StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Properties without a setter and indexers are left out; GetValue without an index would throw
    /// on the latter.
    /// </summary>
    public static PropertyInfo[] PropertiesOf(Type type) => s_properties.GetOrAdd(type, static type =>
        [.. type.GetProperties(BindingFlags.Instance | BindingFlags.Public)
            .Where(property => property.CanWrite && property.GetIndexParameters().Length == 0)]);

    private static IEnumerable<(object Record, object Owner)> Walk(ContentBuild build, object record, object owner)
    {
        // Strings and byte arrays are enumerable, so without this they would be walked element by
        // element.
        if (record is string or byte[] || record.GetType() is { IsPrimitive: true } or { IsEnum: true })
            yield break;

        // If table record A holds B, which is in no table, and B holds C, both B and C are
        // reported under A. If C stands in a table itself, it becomes the owner from there on.
        object place = build.Tables.Knows(record) ? record : owner;
        // Maps must come before lists: enumerated as a list, a map would give pairs, whose type is
        // outside the game's namespace, and the walk would stop there. Keys are not walked. Of the
        // game's own types only members marked with MemberAttribute are followed.
        IEnumerable<object?> inner = record switch
        {
            IDictionary map => map.Values.Cast<object?>(),
            IEnumerable list => list.Cast<object?>(),
            _ when record.GetType().Namespace?.StartsWith(nameof(Game), StringComparison.Ordinal) == true =>
                PropertiesOf(record.GetType()).Where(property => property.IsDefined(typeof(MemberAttribute)))
                    .Select(property => property.GetValue(record))
                    .Concat(record.GetType().GetFields().Where(field => field.IsDefined(typeof(MemberAttribute)))
                        .Select(field => field.GetValue(record))),
            _ => [],
        };
        // Collections are passed through but not returned themselves.
        if (record is not IEnumerable)
            yield return (record, place);
        // OfType drops the nulls, so the recursion never gets one.
        foreach ((object Record, object Owner) found in inner.OfType<object>().SelectMany(value => Walk(build, value, place)))
            yield return found;
    }
}
