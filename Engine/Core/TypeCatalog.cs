namespace Engine;

/// <summary>The types that content may name and that plug themselves in: those of the engine and of the assemblies added here.</summary>
public static class TypeCatalog
{
    private static readonly Lock s_lock = new();
    private static volatile Type[] s_types = TypesOf(typeof(TypeCatalog).Assembly);
    private static volatile ILookup<string, Type>? s_byName;

    /// <summary>Another array after each assembly that was added, so that callers can tell when their own index is stale.</summary>
    public static IReadOnlyList<Type> all => s_types;

    public static void Add(Assembly assembly)
    {
        lock (s_lock)
        {
            if (Array.Exists(s_types, type => type.Assembly == assembly))
                return;
            s_types = [.. s_types, .. TypesOf(assembly)];
            s_byName = null;
        }
    }

    /// <summary>
    /// The class of that plain name which can be made and is a <paramref name="kind"/>; the game's wins over the engine's.
    /// </summary>
    public static Type? Find(string name, Type kind) =>
        (s_byName ??= s_types.ToLookup(type => type.Name))[name].LastOrDefault(type => IsConcrete(type, kind));

    /// <summary>All classes of that kind that can be made.</summary>
    public static IEnumerable<Type> Concrete(Type kind) => s_types.Where(type => IsConcrete(type, kind));

    /// <summary>One new instance of every class of that kind, by name; of the given assembly, or else of the whole catalogue.</summary>
    public static List<T> CreateAll<T>(Assembly? assembly = null) =>
    [
        .. (assembly is null ? s_types : TypesOf(assembly))
            .Where(type => IsConcrete(type, typeof(T)))
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (T)Activator.CreateInstance(type, nonPublic: true)!),
    ];

    private static bool IsConcrete(Type type, Type kind) =>
        !type.IsAbstract && !type.ContainsGenericParameters && kind.IsAssignableFrom(type);

    private static Type[] TypesOf(Assembly assembly) => [.. assembly.GetTypes().Where(type => !type.Name.StartsWith('<'))];
}
