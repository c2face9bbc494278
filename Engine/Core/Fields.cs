using System.Collections.Concurrent;

namespace Engine;

/// <summary>Finds the members that templates, data files and clones reach by name; looked up once per type.</summary>
public static class Fields
{
    private const BindingFlags DECLARED = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, Table> s_tables = new();
    private static readonly ConcurrentDictionary<Type, Type?> s_elements = new();
    private static readonly ConcurrentDictionary<Type, bool> s_constructible = new();

    /// <summary>The template fields, those marked <see cref="SerializeAttribute"/>; of the base classes first.</summary>
    public static IReadOnlyList<Field> Of(Type type) => TableOf(type).Marked;

    /// <summary>
    /// What content may set: of a component its template fields and delegates,
    /// of an asset or a record any field and any property with a setter.
    /// </summary>
    public static Field? Find(Type type, string name) => TableOf(type).Settable.GetValueOrDefault(name);

    /// <summary>The names that <see cref="Find"/> knows.</summary>
    public static IEnumerable<string> Names(Type type) => TableOf(type).Settable.Keys;

    /// <summary>Any field or readable property, for tools that only look.</summary>
    public static Field? FindAny(Type type, string name) =>
        TableOf(type).Declared.GetValueOrDefault(name) ?? (type.BaseType is { } baseType ? FindAny(baseType, name) : null);

    /// <summary>The element type of an array, a list or a set; null for any other type.</summary>
    public static Type? ElementOf(Type type) => s_elements.GetOrAdd(type, static type =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GenericTypeArguments is [var element]
        && type.IsAssignableFrom(typeof(List<>).MakeGenericType(element)) ? element
        : ArgumentsOf(type, typeof(ICollection<>)) is [var item] && ArgumentsOf(type, typeof(IDictionary<,>)) is null ? item
        : null);

    /// <summary>The arguments with which the type implements a generic interface.</summary>
    public static Type[]? ArgumentsOf(Type type, Type genericInterface) =>
        type.GetInterfaces().Prepend(type)
            .FirstOrDefault(face => face.IsGenericType && face.GetGenericTypeDefinition() == genericInterface)?.GenericTypeArguments;

    /// <summary>A collection of a type that <see cref="ElementOf"/> knows.</summary>
    public static object NewCollection(Type type, IReadOnlyList<object?> items)
    {
        Type element = ElementOf(type)!;
        if (type.IsArray)
        {
            var array = Array.CreateInstance(element, items.Count);
            for (int i = 0; i < items.Count; i++)
                array.SetValue(items[i], i);
            return array;
        }

        object collection = New(type.IsInterface ? typeof(List<>).MakeGenericType(element) : type);
        foreach (object? item in items)
        {
            if (collection is IList list)
                list.Add(item);
            else
                typeof(ICollection<>).MakeGenericType(element).GetMethod("Add")!.Invoke(collection, [item]);
        }

        return collection;
    }

    /// <summary>An instance with its constructor's defaults; all zero where no constructor goes without arguments.</summary>
    public static object New(Type type) =>
        s_constructible.GetOrAdd(type, static type => type.IsValueType || type.GetConstructor(DECLARED, Type.EmptyTypes) is not null)
            ? Activator.CreateInstance(type, nonPublic: true)!
            : System.Runtime.CompilerServices.RuntimeHelpers.GetUninitializedObject(type);

    private static Table TableOf(Type type) => s_tables.GetOrAdd(type, Describe);

    private static Table Describe(Type type)
    {
        Table inherited = type.BaseType is { } baseType ? TableOf(baseType) : new Table([], [], []);
        var table = new Table([.. inherited.Marked], new(inherited.Settable), []);
        bool wholeClass = type.IsDefined(typeof(SerializeAttribute), inherit: false);
        bool open = !typeof(Component).IsAssignableFrom(type) && type != typeof(EngineObject);
        IEnumerable<MemberInfo> properties = type.GetProperties(DECLARED)
            .Where(property => property.CanRead && property.GetIndexParameters().Length == 0);
        foreach (MemberInfo member in type.GetFields(DECLARED).Where(field => !field.Name.StartsWith('<')).Concat(properties))
        {
            var field = new Field(member);
            table.Declared[field.name] = field;
            if (member is PropertyInfo { CanWrite: false } || member.IsDefined(typeof(NonSerializedAttribute)))
                continue;

            bool isDelegate = typeof(Delegate).IsAssignableFrom(field.type);
            bool marked = member.IsDefined(typeof(SerializeAttribute), inherit: false)
                || (wholeClass && member is FieldInfo { IsInitOnly: false });
            if (marked || isDelegate || open)
                table.Settable[field.name] = field;
            if (marked && !isDelegate)
                table.Marked.Add(field);
        }

        return table;
    }

    private sealed record Table(List<Field> Marked, Dictionary<string, Field> Settable, Dictionary<string, Field> Declared);
}
