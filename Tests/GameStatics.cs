using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tests;

/// <summary>
/// Gives every static of the game the value that a new process would find, whenever the engine starts anew. Otherwise what one test leaves
/// behind would answer in the next, and each class would have to see to that by itself.
/// </summary>
internal static class GameStatics
{
    private const BindingFlags OWN_STATICS = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Not those of bundles, tables and texts: to load these again for each test would take minutes.</summary>
    private static readonly string[] s_namespaces = ["Game.Economy", "Game.Modes", "Game.Net", "Game.UI", "Game.UI.Vip", "Game.Worlds"];

    private static readonly List<(FieldInfo Field, object? Value)> s_changeable;
    private static readonly List<Action> s_clearings;

    static GameStatics()
    {
        List<(FieldInfo Field, object? Value)> all = [.. Fields().Union(Events()).Select(info => (info, Initial(info)))];
        s_changeable = all.FindAll(entry => !entry.Field.IsInitOnly);
        s_clearings = [.. all.Select(entry => entry.Value).OfType<ICollection>().Where(filled => filled is not Array && filled.Count == 0)
            .Select(ClearingOf)];
    }

    public static IEnumerable<FieldInfo> Changeable => s_changeable.Select(entry => entry.Field);

    public static void Restore()
    {
        foreach ((FieldInfo field, object? value) in s_changeable)
            field.SetValue(null, value);
        s_clearings.ForEach(clear => clear());
    }

    private static IEnumerable<FieldInfo> Fields() =>
        StaticsOf(typeof(GameStart).Assembly.GetTypes().SelectMany(WithGenericBases).Distinct());

    /// <summary>Of all namespaces: a window that still listened to one would stay in memory, and with it all others of its test.</summary>
    private static IEnumerable<FieldInfo> Events() =>
        StaticsOf(typeof(GameStart).Assembly.GetTypes()).Where(info => typeof(Delegate).IsAssignableFrom(info.FieldType));

    private static IEnumerable<FieldInfo> StaticsOf(IEnumerable<Type> types) =>
        from type in types
        where !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute))
        from info in type.GetFields(OWN_STATICS)
        where !info.IsLiteral
        select info;

    /// <summary>The statics of a generic base exist once for each subclass.</summary>
    private static IEnumerable<Type> WithGenericBases(Type type)
    {
        if (!s_namespaces.Contains(type.Namespace))
            yield break;

        yield return type;
        for (Type? level = type.BaseType; level is { IsConstructedGenericType: true }; level = level.BaseType)
            yield return level;
    }

    private static object? Initial(FieldInfo info)
    {
        RuntimeHelpers.RunClassConstructor(info.DeclaringType!.TypeHandle);
        return info.GetValue(null);
    }

    private static Action ClearingOf(ICollection collection) => collection.GetType().GetMethod("Clear")!.CreateDelegate<Action>(collection);
}
