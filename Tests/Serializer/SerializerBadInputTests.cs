/*
 * Checks how Rududa fails on damaged bytes and on object graphs that nest too deeply. Hex strings
 * go through Bytes, which expects the two header bytes in the text, or through Stored, which puts
 * 01 01 in front, and then to Deserialize with a target type. The table-driven tests sort failures
 * by exact message, by index out of range and by other exception types. Nest builds inputs too
 * deep or too large to write by hand, and the remaining tests bound what bad input may cost in
 * nesting, stack and memory.
 */
using Builder;
using static Tests.SerializerFixture;

namespace Tests;

public sealed class SerializerBadInputTests
{
    private enum Nothing;

    /// <summary>
    /// A value starts with its size, which is refused when the type cannot hold it: 11 is 17 bytes,
    /// and a decimal has 16. The last two shapes contain a zero, so their element count is zero,
    /// yet they are refused; checking only the full product would let them pass.
    /// </summary>
    [TestCase("02 01 00", typeof(Empty), "Invalid version 2")]
    [TestCase("01 01 05 00 00 00 00 00", typeof(int), "Rududa.Read - Invalid data size = 5")]
    [TestCase("01 01 02 00 00", typeof(bool), "Rududa.Read - Invalid data size = 2")]
    [TestCase("01 01 00", typeof(sbyte), "Rududa.Read - Invalid data size = 0")]
    [TestCase("01 01 09", typeof(Mood), "Rududa.Read - Invalid data size = 9")]
    [TestCase("01 01 11", typeof(decimal), "Invalid data size")]
    [TestCase("01 01 01 03 00", typeof(int[]), "Invalid array rank: 0")]
    [TestCase("01 01 01 03 21", typeof(int[]), "Invalid array rank: 33")]
    [TestCase("01 01 01 08 01 04 00 00 00 80", typeof(int[]), "Invalid array length: 2147483648")]
    [TestCase("01 01 01 0F 03 01 00 04 FFFFFF7F 04 FFFFFF7F", typeof(int[,,]), "Invalid array shape: 0 x 2147483647 x 2147483647")]
    [TestCase("01 01 01 0F 03 03 000010 03 000010 01 00", typeof(int[,,]), "Invalid array shape: 1048576 x 1048576 x 0")]
    public void IsRefusedWith(string hex, Type type, string message) =>
        Assert.That(() => Rududa.Deserialize(Bytes(hex), type), Throws.ArgumentException.With.Message.EqualTo(message));

    /// <summary>
    /// A size counts its own prefix, so 01 01 claims one byte where the prefix already takes two.
    /// 65536 x 65536 is zero in 32 bits. In the row that reaches out of its owner, the outer object
    /// has 8 bytes and the inner one starts at the sixth, claiming 6 where 3 are left. The array
    /// does hold those bytes, so a check against the end of the data alone would miss it.
    /// </summary>
    [TestCase("02 05", typeof(int), TestName = "a number cut short")]
    [TestCase("", typeof(Empty), TestName = "a record without its type id")]
    [TestCase("01 09 41 00", typeof(string), TestName = "a text cut short")]
    [TestCase("01 01 00", typeof(string), TestName = "a text shorter than its prefix")]
    [TestCase("01 04 04 FF FF FF 7F", typeof(List<long>), TestName = "a list longer than the data")]
    [TestCase("01 07 01 02 00 00 00", typeof(Dictionary<int, int>), TestName = "a dictionary longer than the data")]
    [TestCase("01 09 02 03 000001 03 000001", typeof(int[,]), TestName = "dimensions whose product wraps to zero")]
    [TestCase("00 09 00 01 00", typeof(Empty), TestName = "an unknown member that jumps backwards")]
    [TestCase("00 09 00 04 FE FF FF FF", typeof(Empty), TestName = "an unknown member of negative size")]
    [TestCase("00 09 00 05 06 00 00 00 00", typeof(Empty), TestName = "a size field of five bytes")]
    [TestCase("00 01 00 01 01 00", typeof(Node), TestName = "an object that ends inside its prefix")]
    [TestCase("00 01 00 01 08 00 01 00 01 06 00 02 00 00", typeof(Node), TestName = "an object that reaches out of its owner")]
    [TestCase("00 01 00 01 06 00 01 80 01 01 00 00", typeof(Box<Box<int>>), TestName = "a member that reaches out of its object")]
    [TestCase("00", typeof(Nothing), TestName = "an enum without members")]
    public void IsOutOfRange(string hex, Type type) => Assert.Throws<IndexOutOfRangeException>(() => Rududa.Deserialize(Stored(hex), type));

    /// <summary>
    /// Assert.Throws wants the exact type, so an ArgumentNullException would not pass for an
    /// ArgumentException. FF in place of a member means the object that owns it, here a Box where a
    /// string is wanted.
    /// </summary>
    [TestCase("01 08 01 02 00 00 00 00", typeof(Dictionary<int, int>), typeof(ArgumentException), TestName = "a repeated key")]
    [TestCase("01 06 01 01 00 00", typeof(Dictionary<string, int>), typeof(ArgumentNullException), TestName = "a null key")]
    [TestCase("01 07 02 01 00 01 03", typeof(int[]), typeof(InvalidCastException), TestName = "another rank")]
    [TestCase("00 01 00 FF", typeof(Box<string>), typeof(InvalidCastException), TestName = "an owner of the wrong type")]
    [TestCase("08 FF FF FF FF FF FF FF FF", typeof(DateTime), typeof(ArgumentOutOfRangeException), TestName = "ticks of no date")]
    public void FailsAs(string hex, Type type, Type error) => Assert.Throws(error, () => Rududa.Deserialize(Stored(hex), type));

    [Test]
    public void AFailureNamesMemberAndPosition()
    {
        // IndexOf returns the first match, so the value must give a byte pattern that occurs
        // nowhere earlier in the record.
        byte[] data = Rududa.Serialize(new Harbour { Sister = new() { Fittings = [null, new Lamp { Watts = 0x7777 }] } });
        int countAt = data.AsSpan().IndexOf(Bytes("02 77 77"));
        // An int has at most four bytes, so the size 9 is refused once it is read; the reported
        // position is therefore one past it.
        data[countAt] = 9;

        ArgumentException error = Assert.Throws<ArgumentException>(() => Rududa.Deserialize<Harbour>(data))!;

        Assert.That(error.Data[Rududa.MEMBER_PATH], Is.EqualTo("Harbour.Sister.Fittings[1].Watts"));
        Assert.That(error.Data[Rududa.BYTE_POSITION], Is.EqualTo(countAt + 1));
    }

    [Test]
    public void NestingEndsAtTheLimit()
    {
        // A node that points to itself is stored as a reference to its owner, but a ring of two is
        // not, so only the nesting limit ends the writing.
        var ring = new Node { Next = new Node() };
        ring.Next.Next = ring;

        Assert.That(Copy(Node.Chain(Rududa.MAX_NESTING)).Next, Is.Not.Null);
        Assert.Throws<ArgumentException>(() => Rududa.Serialize(Node.Chain(Rududa.MAX_NESTING + 1)));
        Assert.Throws<ArgumentException>(() => Rududa.Serialize(ring));
        // The writer refuses to produce such data, so it is built by hand to reach the reader's
        // own limit.
        Assert.Throws<ArgumentException>(() => Rududa.Deserialize<Node>(Nest(Rududa.MAX_NESTING + 1, [0], _ => Bytes("00 01 00"))));
    }

    [Test]
    public void ASmallStackGivesAnErrorInsteadOfEndingTheProcess()
    {
        // Chain and data are made on the calling thread; only the two calls under test run on the
        // small stack.
        var chain = Node.Chain(Rududa.MAX_NESTING);
        byte[] data = Rududa.Serialize(chain);
        var errors = new List<Exception>();
        var thread = new Thread(() => Array.ForEach([() => Rududa.Serialize(chain), () => Rududa.Deserialize<Node>(data)], (Action call) =>
        {
            try
            {
                call();
            }
            catch (InsufficientExecutionStackException error)
            {
                // Only this exception is caught, since any other would go unhandled on the thread
                // and end the process. The list needs no lock because it is read after Join.
                errors.Add(error);
            }
        }), maxStackSize: 160 * 1024);

        thread.Start();
        thread.Join();

        Assert.That(errors, Has.Count.EqualTo(2));
    }

    [Test]
    public void NestedListsCannotAllClaimTheSameBytes()
    {
        // Every list claims as many elements as its inner value has bytes, a count that fits the
        // bytes behind it. Reserving room for each claim would take 500 x 50,000 references, about
        // 200 MB in a 64-bit process, while the limit below is about 2.3 MB for 57,502 bytes of
        // data.
        byte[] data = Nest(500, new byte[50_000], inner => [.. Bytes("00 02 00 01 00 04"), .. BitConverter.GetBytes(inner)]);
        long before = GC.GetAllocatedBytesForCurrentThread();

        Assert.Throws<IndexOutOfRangeException>(() => Rududa.Deserialize<Node>(data));

        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.LessThan(40 * data.Length));
    }

    [Test]
    public void DamagedCopiesEndInAValueOrAPlainError()
    {
        byte[] data = Rududa.Serialize(Harbour.Create(1234));
        var run = new DamageRun(data, typeof(Harbour), seed: 5);

        run.Read(5000);

        // At least one damaged copy must still give a value and at least one must not, otherwise
        // the run would show only one side.
        Assert.That(run.Values, Is.InRange(1, 4999));
        Assert.That(run.Errors.Keys, Is.SubsetOf(new[]
        {
            typeof(IndexOutOfRangeException), typeof(ArgumentException), typeof(ArgumentNullException),
            typeof(ArgumentOutOfRangeException), typeof(InvalidCastException),
        }));
        Assert.That(run.LargestAllocation, Is.LessThan(1 << 20));
    }

    /// <summary>
    /// Wraps a class value in objects; <paramref name="lead"/> gives the bytes of each up to the next, from the inner size.
    /// </summary>
    private static byte[] Nest(int levels, byte[] value, Func<int, byte[]> lead)
    {
        // Wraps from the inside out, with a size field of four bytes whatever the size; the 5
        // added covers that field and its width byte. One level around [0] with the lead 00 01 00
        // gives 00 01 00 04 06 00 00 00 00, behind the header.
        for (int i = 0; i < levels; i++)
            value = [.. lead(value.Length), 4, .. BitConverter.GetBytes(value.Length + 5), .. value];
        return [1, 1, .. value];
    }
}
