using System.Reflection;

namespace Game.UI;

/// <summary>Finds the tagged controls of a window. Members are looked up once for each class, their values at every call.</summary>
public static class GameTags
{
    private const BindingFlags DECLARED = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, MemberInfo[]> s_membersByType = [];

    /// <summary>The tagged members of a class and its bases.</summary>
    public static MemberInfo[] GetFieldsAndProperties(Type type)
    {
        if (s_membersByType.TryGetValue(type, out MemberInfo[]? known))
            return known;

        return s_membersByType[type] =
        [
            .. type.GetMembers(DECLARED).Where(member => member.IsDefined(typeof(GameTagAttribute), inherit: false)),
            .. type.BaseType is { } above ? GetFieldsAndProperties(above) : [],
        ];
    }

    /// <summary>The first control with that tag.</summary>
    public static T? Get<TTag, T>(object? obj, TTag tag) where TTag : struct, Enum where T : class =>
        Walk<TTag>(obj).FirstOrDefault(found => found.Tag.Equals(tag)).Control as T;

    /// <summary>All controls whose tags pass the filter; of two with one tag, the later.</summary>
    public static Dictionary<TTag, T?> Get<TTag, T>(object? obj, Predicate<TTag>? tagFilter) where TTag : struct, Enum where T : class
    {
        Dictionary<TTag, T?> controls = [];
        foreach ((TTag tag, object? control) in Walk<TTag>(obj).Where(found => tagFilter?.Invoke(found.Tag) != false))
            controls[tag] = control as T;
        return controls;
    }

    private static IEnumerable<(TTag Tag, object? Control)> Walk<TTag>(object? obj) where TTag : struct, Enum =>
        from member in obj is null ? [] : GetFieldsAndProperties(obj.GetType())
        let value = member is FieldInfo info ? info.GetValue(obj) : ((PropertyInfo)member).GetValue(obj)
        let controls = value is IEnumerable list and not EngineObject ? list.Cast<object?>() : [value]
        from tags in member.GetCustomAttributes<GameTagAttribute>(inherit: false)
        from found in controls.Take(tags.Count).Select((control, index) => (tags.Get<TTag>(index), control))
        select found;
}
