/*
 * Builds records by reflection in which the stored members differ from their defaults as far as
 * Make knows a value for their type. AllKinds creates the classes listed by the As attributes of a
 * base and passes them to Fill, which asks Make for a value per member; Make calls Fill again for
 * nested records, so depth has to end the recursion. MissingKinds is the counterpart that names
 * subclasses without an As entry.
 */
using System.Reflection;

namespace Tests;

/// <summary>Fills the stored members of a record with values that no default has, to see whether all of them travel.</summary>
public static class UnusualValues
{
    /// <summary>
    /// DeclaredOnly goes with the walk up the base classes in Fill: private members of a base are
    /// found only on the base itself, and inherited ones aren't visited twice.
    /// </summary>
    private const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Every kind that may be stored as <typeparamref name="T"/>, filled.</summary>
    public static List<T> AllKinds<T>() where T : class =>
        [.. typeof(T).GetCustomAttributes<AsAttribute>(false).Select(kind => (T)Fill(Activator.CreateInstance(kind.Type)!))];

    /// <summary>The concrete classes that can't be stored as <typeparamref name="T"/>, because the base doesn't name them.</summary>
    public static IEnumerable<string> MissingKinds<T>() => typeof(T).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(T)) && !type.IsAbstract)
        .Except(typeof(T).GetCustomAttributes<AsAttribute>(false).Select(kind => kind.Type))
        .Select(type => type.Name);

    public static object Fill(object record, int depth = 0)
    {
        for (Type? level = record.GetType(); level != null; level = level.BaseType)
        {
            // Where Make returns null, the member is given its present value again and so keeps
            // its default.
            foreach (PropertyInfo member in level.GetProperties(OWN).Where(IsStored))
                member.SetValue(record, Make(member.PropertyType, depth, Number(member)) ?? member.GetValue(record));
            foreach (FieldInfo member in level.GetFields(OWN).Where(IsStored))
                member.SetValue(record, Make(member.FieldType, depth, Number(member)) ?? member.GetValue(record));
        }

        return record;
    }

    private static bool IsStored(MemberInfo member) => member.IsDefined(typeof(MemberAttribute), false);

    private static int Number(MemberInfo member) => member.GetCustomAttribute<MemberAttribute>()!.Id;

    private static object? Make(Type type, int depth, int number)
    {
        if (type == typeof(string))
            return $"Ünüblich; \"{number}\"\n漢";
        if (type == typeof(bool))
            return number % 2 == 0;
        if (type.IsEnum)
            return Enum.GetValues(type).Cast<object>().Last();
        // The result lies between 100 and 199 and so fits into a byte: member 7 gives 107 and
        // member 250 gives 150.
        if (type.IsPrimitive)
            return Convert.ChangeType(100 + number % 100, type, System.Globalization.CultureInfo.InvariantCulture);
        if (typeof(IDictionary).IsAssignableFrom(type))
            return MakeMap(type, depth, number);
        if (typeof(IList).IsAssignableFrom(type) && type.IsGenericType)
            return MakeList(type, depth, number);

        // Records that mend themselves while they are read, such as a crew, would come back different.
        bool keepsDefault = depth == 2 || (depth == 1 && typeof(ICallbacks).IsAssignableFrom(type));
        // Members of the record passed in are made at depth 0, so nested records are filled down
        // to depth 2 and their own record members keep the default. Lists and maps pass depth on
        // unchanged. Arrays end here too: they aren't generic types and have no parameterless
        // constructor, so they yield null.
        return !keepsDefault && type.IsClass && MakeConcrete(type) is { } record ? Fill(record, depth + 1) : null;
    }

    private static IDictionary MakeMap(Type type, int depth, int number)
    {
        var map = (IDictionary)Activator.CreateInstance(type)!;
        Type[] types = type.GetGenericArguments();
        // A dictionary takes no null key, so a key type that Make can't fill leaves the map empty.
        if (Make(types[0], depth, number) is { } key)
            map.Add(key, Make(types[1], depth, number + 1));
        return map;
    }

    private static IList MakeList(Type type, int depth, int number)
    {
        var list = (IList)Activator.CreateInstance(type)!;
        if (Make(type.GetGenericArguments()[0], depth, number) is { } item)
            list.Add(item);
        return list;
    }

    private static object? MakeConcrete(Type type)
    {
        // The first listed kind stands in for the declared type, which lets a member of an
        // abstract class be filled.
        Type concrete = type.GetCustomAttributes<AsAttribute>(false).FirstOrDefault()?.Type ?? type;
        return concrete.GetConstructor(OWN, []) is { } constructor ? constructor.Invoke([]) : null;
    }
}
