using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tests;

/// <summary>
/// Gives every changeable static of the game the value that a new process would find, whenever the engine starts anew.
/// Otherwise what one test leaves behind would answer in the next, and each class would have to see to that by itself.
/// </summary>
internal static class GameStatics
{
    private const BindingFlags OWN_STATICS = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Not those of bundles, tables and texts: to load these again for each test would take minutes.</summary>
    private static readonly string[] s_namespaces = ["Game.Economy", "Game.Modes", "Game.Net", "Game.UI"];

    private static readonly List<(FieldInfo Field, object? Value)> s_initial = [.. Fields().Select(info => (info, Initial(info)))];

    public static IEnumerable<FieldInfo> Changeable => s_initial.Select(entry => entry.Field);

    public static void Restore()
    {
        foreach ((FieldInfo field, object? value) in s_initial)
            field.SetValue(null, value);
    }

    private static IEnumerable<FieldInfo> Fields() =>
        from type in typeof(GameStart).Assembly.GetTypes().SelectMany(WithGenericBases).Distinct()
        where !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute))
        from info in type.GetFields(OWN_STATICS)
        where !info.IsInitOnly && !info.IsLiteral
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
}
