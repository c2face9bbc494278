/*
 * Makes random input for the serializer tests, from single values to filled collections. The
 * numeric makers build on each other: a decimal drawn from random bits becomes a double, which is
 * clamped to an integer kind, so results often hit that kind's limits. The draws share s_random,
 * and Random is not thread-safe, so callers must not run in parallel.
 */
namespace Serializer;

public static partial class Rududa
{
    public static partial class TestLowLevel
    {
        private static readonly Random s_random = new(DateTime.Now.Millisecond);
        private static readonly Color[] s_colorValues = Enum.GetValues<Color>();

        private static T[] GetArrayWithRandomValues<T>(int size, Func<T> getRandomValue) =>
            [.. GetListWithRandomValues(size, getRandomValue)];

        private static List<T> GetListWithRandomValues<T>(int size, Func<T> getRandomValue)
        {
            var list = new List<T>(size);
            while (list.Count < size)
                list.Add(getRandomValue());
            return list;
        }

        private static Dictionary<TKey, TValue> GetDictionaryWithRandomValues<TKey, TValue>(
            int size, Func<TKey> getRandomKey, Func<TValue> getRandomValue) where TKey : notnull
        {
            var dictionary = new Dictionary<TKey, TValue>();
            // A repeated key overwrites its entry, so the result may be smaller than size: bool
            // keys never leave more than two.
            for (int i = 0; i < size; i++)
                dictionary[getRandomKey()] = getRandomValue();
            return dictionary;
        }

        private static decimal GetRandomDecimal()
        {
            // The upper bound of Next is exclusive, so scale stays within 0 to 28; the constructor
            // throws above that.
            return new decimal(lo: Draw(), mid: Draw(), hi: Draw(), isNegative: (Draw() & 1) == 1, scale: (byte)s_random.Next(0, 29));

            static int Draw() => s_random.Next(int.MinValue, int.MaxValue);
        }

        private static double GetRandomDouble() => (double)GetRandomDecimal();

        /// <summary>A truth value, in spite of the name.</summary>
        private static bool GetRandomByte() => int.IsOddInteger(s_random.Next());

        /// <summary>
        /// Saturates instead of wrapping: 1E+20 becomes int.MaxValue, and 0.7 is cut to 0.
        /// </summary>
        private static int GetRandomInt() => int.CreateSaturating(GetRandomDouble());

        private static long GetRandomLong() => long.CreateSaturating(GetRandomDouble());

        // A negative number goes through the signed type; converted directly, half of all values would be zero.
        private static uint GetRandomUInt() =>
            GetRandomDouble() is var value && value < 0 ? (uint)int.CreateSaturating(value) : uint.CreateSaturating(value);

        private static ulong GetRandomULong() =>
            GetRandomDouble() is var value && value < 0 ? (ulong)long.CreateSaturating(value) : ulong.CreateSaturating(value);

        /// <summary>
        /// May be half of a surrogate pair, so strings made of it need not be valid UTF-16.
        /// </summary>
        private static char GetRandomUnit() => (char)s_random.Next(0, ushort.MaxValue);

        private static string GetRandomString()
        {
            int length = s_random.Next(300);
            return new string(GetRandomUnit(), length);
        }

        private static Color GetRandomColor() => s_colorValues[s_random.Next(0, s_colorValues.Length)];

        private static DateTime GetRandomDateTime()
        {
            long ticks = GetRandomLong();
            // The constructor throws outside 0 to DateTime.MaxValue.Ticks, so other draws are
            // replaced by a tick count below 2^31, less than four minutes into year 1.
            return new DateTime(ticks < 0 || ticks > DateTime.MaxValue.Ticks ? s_random.Next(0, int.MaxValue) : ticks);
        }
    }
}
