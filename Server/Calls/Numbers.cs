using System.Collections.Concurrent;
using System.Reflection;

namespace Server;

/// <summary>Keeps the numbers of a call within what its operation can reckon with.</summary>
public static class Numbers
{
    /// <summary>
    /// What a parameter without <see cref="UpToAttribute"/> may be. No game counts so far, and two of them still make an int.
    /// </summary>
    public const long LARGEST = 1_000_000_000;

    private static readonly ConcurrentDictionary<Type, (PropertyInfo Member, long Largest)[]> s_members = new();

    /// <summary>The number, or the nearest that is allowed. In records, also in a list, those members are bound that say so.</summary>
    public static object? Bound(object? value, long largest)
    {
        switch (value)
        {
            case int number:
                return (int)Math.Clamp(number, -largest, largest);
            case uint number:
                return (uint)Math.Min(number, largest);
            case long number:
                return Math.Clamp(number, -largest, largest);
            case float number:
                return float.IsNaN(number) ? 0 : Math.Clamp(number, -largest, largest);
            case double number:
                return double.IsNaN(number) ? 0 : Math.Clamp(number, -largest, largest);
            case IList list and not Array:
                foreach (object? record in list)
                    BoundMembers(record);
                return value;
            default:
                BoundMembers(value);
                return value;
        }
    }

    private static void BoundMembers(object? record)
    {
        if (record == null)
            return;

        foreach ((PropertyInfo member, long largest) in s_members.GetOrAdd(record.GetType(), FindBound))
            member.SetValue(record, Bound(member.GetValue(record), largest));
    }

    private static (PropertyInfo, long)[] FindBound(Type type) =>
    [
        .. from member in type.GetProperties()
           let limit = member.GetCustomAttribute<UpToAttribute>()
           where limit != null
           select (member, limit.Largest),
    ];
}
