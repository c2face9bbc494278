/*
 * Runs the serializer tests for single values, arrays, lists and dictionaries on boundary and
 * random input. TestSingle uses TestShifts to turn the limits of a kind into a series of ever
 * smaller values. TestArray and TestList share the table of element kinds in TestContainers, which
 * reaches the right container through the static methods of its type argument. Container sizes
 * start at LARGEST_SIZE, the last count that fits 16 bits.
 */
namespace Serializer;

public static partial class Rududa
{
    public static partial class TestLowLevel
    {
        private const int LARGEST_SIZE = ushort.MaxValue;

        /// <summary>Checks one container of random elements; lets arrays and lists share the table of kinds.</summary>
        private interface IContainerCheck
        {
            /// <summary>
            /// Stays generic per call, which a single delegate could not, so one TCheck serves
            /// element kinds from bool to DateTime.
            /// </summary>
            static abstract void Check<T>(int size, Func<T?, T?, bool> comparer, Func<T> maker);

            static abstract void CheckNull();
        }

        /// <summary>The limits of every kind, shifted down bit by bit so that each stored width occurs.</summary>
        public static void TestSingle()
        {
            TestValues(Same, true, false);
            TestShifts<byte>(8, s => [(byte)(byte.MaxValue >> s)]);
            // Shifting a negative number keeps its sign: -128 goes down to -1, and 127 down to 0.
            TestShifts<sbyte>(8, s => [(sbyte)(sbyte.MinValue >> s), (sbyte)(sbyte.MaxValue >> s)]);
            // The limits are those of sbyte, so the cast reaches both ends of the char range: -128
            // becomes 65408 and climbs to 65535, while 127 falls to 0.
            TestShifts<char>(16, s => [(char)(sbyte.MinValue >> s), (char)(sbyte.MaxValue >> s)]);
            TestShifts<short>(16, s => [(short)(short.MinValue >> s), (short)(short.MaxValue >> s)]);
            TestShifts<ushort>(16, s => [(ushort)(ushort.MaxValue >> s)]);
            TestShifts<int>(32, s => [int.MinValue >> s, int.MaxValue >> s]);
            TestShifts<uint>(32, s => [uint.MaxValue >> s]);
            TestShifts<long>(64, s => [long.MinValue >> s, long.MaxValue >> s]);
            TestShifts<ulong>(64, s => [ulong.MaxValue >> s]);
            // NaN is not == to itself, so the comparer given here has to count two NaNs as equal.
            TestValues(Same, 0f, float.MinValue, float.MaxValue, float.Epsilon, float.NaN, float.NegativeInfinity, float.PositiveInfinity);
            TestValues(Same, 0d, double.MinValue, double.MaxValue, double.Epsilon,
                double.NaN, double.NegativeInfinity, double.PositiveInfinity);
            TestValues(Same, 0m, decimal.MinValue, decimal.MaxValue, decimal.Zero, decimal.One, decimal.MinusOne);
            TestValues<string?>(Same, null, "");
            TestShifts<string>(16, s => [new string(GetRandomUnit(), LARGEST_SIZE >> s)]);
            TestValues<Color>(Same, s_colorValues);
            TestEnumFlags();
            // The largest tick count takes 62 bits, so shift 61 gives 1 and the last two shifts
            // give 0, which is DateTime.MinValue.
            TestShifts<DateTime>(64, s => [new DateTime(DateTime.MaxValue.Ticks >> s)]);
        }

        public static void TestArray() => TestContainers<ArrayCheck>();

        public static void TestList() => TestContainers<ListCheck>();

        public static void TestDictionary()
        {
            TestDictionary(GetDictionaryWithRandomValues(s_random.Next(10, 100), GetRandomByte, GetRandomInt));
            TestDictionary(GetDictionaryWithRandomValues(s_random.Next(10, 100), GetRandomString, GetRandomInt));
            TestDictionary(GetDictionaryWithRandomValues(s_random.Next(10, 100), GetRandomDecimal, GetRandomString));
        }

        /// <summary>
        /// The flags combine to 1 + 2 + 4 = 7, a value that no EFlag member names.
        /// </summary>
        private static void TestEnumFlags() => TestValues(Same, EFlag.Flag1 | EFlag.Flag2 | EFlag.Flag3);

        private static void TestShifts<T>(int shifts, Func<int, T[]> values)
        {
            // Stops below the bit width because C# masks the count: int.MaxValue >> 32 would be
            // int.MaxValue again.
            for (int shift = 0; shift < shifts; shift++)
                TestValues<T>(Same, values(shift));
        }

        private static void TestContainers<TCheck>() where TCheck : IContainerCheck
        {
            // Halving drops the lowest bit, so the sizes are 65535, 32767, 16383 and so on to 1;
            // reaching 0 ends the loop.
            for (int size = LARGEST_SIZE; size > 0; size >>= 1)
            {
                TCheck.Check(size, Same, GetRandomByte);
                TCheck.Check(size, Same, () => (byte)GetRandomInt());
                TCheck.Check(size, Same, () => (sbyte)GetRandomInt());
                TCheck.Check(size, Same, () => (char)GetRandomInt());
                TCheck.Check(size, Same, () => (short)GetRandomInt());
                TCheck.Check(size, Same, () => (ushort)GetRandomInt());
                TCheck.Check(size, Same, GetRandomInt);
                TCheck.Check(size, Same, GetRandomUInt);
                TCheck.Check(size, Same, GetRandomLong);
                TCheck.Check(size, Same, GetRandomULong);
                // Plain == is enough here, since these numbers come from decimals and are never
                // NaN.
                TCheck.Check(size, (expected, actual) => expected == actual, () => (float)GetRandomDouble());
                TCheck.Check(size, (expected, actual) => expected == actual, GetRandomDouble);
                TCheck.Check(size, Same, GetRandomDecimal);
                TCheck.Check(size, Same, GetRandomString);
                TCheck.Check(size, Same, GetRandomColor);
                TCheck.Check(size, Same, GetRandomDateTime);
                TCheck.CheckNull();
            }
        }

        private sealed class ArrayCheck : IContainerCheck
        {
            public static void Check<T>(int size, Func<T?, T?, bool> comparer, Func<T> maker) =>
                TestArray<T>(comparer, GetArrayWithRandomValues(size, maker));

            /// <summary>
            /// Null gives the compiler no element type to infer, so string is named.
            /// </summary>
            public static void CheckNull() => TestArray<string>(Same, null);
        }

        private sealed class ListCheck : IContainerCheck
        {
            public static void Check<T>(int size, Func<T?, T?, bool> comparer, Func<T> maker) =>
                TestList<T>(comparer, GetListWithRandomValues(size, maker));

            public static void CheckNull() => TestList<string>(Same, null);
        }
    }
}
