/*
 * Pins the stored format byte by byte. The table pairs values with the bytes behind the header 01
 * 01, and the main test writes, reads and writes again, comparing each time. Other tests cover
 * input that the writer does not produce but the reader accepts, the form of null, the kind of a
 * DateTime and the width of large size fields. The private types at the end exist for single rows;
 * changing their identifiers, member order or underlying types changes the expected bytes.
 */
using System.Text.Json;
using static Tests.SerializerFixture;

namespace Tests;

/// <summary>The bytes themselves: saves and servers of other builds depend on every row.</summary>
public sealed class SerializerFormatTests
{
    /// <summary>
    /// Pair keeps its data in fields, which JsonSerializer leaves out by default.
    /// </summary>
    private static readonly JsonSerializerOptions s_withFields = new() { IncludeFields = true };

    /// <summary>
    /// Numbers are a byte count and the little-endian bytes without leading zeros, so 256 is 02 00
    /// 01 and 0 is 00. Texts, arrays, lists, dictionaries and nested objects start with a size that
    /// includes its own prefix: 250 zeros take 255 bytes, but 251 take 257, as the size field grows
    /// too. Texts carry one spare byte, put before the characters (marked by 80 in the first byte)
    /// or after them, so that they start at an even position. "A" is 01 05 41 00 00 at position 2
    /// and 81 05 00 41 00 at position 5.
    /// </summary>
    private static readonly (object Value, string Hex)[] s_written =
    [
        (0, "00"), (1, "01 01"), (127, "01 7F"), (128, "01 80"), (255, "01 FF"), (256, "02 00 01"), (65535, "02 FF FF"),
        (65536, "03 00 00 01"), (16777215, "03 FF FF FF"), (16777216, "04 00 00 00 01"), (255 << 16, "03 00 00 FF"),
        (-1, "04 FF FF FF FF"), (int.MinValue, "04 00 00 00 80"), (int.MaxValue, "04 FF FF FF 7F"), (uint.MaxValue, "04 FF FF FF FF"),
        (1L << 32, "05 00 00 00 00 01"), (0x0123456789ABCDEFL, "08 EF CD AB 89 67 45 23 01"),
        (-1L, "08" + Times("FF", 8)), (long.MinValue, "08 00 00 00 00 00 00 00 80"), (ulong.MaxValue, "08" + Times("FF", 8)),
        (1f, "04 00 00 80 3F"), (-0f, "04 00 00 00 80"), (0f, "00"),
        (1d, "08 00 00 00 00 00 00 F0 3F"), (0.1, "08 9A 99 99 99 99 99 B9 3F"),
        (new DateTime(2000, 1, 1), "08 00 40 E4 47 02 22 C1 08"), (DateTime.MaxValue, "08 FF 3F 37 F4 75 28 CA 2B"),
        (0m, "00"), (1m, "09 00 00 00 00 00 00 00 00 01"), (-1m, "09 00 00 00 80 00 00 00 00 01"),
        (0.5m, "09 00 00 01 00 00 00 00 00 05"), (0.00m, "03 00 00 02"), (new decimal(0, 0, 0, true, 0), "04 00 00 00 80"),
        (decimal.MaxValue, "10 00 00 00 00" + Times("FF", 12)), (new decimal(1, 2, 3, false, 0), "0D 00000000 03000000 01000000 02"),
        (true, "01 01"), (false, "00"), ((byte)200, "01 C8"), ((sbyte)0, "01"), ((sbyte)-1, "02 FF"),
        ('A', "01 41"), ('\u4E2D', "02 2D 4E"), ((short)-256, "02 00 FF"), ((ushort)255, "01 FF"),

        ("", "01 03 00"), ("A", "01 05 41 00 00"), ("AB", "01 07 41 00 42 00 00"), ("\uD800", "01 05 00 D8 00"),
        (new string('A', 126), "01 FF" + Times("41 00", 126) + "00"), (new string('A', 127), "82 02 01 00" + Times("41 00", 127)),
        (new string('A', 32765), "82 FE FF 00" + Times("41 00", 32765)),
            (new string('A', 32766), "03 01 00 01" + Times("41 00", 32766) + "00"),
        (AtOdd<string>(null), "00 01 00 00"), (AtOdd(""), "00 01 00 81 03 00"), (AtOdd("A"), "00 01 00 81 05 00 41 00"),
        (AtOdd("AB"), "00 01 00 81 07 00 41 00 42 00"), (AtOdd(new string('A', 127)), "00 01 00 02 02 01" + Times("41 00", 127) + "00"),

        (Mood.Angry, "01 02"), ((Bits)7, "01 07"), ((Bits)0, "00"), (Signed.MinusOne, "04 FF FF FF FF"), (OfByte.A, "00"),
        (OfSByte.A, "01"), (OfLong.A, "08" + Times("FF", 8)), (OfShort.A, "02 FF FF"), (OfUShort.A, "02 2C 01"),
        (OfUInt.A, "04 00 00 00 80"), (OfULong.A, "00"),

        (AtOdd<int[]>(null), "00 01 00 00"), (Array.Empty<int>(), "01 05 01 01 00"),
            (new[] { 1, 2, 3 }, "01 0B 01 01 03 01 01 01 02 01 03"),
        (new byte[] { 0, 7 }, "01 08 01 01 02 00 01 07"), (new[] { (Bits)7 }, "01 07 01 01 01 01 07"),
        (new[,] { { 1, 2 }, { 3, 4 } }, "01 0F 02 01 02 01 02 01 01 01 02 01 03 01 04"), (new int[0, 3], "01 07 02 01 00 01 03"),
        (new[,,] { { { 1, 2 } }, { { 3, 0 } } }, "01 10 03 01 02 01 01 01 02 01 01 01 02 01 03 00"),
        (new int[]?[] { [1], null }, "01 0D 01 01 02 01 07 01 01 01 01 01 00"),
        (new[] { "a", null }, "01 0B 01 01 02 81 05 00 61 00 00"),
            (AtOdd(new[] { "a", null }), "00 01 00 01 0B 01 01 02 01 05 61 00 00 00"),
        (Ones(200).ToArray(), "02 96 01 01 01 C8" + Times("01 01", 200)), (new int[300], "02 33 01 01 02 2C 01" + Times("00", 300)),
        (new int[250], "01 FF 01 01 FA" + Times("00", 250)), (new int[251], "02 01 01 01 01 FB" + Times("00", 251)),

        (AtOdd<List<int>>(null), "00 01 00 00"), (new List<int>(), "01 04 01 00"),
            (new List<int> { 1, 2, 3 }, "01 0A 01 03 01 01 01 02 01 03"),
        (new List<string?> { "a", null }, "01 0A 01 02 01 05 61 00 00 00"), (Ones(256), "02 06 02 02 00 01" + Times("01 01", 256)),
        (Ones(125), "01 FE 01 7D" + Times("01 01", 125)), (Ones(126), "02 01 01 01 7E" + Times("01 01", 126)),
        (new List<int>(new int[251]), "01 FF 01 FB" + Times("00", 251)), (new List<Mood> { Mood.Wary }, "01 06 01 01 01 01"),
        (new List<List<int>?> { Ones(1), null }, "01 0B 01 02 01 06 01 01 01 01 00"),
        (new List<Empty> { new() }, "01 07 01 01 01 03 00"), (new List<Empty?> { null }, "01 05 01 01 00"),

        (AtOdd<Dictionary<int, string>>(null), "00 01 00 00"), (new Dictionary<int, string>(), "01 04 01 00"),
        (new Dictionary<int, string> { [1] = "a" }, "01 0B 01 01 01 01 01 05 61 00 00"),
        (new Dictionary<string, int> { ["a"] = 1 }, "01 0B 01 01 01 05 61 00 00 01 01"),
        (new Dictionary<int, string?> { [1] = null }, "01 07 01 01 01 01 00"),
        (new Dictionary<int, List<int>> { [2] = [], [1] = [0] }, "01 11 01 02 01 02 01 04 01 00 01 01 01 05 01 01 00"),

        (new Empty(), "00"), (new Pair { Number = 5, Text = "A" }, "00 01 80 01 05 02 00 81 05 00 41 00"),
        (new Upper { Field = 1, Property = 2, Number = 3 }, "00 05 80 01 01 02 80 01 02 05 84 01 03 2C 05 00"),
        (new Plain(), "00 2C 85 00"), (AtOdd<Empty>(null), "00 01 00 00"), (AtOdd(new Empty()), "00 01 00 01 03 00"),
        (AtOdd(AtOdd(new int[245])), "00 01 00 01 FF 00 01 00 01 FA 01 01 F5" + Times("00", 245)),
        (AtOdd(AtOdd(new int[246])), "00 01 00 02 01 01 00 01 00 01 FB 01 01 F6" + Times("00", 246)),
        (AtOdd<IFitting>(new Lamp { Watts = 2 }), "00 01 00 01 07 0A 01 80 01 02"), (OwnNeighbour(), "00 01 00 FF 02 00 00"),
    ];

    /// <summary>
    /// Enum values are ordered as unsigned numbers, so Five comes before MinusOne and is the one
    /// that an undeclared value turns into.
    /// </summary>
    private enum Signed { Five = 5, MinusOne = -1 }
    private enum OfByte : byte { A }
    private enum OfSByte : sbyte { A }
    /// <summary>
    /// The underlying type sets the width of a negative value: -1 takes two bytes here and eight in
    /// OfLong.
    /// </summary>
    private enum OfShort : short { A = -1 }
    private enum OfUShort : ushort { A = 300 }
    private enum OfUInt : uint { A = 2147483648 }
    private enum OfLong : long { A = -1 }
    private enum OfULong : ulong { A }

    /// <summary>
    /// With Flags, undeclared bits such as 16 are kept; without it, the value would become the
    /// first member.
    /// </summary>
    [Flags]
    private enum Bits { A = 1, B = 2, C = 4, D = 8 }

    [Test]
    public void ValuesAreWrittenAsTheirBytesAndReadBack()
    {
        using IDisposable all = Assert.EnterMultipleScope();
        // The multiple scope collects failed assertions, so one wrong row does not hide the
        // others; an exception from the serializer still ends the test.
        foreach ((object value, string hex) in s_written)
        {
            string row = $"{value.GetType().Name} {hex[..Math.Min(40, hex.Length)]}";
            byte[] data = Stored(hex);
            // The same array is compared again at the end of the loop, to show that reading leaves
            // its input as it was.
            object? read = Rududa.Deserialize(data, value.GetType());
            Assert.That(Convert.ToHexString(Rududa.Serialize(value)), Is.EqualTo(Convert.ToHexString(Stored(hex))), $"writing {row}");
            Assert.That(read, Is.TypeOf(value.GetType()), row);

            // Writing is pinned above, so equal bytes mean an equal value, down to a zero's sign and a decimal's scale.
            Assert.That(Convert.ToHexString(Rududa.Serialize(read)), Is.EqualTo(Convert.ToHexString(Stored(hex))), $"reading {row}");
            Assert.That(data.SequenceEqual(Stored(hex)), $"reading {row} changed its input");
        }
    }

    /// <summary>
    /// These inputs include the header, except for the first two, which are empty and give the
    /// default value. In the array row the size claims EE, 238 bytes, but rank 1, length 1 and the
    /// value 9 are read regardless. FF read as a short is 255, because the writer stores -1 as 02
    /// FF FF and the reader fills missing bytes with zeros.
    /// </summary>
    [TestCase("", typeof(string), ExpectedResult = "null")]
    [TestCase("", typeof(int), ExpectedResult = "0")]
    [TestCase("01 00 01 05", typeof(int), ExpectedResult = "5", TestName = "the compression flag may be off")]
    [TestCase("01 01 02 05 00 FF", typeof(int), ExpectedResult = "5", TestName = "a long form and trailing bytes are accepted")]
    [TestCase("01 01 01 00", typeof(bool), ExpectedResult = "false")]
    [TestCase("01 01 01 05", typeof(bool), ExpectedResult = "true")]
    [TestCase("01 01 01 FF", typeof(short), ExpectedResult = "255", TestName = "no sign is extended")]
    [TestCase("01 01 00", typeof(string), ExpectedResult = "null")]
    [TestCase("01 01 01 07", typeof(Mood), ExpectedResult = "0", TestName = "an undeclared enum value becomes the first member")]
    [TestCase("01 01 01 07", typeof(Signed), ExpectedResult = "5", TestName = "first means first in unsigned order")]
    [TestCase("01 01 01 10", typeof(Bits), ExpectedResult = "16", TestName = "flags keep undeclared bits")]
    [TestCase("01 01 01 EE 01 01 01 01 09", typeof(int[]), ExpectedResult = "[9]", TestName = "an array ignores its size bytes")]
    [TestCase("01 01 01 00 00", typeof(List<int>), ExpectedResult = "[]", TestName = "so does a list; its count may have no bytes")]
    [TestCase("01 01 63", typeof(IFitting), ExpectedResult = "null", TestName = "an unknown class is null")]
    [TestCase("01 01 00 02 00 00 01 80 01 05", typeof(Pair), ExpectedResult = """{"Number":5,"Text":null}""",
        TestName = "members come in any order")]
    public string OtherBytesReadAs(string hex, Type type) => JsonSerializer.Serialize(Rududa.Deserialize(Bytes(hex), type), s_withFields);

    [Test]
    public void NullIsTheEmptyArray()
    {
        // Starts out filled, so that the test notices if reading null leaves the old object in
        // place.
        Pair? filled = new();
        Rududa.Deserialize(Rududa.Serialize(null), ref filled);

        // Null does not even get a header, which sets it apart from an empty object, stored as 01
        // 01 00.
        Assert.That(Rududa.Serialize(null), Is.Empty);
        Assert.That(filled, Is.Null);
    }

    [Test]
    public void LocalTimeReadsBackAsUtcWithTheSameTicks()
    {
        // Only the ticks are stored, not the kind; the time is relabelled as UTC and not
        // converted.
        DateTime read = Copy(new DateTime(12345, DateTimeKind.Local));
        Assert.That((read.Ticks, read.Kind), Is.EqualTo((12345L, DateTimeKind.Utc)));
    }

    /// <summary>
    /// The width has to count itself: FFFFFC plus 3 is FFFFFF and still fits three bytes, while
    /// FFFFFD plus 3 would need a fourth. The last case plus 4 is int.MaxValue, the largest sum
    /// that does not overflow.
    /// </summary>
    [TestCase(0xFFFFFC, ExpectedResult = 3)]
    [TestCase(0xFFFFFD, ExpectedResult = 4)]
    [TestCase(0x7FFFFFFB, ExpectedResult = 4)]
    public int HugeValuesGetTheWidthThatTheWriterUses(int size)
    {
        int width = Rududa.SizeCalculator.GetMinSize2(size);
        Assert.That(Rududa.SizeCalculator.GetMinSize(size + width), Is.EqualTo(width));
        return width;
    }

    /// <summary>The only member of a top-level record starts at position 5.</summary>
    private static Box<T> AtOdd<T>(T? value) => new() { Value = value };

    private static List<int> Ones(int count) => [.. Enumerable.Repeat(1, count)];

    private static Node OwnNeighbour()
    {
        // A member that points to its own owner is stored as the single byte FF, so this node can
        // be written without endless nesting.
        var node = new Node();
        node.Next = node;
        return node;
    }

    private sealed class Pair
    {
        [Member(1)] public int Number;
        [Member(2)] public string? Text;
    }

    /// <summary>
    /// A member tag has ten bits of identifier, five of class level counted from the actual type
    /// upwards, and a top bit set for numbers. Number is thus 05 84 when stored in an Upper:
    /// identifier 5, level 1, number.
    /// </summary>
    private class Lower
    {
        [Member(5)] public int Number;
        [Member(300)] public string? Text;
    }

    /// <summary>
    /// Own members come before inherited ones and fields before properties, so Field is written
    /// first although it is declared last and has the higher identifier. It shares 5 with
    /// Lower.Number, and the level keeps them apart.
    /// </summary>
    private sealed class Upper : Lower
    {
        [Member(2)] public int Property { get; set; }
        [Member(5)] public int Field;
    }

    private class PlainBase
    {
        [Member(300)] public int Number;
    }

    /// <summary>
    /// Has no members but still counts as level 0, so the inherited Number is stored at level 1, as
    /// 2C 85.
    /// </summary>
    private sealed class Plain : PlainBase;
}
