using System.Globalization;
using System.Runtime.CompilerServices;

namespace Game.Foundation;

/// <summary>
/// Sorted values and comparers of enumerations. Keys of an <see cref="EnumCollection{TKey,TValue}"/> are registered here.
/// </summary>
public static class EnumExtensions
{
    static EnumExtensions()
    {
        Register<BattleSide>();
        Register<BattlePos>();
        Register<UnitParam>();
        Register<ConditionType>();
        Register<ActionSide>();
        Register<ActionTarget>();
        Register<ActionType>();
    }

    /// <summary>Forces the registration, so that the first battle doesn't pay for it.</summary>
    public static void Init()
    {
    }

    /// <summary>Orders a 32-bit enumeration by its numbers.</summary>
    public static void Register<T>() where T : struct, Enum =>
        SetComparer<T>(static (x, y) => Unsafe.BitCast<T, int>(x).CompareTo(Unsafe.BitCast<T, int>(y)));

    public static void SetComparer<T>(Func<T, T, int> compare) where T : struct, Enum
    {
        Comparer<T>.Instance = new Comparer<T>(compare);
        SortedValues<T>.Values = null;
    }

    public static Comparer<T> GetComparer<T>() where T : struct, Enum => Comparer<T>.Instance;

    /// <summary>A new array of the values, ascending.</summary>
    public static T[] GetSortedValues<T>() where T : struct, Enum => [.. SortedValues<T>.Values ??= Sort<T>()];

    /// <summary>Whether all bits of the value are set; false for anything that is not a 32-bit integer.</summary>
    public static bool Has<T>(this Enum flags, T value) =>
        AsInt(flags) is { } all && AsInt(value) is { } wanted && (all & wanted) == wanted;

    /// <summary>Reads the exact name of a value; numbers and lists are refused.</summary>
    public static bool TryParse<T>(this Enum? ignored, string? text, out T result) where T : struct, Enum
    {
        result = default;
        return text != null && Enum.IsDefined(typeof(T), text) && Enum.TryParse(text, out result);
    }

    private static int? AsInt(object? value) =>
        value is IConvertible number && number.GetTypeCode() == TypeCode.Int32 ? number.ToInt32(CultureInfo.InvariantCulture) : null;

    private static T[] Sort<T>() where T : struct, Enum
    {
        T[] values = [.. Enum.GetValues<T>().Order()];
        return values.Distinct().Count() == values.Length ? values : throw new ArgumentException("Non-unique enum values");
    }

    /// <summary>The registered order of an enumeration. Without one it fails at its first use.</summary>
    public sealed class Comparer<T>(Func<T, T, int>? compare) : IComparer<T>, IEqualityComparer<T> where T : struct, Enum
    {
        internal static Comparer<T> Instance { get; set; } = new(null);

        public int Compare(T x, T y) =>
            compare?.Invoke(x, y) ?? throw new ArgumentException($"Comparer for Enum of type '{typeof(T).Name}' not exist");

        public bool Equals(T x, T y) => Compare(x, y) == 0;

        public int GetHashCode(T value) => EqualityComparer<T>.Default.GetHashCode(value);
    }

    private static class SortedValues<T>
    {
        public static T[]? Values { get; set; }
    }
}
