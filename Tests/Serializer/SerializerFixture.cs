/*
 * Turns hex text into bytes, copies values through the serializer, captures console output and
 * supplies sample records for the serializer's tests. Identifiers, member order and the values
 * from Harbour.Create end up in stored bytes, so a change here shifts expected results in the
 * tests that use them.
 */
namespace Tests;

/// <summary>Byte notation and the records that the serializer's tests share.</summary>
internal static class SerializerFixture
{
    public enum Mood { Calm, Wary, Angry }

    /// <summary>
    /// The identifier is the first byte of the stored object: a Lamp begins with 0A, a Bell with
    /// 0B.
    /// </summary>
    [As(10, typeof(Lamp)), As(11, typeof(Bell))]
    public interface IFitting;

    public static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    /// <summary>The given payload behind the header.</summary>
    public static byte[] Stored(string hex) => Bytes("01 01" + hex);

    public static string Times(string hex, int count) => string.Concat(Enumerable.Repeat(hex, count));

    /// <summary>
    /// A null value is written as an empty array and comes back as null, despite the suppressed
    /// warning.
    /// </summary>
    public static T Copy<T>(T value) => Rududa.Deserialize<T>(Rududa.Serialize(value))!;

    /// <summary>Runs an action with the console captured.</summary>
    public static (int Code, string Text) Capture(Func<int> run)
    {
        // The console writers belong to the whole process, so output of tests running at the same
        // time would be captured too. The finally block restores them even when the action throws.
        TextWriter output = Console.Out;
        TextWriter error = Console.Error;
        var text = new StringWriter { NewLine = "\n" };
        Console.SetOut(text);
        Console.SetError(text);
        try
        {
            // The action runs before the text is taken, because tuple elements are evaluated from
            // left to right.
            return (run(), text.ToString());
        }
        finally
        {
            Console.SetOut(output);
            Console.SetError(error);
        }
    }

    public sealed class Empty;

    public sealed class Box<T>
    {
        [Member(1)] public T? Value;
    }

    public sealed class Node
    {
        [Member(1)] public Node? Next;
        [Member(2)] public List<Node>? Children;

        /// <summary>
        /// Counts the nodes below the outermost one, so Chain(2) makes three.
        /// </summary>
        public static Node Chain(int nested) => Enumerable.Range(0, nested).Aggregate(new Node(), (next, _) => new Node { Next = next });
    }

    public sealed class Lamp : IFitting
    {
        [Member(1), Key("w")] public int Watts { get; set; }
    }

    public sealed class Bell : IFitting
    {
        [Member(1)] public string? Note { get; set; }
    }

    /// <summary>Something of every kind, in fields and properties.</summary>
    public sealed class Harbour
    {
        [Member(1), Key("name")] public string? Name { get; set; }
        [Member(2)] public DateTime Founded { get; set; }
        [Member(3)] public decimal Toll { get; set; }
        [Member(4)] public Mood Mood { get; set; }
        [Member(5)] public List<IFitting?> Fittings { get; set; } = [];
        [Member(6)] public Dictionary<string, long[]> Tides = [];
        [Member(7)] public float[,]? Depths;
        [Member(8)] public Harbour? Sister;

        /// <summary>
        /// The same seed gives the same record. Each sister gets a seventh of the seed: 1234 leads
        /// to 176, 25, 3 and 0, five records in all, and 1234 itself gives a name of 34 letters and
        /// 34 fittings plus a null. Seeds must not be negative, or the length of the name would be.
        /// </summary>
        public static Harbour Create(int seed) => new()
        {
            Name = new string('q', seed % 300),
            Founded = new DateTime(seed * 1_000_003L, DateTimeKind.Utc),
            Toll = seed / 8m,
            Mood = (Mood)(seed % 3),
            Fittings = [.. Enumerable.Range(0, seed % 40).Select(Fitting), null],
            Tides = new() { ["spring"] = [seed, -1], ["neap"] = [] },
            Depths = new[,] { { 1f, seed }, { 0f, -2f } },
            Sister = seed > 1 ? Create(seed / 7) : null,
        };

        private static IFitting Fitting(int i) => i % 3 == 0 ? new Bell { Note = $"n{i}" } : new Lamp { Watts = i };
    }
}
