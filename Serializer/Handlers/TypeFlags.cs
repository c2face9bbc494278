/*
 * Sorts types into the kinds that decide how a value is stored. The basic types are seeded in the
 * table, and Classify works out any other type on first request; the answer is then kept. Handler
 * creation and the dump both branch on these kinds, mostly by exact comparison.
 */
using System.Collections.Concurrent;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>
    /// Classify does not know the basic types: without its entry here, int would count as
    /// unsupported and string as a class.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, TypeFlags> s_flagsByType = new()
    {
        [typeof(string)] = TypeFlags.String,
        [typeof(DateTime)] = TypeFlags.DateTime,
        [typeof(bool)] = TypeFlags.Bool,
        [typeof(byte)] = TypeFlags.Byte,
        [typeof(sbyte)] = TypeFlags.SByte,
        [typeof(char)] = TypeFlags.Char,
        [typeof(short)] = TypeFlags.Short,
        [typeof(ushort)] = TypeFlags.UShort,
        [typeof(int)] = TypeFlags.Int,
        [typeof(uint)] = TypeFlags.UInt,
        [typeof(long)] = TypeFlags.Long,
        [typeof(ulong)] = TypeFlags.ULong,
        [typeof(float)] = TypeFlags.Float,
        [typeof(double)] = TypeFlags.Double,
        [typeof(decimal)] = TypeFlags.Decimal,
    };

    /// <summary>The kind of a type. Value kinds start with a count byte, reference kinds with a size prefix.</summary>
    [Flags]
    public enum TypeFlags : uint
    {
        /// <summary>Alone, it marks a type that cannot be stored.</summary>
        Reference = 0x1,
        Value = 0x2,
        Basic = 0x4,
        /// <summary>
        /// Basic is not included, so a test for that bit misses enums.
        /// </summary>
        Enum = Value | 0x400,
        Array = Reference | 0x800,
        List = Reference | 0x1000,
        Dictionary = Reference | 0x2000,
        Class = Reference | 0x4000,
        /// <summary>
        /// Excludes the bit of Class, so an abstract class does not pass a test for Class.
        /// </summary>
        Abstract = Reference | 0x8000,
        Interface = Reference | 0x10000,
        String = Reference | Basic | 0x20000,
        DateTime = Value | Basic | 0x40000,
        Bool = Value | Basic | 0x80000,
        Byte = Value | Basic | 0x100000,
        SByte = Value | Basic | 0x200000,
        Char = Value | Basic | 0x400000,
        Short = Value | Basic | 0x800000,
        UShort = Value | Basic | 0x1000000,
        Int = Value | Basic | 0x2000000,
        UInt = Value | Basic | 0x4000000,
        Long = Value | Basic | 0x8000000,
        ULong = Value | Basic | 0x10000000,
        Float = Value | Basic | 0x20000000,
        Double = Value | Basic | 0x40000000,
        /// <summary>
        /// The top bit is taken, which is why the underlying type is uint.
        /// </summary>
        Decimal = Value | Basic | 0x80000000,
    }

    public static TypeFlags GetTypeFlags(Type type) => s_flagsByType.GetOrAdd(type, Classify);

    /// <summary>
    /// Needs all bits of the flag: Int, which is 0x2000006, has Value | Basic.
    /// </summary>
    public static bool HasFlag(TypeFlags obj, TypeFlags flag) => (obj & flag) == flag;

    /// <summary>
    /// Needs equality: Int is not Value here, though it contains that bit.
    /// </summary>
    public static bool IsFlag(TypeFlags obj, TypeFlags flag) => obj == flag;

    /// <summary>True for <see cref="List{T}"/> itself; a subclass of it is stored as a class.</summary>
    public static bool IsGenericList(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);

    /// <summary>True for <see cref="Dictionary{TKey, TValue}"/> itself; a subclass of it is stored as a class.</summary>
    public static bool IsGenericDictionary(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>);

    /// <summary>
    /// These three kinds share one layout, a type id followed by members. Plain object counts as a
    /// class and so passes.
    /// </summary>
    private static bool IsRecord(Type type) => GetTypeFlags(type) is TypeFlags.Class or TypeFlags.Abstract or TypeFlags.Interface;

    /// <summary>
    /// Arrays, lists and dictionaries are classes too, so their arms must come before the class
    /// arm. Structs without an entry in the table, such as Guid or int?, end as a bare Reference.
    /// </summary>
    private static TypeFlags Classify(Type type) => type switch
    {
        { IsEnum: true } => TypeFlags.Enum,
        { IsArray: true } => TypeFlags.Array,
        _ when IsGenericList(type) => TypeFlags.List,
        _ when IsGenericDictionary(type) => TypeFlags.Dictionary,
        { IsInterface: true } => TypeFlags.Interface,
        { IsClass: true, IsPointer: false, IsFunctionPointer: false, IsByRef: false } =>
            type.IsAbstract ? TypeFlags.Abstract : TypeFlags.Class,
        _ => TypeFlags.Reference,
    };
}
