/*
 * Runs the serializer's command-line verbs (check, dump and damage) and compares their exit codes
 * and console text with exact expectations. Run calls a verb inside Capture, which returns its
 * result together with what it printed; dump and damage read the temporary file that CreateFile
 * makes before a test. Some tests replace the static LZ4 hooks of Rududa to make the envelope
 * visible or to spoil data, and Restore has to put them back, or later tests would read and write
 * through them.
 */
using Builder;
using static Tests.SerializerFixture;

namespace Tests;

/// <summary>These tests install the hooks and redirect the console of the whole process.</summary>
[NonParallelizable]
public sealed class SerializerVerbTests
{
    private static readonly string s_harbour = typeof(Harbour).AssemblyQualifiedName!;

    private string m_file = "";

    [SetUp]
    public void CreateFile() => m_file = Path.GetTempFileName();

    [TearDown]
    public void Restore()
    {
        Rududa.LZ4EncodeFunc = null;
        Rududa.LZ4DecodeFunc = null;
        Rududa.LZ4Compression = true;
        File.Delete(m_file);
    }

    [Test]
    public void TheEnvelopeWrapsThePayloadOnlyUnderTheFlag()
    {
        // The payload of "A" is 01 05 41 00 00. The encoder stores it reversed and adds EE, behind
        // a header of 01, the flag 01 and the raw length 5 in four bytes. The decoder takes just
        // rawLength bytes, so the EE drops out before it reverses them again.
        Rududa.LZ4EncodeFunc = (data, offset, count) => [.. data.Skip(offset).Take(count).Reverse(), 0xEE];
        Rududa.LZ4DecodeFunc = (data, offset, _, rawLength) => [.. data.Skip(offset).Take(rawLength).Reverse()];
        Assert.That(Rududa.Serialize("A"), Is.EqualTo(Bytes("01 01 05 00 00 00 00 00 41 05 01 EE")));
        Assert.That(Copy("A"), Is.EqualTo("A"));

        Rududa.LZ4Compression = false;
        Assert.That(Rududa.Serialize("A"), Is.EqualTo(Bytes("01 00 01 05 41 00 00")));
        Assert.That(Copy("A"), Is.EqualTo("A"));
    }

    [Test]
    public void TheSelfCheckPasses()
    {
        (int code, string text) = Run(new SerializerCheckVerb());

        Assert.That(code, Is.Zero, text);
        Assert.That(text.Split('\n').Count(line => line.StartsWith("65535 / 65535 / ")), Is.EqualTo(2 * 16));
        Assert.That(text, Does.EndWith("\n10\nAll steps passed.\n"));
    }

    [Test]
    public void TheSelfCheckStopsAtAFlippedBit()
    {
        Rududa.LZ4EncodeFunc = (data, offset, _) => data[offset..];
        Rududa.LZ4DecodeFunc = (data, offset, count, _) => count == 3 ? [.. data[offset..^1], (byte)(data[^1] ^ 1)] : data[offset..];

        Assert.That(Run(new SerializerCheckVerb()), Is.EqualTo((1, "error: Test System.Char fail: \uFE80 / \uFF80 expected\n")));
    }

    [Test]
    public void TheSelfCheckNoticesAReadThatChangesItsInput()
    {
        Rududa.LZ4EncodeFunc = (data, offset, _) => data[offset..];
        Rududa.LZ4DecodeFunc = (data, offset, _, _) =>
        {
            // Index 2 is the first byte of the raw length in the header, not part of the payload.
            // The values therefore still read correctly, and only a comparison of the input before
            // and after can notice the change.
            data[2]++;
            return data[offset..];
        };
        // The counter runs on for the whole process, so only the difference counts.
        int before = Rududa.TestLowLevel.ChangedBytes;

        (int changed, string text) = Capture(() =>
        {
            Rududa.TestLowLevel.TestDictionary();
            return Rududa.TestLowLevel.ChangedBytes - before;
        });

        Assert.That(changed, Is.EqualTo(3), "one byte for each dictionary, and the step goes on");
        Assert.That(text, Does.StartWith($"Test {typeof(Dictionary<bool, int>).FullName} fail: data changed on deserialization\n"));
    }

    [Test]
    public void ADumpShowsNumbersKeysNamesAndValues()
    {
        var harbour = new Harbour { Name = "Wick\n", Toll = 1.5m, Mood = Mood.Wary, Fittings = [new Lamp { Watts = 40 }, null] };
        harbour.Sister = harbour;
        harbour.Tides["neap"] = [7];
        harbour.Depths = new float[0, 2];
        // A record has no end mark and runs to the end of its data, so a member can simply be
        // appended. 63 80 is number 99 with the top bit set, which the dump shows as
        // count-prefixed; Harbour doesn't know it, hence the question mark.
        File.WriteAllBytes(m_file, [.. Rududa.Serialize(harbour), .. Bytes("63 80 01 01")]);

        Assert.That(Run(new SerializerDumpVerb(), m_file, s_harbour), Is.EqualTo((0, """
            Harbour (type id 0, 89 bytes)
              6 Tides = Dictionary<String, Int64[]> (1)
                ["neap"] = Int64[] (1)
                  [0] = 7
              7 Depths = Single[,] (0 x 2)
              8 Sister = (its owner)
              1 "name" Name = "Wick\u000A"
              2 Founded = 0001-01-01T00:00:00.0000000Z
              3 Toll = 1.5
              4 Mood = Wary
              5 Fittings = List<IFitting> (2)
                [0] = Lamp (type id 10, 5 bytes)
                  1 "w" Watts = 40
                [1] = null
              99 ? (count-prefixed, 2 bytes)

            """)));
    }

    [Test]
    public void ADumpWithoutATypeShowsTheFramingUpToABreak()
    {
        // The top bit of a member number tells the framing: 01 80 is member 1, count-prefixed, and
        // 02 00 is member 2, size-prefixed. Member 3 claims more than the last bytes hold, so the
        // dump prints the first two and then fails.
        File.WriteAllBytes(m_file, Stored("0A 01 80 01 05 02 00 81 05 00 41 00 03 00 01 09"));

        Assert.That(Run(new SerializerDumpVerb(), m_file), Is.EqualTo((1, """
            ? (type id 10, 16 bytes)
              1 ? (count-prefixed, 2 bytes)
              2 ? (size-prefixed, 5 bytes)
            error: Object, byte 18: A stored value does not fit into the data that holds it

            """)));
    }

    [Test]
    public void DamageTakesItsCountAndRefusesWhatItDoesNotKnow()
    {
        File.WriteAllBytes(m_file, Rududa.Serialize(Harbour.Create(20)));
        var verb = new SerializerDamageVerb();

        (int code, string text) = Run(verb, m_file, s_harbour, "--times", "50");

        Assert.That(code, Is.Zero, text);
        // The numbers in the first line are counts of outcomes, and together they must account for
        // all 50 damaged copies.
        Assert.That(text.Split('\n')[0].Split(' ').Sum(word => int.TryParse(word, out int count) ? count : 0), Is.EqualTo(50));
        Assert.That(Run(verb, m_file, s_harbour, "--times").Code, Is.EqualTo(2));
        Assert.That(Run(verb, m_file, "Nonesuch"), Is.EqualTo((1, "error: The game has no type \"Nonesuch\".\n")));
    }

    private static (int Code, string Text) Run(IVerb verb, params string[] arguments) => Capture(() => verb.Run(arguments));
}
