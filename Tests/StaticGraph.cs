using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tests;

/// <summary>Everything that the statics of game and engine reach: what is in here outlives a screen, a record and an account.</summary>
internal static class StaticGraph
{
    private const BindingFlags OWN = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly MethodInfo s_holdsReferences =
        typeof(RuntimeHelpers).GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!;

    private static readonly Dictionary<Type, FieldInfo[]> s_fields = [];
    private static readonly Dictionary<Type, bool> s_isOpened = [];

    /// <summary>Names each place that holds a sought object or string, as the way there from a static.</summary>
    public static List<string> Find(Predicate<object> isSought)
    {
        var found = new List<string>();
        var cameFrom = new Dictionary<object, (object? Holder, string Name)>(ReferenceEqualityComparer.Instance);
        var open = new Queue<object>();
        foreach (FieldInfo root in Roots())
            Look(root.GetValue(null), null, $"{root.DeclaringType!.Name}.{root.Name}");

        while (open.TryDequeue(out object? holder))
        {
            if (holder is Delegate { HasSingleTarget: false } many)
            {
                Array.ForEach(many.GetInvocationList(), one => Look(one, holder, ""));
            }
            else if (holder is Array items)
            {
                foreach (object? item in items)
                    Look(item, holder, "[]");
            }
            else
            {
                foreach (FieldInfo info in FieldsOf(holder.GetType()))
                    Look(info.GetValue(holder), holder, $".{info.Name}");
            }
        }

        return found;

        void Look(object? value, object? holder, string name)
        {
            // A destroyed window that an event still holds shows nothing to anybody.
            if (value is null || (value is EngineObject created && created == null))
                return;

            if (isSought(value))
                found.Add($"{PathTo(holder)}{name} = {value}");
            else if (IsOpened(value.GetType()) && cameFrom.TryAdd(value, (holder, name)))
                open.Enqueue(value);
        }

        string PathTo(object? holder)
        {
            string path = "";
            while (holder != null)
            {
                (object? next, string name) = cameFrom[holder];
                path = name + path;
                holder = next;
            }

            return path;
        }
    }

    /// <summary>
    /// What each static of the game holds, in short: flags, numbers, how many handlers, whether there is anything. Times are left out, and
    /// so is the size of collections, since most are caches.
    /// </summary>
    public static Dictionary<string, string> Values() => Roots()
        .Where(static info => info.DeclaringType!.Assembly == typeof(GameStart).Assembly && !info.DeclaringType.Name.Contains("<>"))
        .DistinctBy(NameOf).ToDictionary(NameOf, static info => info.GetValue(null) switch
        {
            null => "nothing",
            Delegate handlers => $"{handlers.GetInvocationList().Length} handlers",
            float or double => "a measure",
            ICollection => "a collection",
            object value => $"{value}",
        });

    private static string NameOf(FieldInfo info) => $"{info.DeclaringType}.{info.Name}";

    private static IEnumerable<FieldInfo> Roots() =>
        from type in new[] { typeof(GameStart), typeof(App) }
            .SelectMany(static known => known.Assembly.GetTypes()).SelectMany(WithGenericBases).Distinct()
        where !type.ContainsGenericParameters
        from info in type.GetFields(OWN | BindingFlags.Static)
        where !info.IsLiteral && !info.IsDefined(typeof(ThreadStaticAttribute))
        select info;

    private static IEnumerable<Type> WithGenericBases(Type type)
    {
        yield return type;
        for (Type? level = type.BaseType; level is { IsConstructedGenericType: true }; level = level.BaseType)
            yield return level;
    }

    /// <summary>
    /// Whether something of the game may lie behind a value: not behind numbers, the runtime's own objects, or the test and its server.
    /// </summary>
    private static bool IsOpened(Type type)
    {
        if (s_isOpened.TryGetValue(type, out bool known))
            return known;

        string home = type.Namespace ?? "";
        bool isOfRuntime = typeof(MemberInfo).IsAssignableFrom(type) || home.StartsWith("Microsoft")
            || (home.StartsWith("System.") && !home.StartsWith("System.Collections"));
        bool isOfTests = type.Assembly == typeof(StaticGraph).Assembly || type.Assembly == typeof(Server.GameServer).Assembly;
        return s_isOpened[type] = type != typeof(string) && !isOfRuntime && !isOfTests && HoldsReferences(type);
    }

    private static bool HoldsReferences(Type type) =>
        type.IsArray ? HoldsReferences(type.GetElementType()!)
        : !type.IsValueType || (!type.IsByRefLike && (bool)s_holdsReferences.MakeGenericMethod(type).Invoke(null, null)!);

    private static FieldInfo[] FieldsOf(Type type)
    {
        if (s_fields.TryGetValue(type, out FieldInfo[]? known))
            return known;

        var all = new List<FieldInfo>();
        for (Type? level = type; level != null; level = level.BaseType)
        {
            all.AddRange(level.GetFields(OWN | BindingFlags.Instance)
                .Where(static info => !info.FieldType.IsPointer && HoldsReferences(info.FieldType)));
        }

        return s_fields[type] = [.. all];
    }
}
