/*
 * Reads, writes and calls members of an object by name at run time. Lookups run through
 * GetAllMembers, which goes from the object's class up to its bases, and Named, which takes the
 * first match, so a derived member wins over a base member of the same name. A null target is
 * passed over, while an unknown name throws.
 */
using System.Reflection;

namespace Game.Foundation;

/// <summary>Members by name, whatever their visibility: those of the object's own class first, then those of each base class.</summary>
public static class ReflectionHelper
{
    /// <summary>
    /// DeclaredOnly keeps inherited members from being listed again at each step up the bases.
    /// </summary>
    private const BindingFlags DECLARED =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    public static object? GetField(object? target, string name) => target == null ? null : Field(target, name).GetValue(target);

    public static void SetField(object? target, string name, object? value, Action? onValueChanged = null)
    {
        // Compares references: a number is boxed anew on each read, so setting 5 over 5 still
        // writes and runs the callback.
        if (target == null || ReferenceEquals(GetField(target, name), value))
            return;

        Field(target, name).SetValue(target, value);
        onValueChanged?.Invoke();
    }

    /// <summary>
    /// Overloads are not told apart by the arguments; the first method of that name is invoked.
    /// </summary>
    public static object? CallMethod(object? target, string name, params object?[] arguments) =>
        target == null ? null : Named(GetAllMethods(target.GetType()), target, name).Invoke(target, arguments);

    /// <summary>
    /// The method found must have exactly one type parameter, which T fills.
    /// </summary>
    public static object? CallMethod<T>(object? target, string name, params object?[] arguments) => target == null
        ? null
        : Named(GetAllMethods(target.GetType()).Where(method => method.IsGenericMethod), target, name)
            .MakeGenericMethod(typeof(T)).Invoke(target, arguments);

    public static IEnumerable<FieldInfo> GetAllFields(Type? type) => GetAllMembers(type).OfType<FieldInfo>();

    public static IEnumerable<MethodInfo> GetAllMethods(Type? type) => GetAllMembers(type).OfType<MethodInfo>();

    // Class by class, because the runtime's own list leaves out the private members of base classes.
    public static IEnumerable<MemberInfo> GetAllMembers(Type? type) =>
        type == null ? [] : type.GetMembers(DECLARED).Concat(GetAllMembers(type.BaseType));

    private static FieldInfo Field(object target, string name) => Named(GetAllFields(target.GetType()), target, name);

    private static T Named<T>(IEnumerable<T> members, object target, string name) where T : MemberInfo =>
        members.FirstOrDefault(member => member.Name == name) ?? throw new MissingMemberException(target.GetType().Name, name);
}
