using System.Linq.Expressions;
using System.Reflection;
using Expression = System.Linq.Expressions.Expression;

namespace Game.Foundation;

/// <summary>A member of one object, ready to be read and written.</summary>
internal readonly record struct BoundMember<T>(object Owner, Func<object, T> Getter, Action<object, T> Setter)
{
    public T Get() => Getter(Owner);

    public void Set(T value) => Setter(Owner, value);
}

/// <summary>
/// Finds the float or colour behind a path such as <c>m_label.Color.a</c>. The way to the last object on it is walked once per
/// tween. What follows, the member and the structs around it, is compiled once per type and path: a write costs a delegate call.
/// </summary>
internal static class MemberPath
{
    /// <summary>Null when the path names nothing, leads through null, has another type or can't be written.</summary>
    public static BoundMember<T>? Bind<T>(Type type, Component component, string? path)
    {
        if (path == null)
            return null;
        if (!Cache<T>.Plans.TryGetValue((type, path), out Plan<T>? plan))
            plan = Cache<T>.Plans[(type, path)] = MakePlan<T>(type, path.Split('.'));
        if (plan == null)
            return null;

        object? owner = component;
        foreach (MemberInfo step in plan.WayToOwner)
        {
            owner = Read(step, owner);
            if (owner is null or EngineObject { exists: false })
                return null;
        }

        return new BoundMember<T>(owner, plan.Getter, plan.Setter);
    }

    /// <summary>Reads every member of a component once, as a warm-up.</summary>
    public static void ReadAll(Component component)
    {
        foreach (MemberInfo member in MembersOf(component.GetType()).Where(member => !member.IsDefined(typeof(ObsoleteAttribute))))
        {
            try
            {
                Read(member, component);
            }
            catch (Exception error)
            {
                KzLog.Error(error.GetBaseException().Message);
            }
        }
    }

    private static Plan<T>? MakePlan<T>(Type type, string[] segments)
    {
        var members = new List<MemberInfo>();
        foreach (string segment in segments)
        {
            if (type == typeof(Material) && segment.StartsWith('_') && members.Count == segments.Length - 1)
                return MaterialPlan<T>([.. members], segment);
            if (MembersOf(type).FirstOrDefault(candidate => candidate.Name == segment) is not { } member)
                return null;

            members.Add(member);
            type = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
        }

        int ownerDepth = members.FindLastIndex(member => !member.DeclaringType!.IsValueType);
        return type == typeof(T) && members[ownerDepth..].TrueForAll(IsWritable)
            ? Compile<T>([.. members[..ownerDepth]], [.. members[ownerDepth..]])
            : null;
    }

    private static Plan<T>? MaterialPlan<T>(MemberInfo[] way, string name) =>
        new Plan<float>(way, owner => ((Material)owner).GetFloat(name), (owner, value) => ((Material)owner).Set(name, value)) as Plan<T> ??
        new Plan<Color>(way, owner => ((Material)owner).GetColor(name), (owner, value) => ((Material)owner).Set(name, value)) as Plan<T>;

    private static Plan<T> Compile<T>(MemberInfo[] way, MemberInfo[] tail)
    {
        ParameterExpression owner = Expression.Parameter(typeof(object));
        ParameterExpression value = Expression.Parameter(typeof(T));
        Expression typedOwner = Expression.Convert(owner, tail[0].DeclaringType!);
        return new Plan<T>(
            way,
            Expression.Lambda<Func<object, T>>(tail.Aggregate(typedOwner, Expression.MakeMemberAccess), owner).Compile(),
            Expression.Lambda<Action<object, T>>(Write(typedOwner, tail, value), owner, value).Compile());
    }

    /// <summary>A struct is read afresh, changed and written back, so what others did to its other members survives.</summary>
    private static Expression Write(Expression owner, MemberInfo[] tail, Expression value)
    {
        MemberExpression member = Expression.MakeMemberAccess(owner, tail[0]);
        if (tail.Length == 1)
            return Expression.Assign(member, value);

        ParameterExpression copy = Expression.Variable(member.Type);
        return Expression.Block([copy], Expression.Assign(copy, member), Write(copy, tail[1..], value), Expression.Assign(member, copy));
    }

    private static IEnumerable<MemberInfo> MembersOf(Type type) => ReflectionHelper.GetAllMembers(type).Where(member =>
        member is FieldInfo { IsStatic: false } ||
        (member is PropertyInfo { GetMethod.IsStatic: false } property && property.GetIndexParameters().Length == 0));

    private static bool IsWritable(MemberInfo member) => member is FieldInfo { IsInitOnly: false } or PropertyInfo { CanWrite: true };

    private static object? Read(MemberInfo member, object owner) =>
        member is FieldInfo field ? field.GetValue(owner) : ((PropertyInfo)member).GetValue(owner);

    private sealed record Plan<T>(MemberInfo[] WayToOwner, Func<object, T> Getter, Action<object, T> Setter);

    private static class Cache<T>
    {
        public static readonly Dictionary<(Type, string), Plan<T>?> Plans = [];
    }
}
