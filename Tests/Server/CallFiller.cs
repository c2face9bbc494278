using System.Reflection;

namespace Tests;

/// <summary>Makes values for the parameters of an operation, filled down to the lists and records within.</summary>
/// <param name="leaf">The value of a text, a number or any other structure.</param>
/// <param name="longest">So many elements has an outer list.</param>
public sealed class CallFiller(Func<Type, object?> leaf, int longest)
{
    private const int DEEPEST = 3;

    public object? Fill(Type type) => Fill(type, depth: 0);

    private object? Fill(Type type, int depth)
    {
        if (type == typeof(string) || type.IsValueType)
            return leaf(type);
        if (type.IsArray)
            return Array.CreateInstance(type.GetElementType()!, 0);
        if (typeof(IList).IsAssignableFrom(type))
            return FillList(type, depth);
        if (type.IsGenericType || depth > DEEPEST)
            return null;

        if (type.IsAbstract)
            return KindsOf(type).Select(kind => Fill(kind, depth)).FirstOrDefault();

        object record = Activator.CreateInstance(type, nonPublic: true)!;
        foreach (PropertyInfo member in type.GetProperties().Where(member => member.IsDefined(typeof(MemberAttribute)) && member.CanWrite))
            member.SetValue(record, Fill(member.PropertyType, depth + 1));
        return record;
    }

    /// <summary>One of each kind that the list may hold, and then the first again until there are enough.</summary>
    private IList FillList(Type type, int depth)
    {
        Type element = type.GenericTypeArguments[0];
        var list = (IList)Activator.CreateInstance(type)!;
        Type[] kinds = KindsOf(element);
        foreach (Type kind in depth == 0 ? kinds : kinds[..1])
            list.Add(Fill(kind, depth + 1));
        while (depth == 0 && list.Count < longest)
            list.Add(element.IsValueType ? Activator.CreateInstance(element) : Activator.CreateInstance(kinds[0], nonPublic: true));
        return list;
    }

    private static Type[] KindsOf(Type type) =>
        [.. type.GetCustomAttributes<AsAttribute>().Select(kind => kind.Type).Append(type).Where(kind => !kind.IsAbstract)];
}
