/*
 * Each check serializes a value, reads it back through ReadBack and compares the result with what
 * went in. Plain values and the elements of arrays and lists are judged by a comparer that the
 * caller passes, dictionary entries by default equality. Arrays and lists share TestElements.
 * Mismatches end in an exception that Failure builds, so the groups that Run has not reached yet
 * are skipped.
 */
namespace Serializer;

public static partial class Rududa
{
    /// <summary>
    /// The self-check: sends values of every kind through the format and back, and reports on the console.
    /// The first value that comes back different ends the run with an exception. For one thread at a time.
    /// </summary>
    public static partial class TestLowLevel
    {
        /// <summary>How many input bytes the reads of the last run changed. Each is a console line; none ends the run.</summary>
        public static int ChangedBytes { get; private set; }

        public static void Run()
        {
            // A run that an exception ends leaves the count reached so far.
            ChangedBytes = 0;
            TestSingle();
            TestArray();
            TestList();
            TestDictionary();
            TestPolymorphism();
            TestAbstractClass();
            TestGenericClass();
        }

        private static void TestValues<T>(Func<T?, T?, bool> comparer, params ReadOnlySpan<T> values)
        {
            foreach (T value in values)
                Compare(comparer, value, ReadBack<T>(Serialize(value), typeof(T)));
        }

        private static void TestArray<T>(Func<T?, T?, bool> elementComparer, T[]? array) => TestElements<T[], T>(elementComparer, array);

        private static void TestList<T>(Func<T?, T?, bool> elementComparer, List<T>? list) =>
            TestElements<List<T>, T>(elementComparer, list);

        private static void TestElements<TContainer, T>(Func<T?, T?, bool> comparer, TContainer? input)
            where TContainer : IReadOnlyList<T>
        {
            // The bytes are kept in a variable because their length is reported below.
            byte[] data = Serialize(input);
            TContainer? result = ReadBack<TContainer>(data, typeof(T));
            // Null has to come back as null: an empty container in its place fails below, and so
            // does null for an empty one.
            if (input is null && result is null)
                return;
            if (input is null || result is null)
                throw Failure<T>("", result, input);

            Console.WriteLine($"{input.Count} / {result.Count} / {data.Length}");
            // A result that is too short fails at its first missing index: with 3 elements sent
            // and 2 read, indexes 0 and 1 are compared, then 2 throws "size 2 / 3 expected".
            for (int i = 0; i < input.Count; i++)
                Compare(comparer, input[i], i < result.Count ? result[i] : throw Failure<T>("size ", result.Count, input.Count));
        }

        /// <summary>Compares by position: the order of the entries has to survive too.</summary>
        private static void TestDictionary<TKey, TValue>(Dictionary<TKey, TValue>? input) where TKey : notnull
        {
            byte[] data = Serialize(input);
            Dictionary<TKey, TValue>? result = ReadBack<Dictionary<TKey, TValue>>(data, typeof(Dictionary<TKey, TValue>));
            if (input is null && result is null)
                return;
            if (input is null || result is null)
                throw Differs("", result, input);

            Console.WriteLine($"{input.Count} / {result.Count} / {data.Length}");
            // Zip stops at the shorter side, so without this check missing or surplus entries
            // would go unnoticed.
            if (input.Count != result.Count)
                throw Differs("size ", result.Count, input.Count);

            foreach ((KeyValuePair<TKey, TValue> expected, KeyValuePair<TKey, TValue> actual) in input.Zip(result))
            {
                // Classes that don't override Equals are compared by reference, so keys and values
                // need types with equality by content; an array as value would fail even with the
                // same elements.
                if (!Same(expected.Key, actual.Key))
                    throw Differs("key ", actual.Key, expected.Key);
                if (!Same(expected.Value, actual.Value))
                    throw Differs("value ", actual.Value, expected.Value);
            }

            static Exception Differs(string what, object? actual, object? expected) =>
                Failure<Dictionary<TKey, TValue>>(what, actual, expected);
        }

        private static T? ReadBack<T>(byte[] data, Type named)
        {
            // Copied before the call, since Deserialize gets the array itself and the loop below
            // needs the bytes as they were.
            byte[] copy = [.. data];
            T? result = Deserialize<T>(data);
            for (int i = 0; i < data.Length; i++)
            {
                if (data[i] == copy[i])
                    continue;

                ChangedBytes++;
                Console.WriteLine($"Test {named.FullName} fail: data changed on deserialization");
            }
            return result;
        }

        private static void Compare<T>(Func<T?, T?, bool> comparer, T? expected, T? actual)
        {
            if (!comparer(expected, actual))
                throw Failure<T>("", actual, expected);
        }

        /// <summary>Equality under which two NaNs are the same.</summary>
        private static bool Same<T>(T expected, T actual) => EqualityComparer<T>.Default.Equals(expected, actual);

        /// <summary>
        /// Takes the actual value before the expected one, the reverse of Compare. A null shows as
        /// empty text.
        /// </summary>
        private static InvalidProgramException Failure<T>(string what, object? actual, object? expected) =>
            new($"Test {typeof(T).FullName} fail: {what}{actual} / {expected} expected");
    }
}
