/*
 * Checks what a record keeps and loses on its way through Rududa.Serialize and Deserialize when
 * the reading class differs from the written one, references repeat, or getters and callbacks
 * interfere. A test builds one of the small records declared at the end of the class, or passes
 * hand-written bytes to Stored, and compares what comes back. Old and new forms of a class are
 * matched by the numbers in Member and As, so changing a number changes what a test proves. The
 * last two tests watch the allocations of a warm call and the agreement of eight threads.
 */
using System.Collections.Concurrent;
using System.Text.Json;
using static Tests.SerializerFixture;

namespace Tests;

public sealed class SerializerRecordTests
{
    [Test]
    public void AnOlderBuildSkipsNewMembersAndSubclasses()
    {
        // OldLog lacks members 1, 3, 5, 7 and 10: a number, a long text, a record, a reference to
        // the owner and a null. Whatever is stored for them must be skipped by its right length,
        // or the members after it are misread.
        var newer = new NewLog { Fittings = [new Bell { Note = "c" }, new Lamp { Watts = 40 }, null] };
        newer.Itself = newer;

        OldLog older = Rududa.Deserialize<OldLog>(Rududa.Serialize(newer))!;

        // Lost keeps its initial 99 because NewLog has no member 20.
        Assert.That((older.A, older.B, older.C, older.D, older.Lost), Is.EqualTo((1, "two", 3, 4, 99)));
        // IOldFitting lists only id 10, so the Bell is read as null, like the stored null, and the
        // list keeps its length and order.
        Assert.That(older.Fittings!.Select(fitting => (fitting as OldLamp)?.Watts), Is.EqualTo(new int?[] { null, 40, null }));
    }

    [Test]
    public void CallbacksSeeFullIdsAndUnknownMembers()
    {
        // After type id 7 come three members, each with a two-byte number (low byte first, top bit
        // set), a count and that many value bytes. 01 80 01 05 is member 1 with value 5, 09 80 00
        // is member 9 with nothing in it, and 01 84 yields 0x0401, or 1025: member 1 of the base
        // class.
        byte[] data = Stored("07 01 80 01 05 09 80 00 01 84 01 06");
        // The calls note High, while the 6 of member 1025 goes to Low, so the last "set" still
        // shows 5.
        string[] members = ["1 True: 0", "set: 5", "9 False: 5", "set: 5", "1025 True: 5", "set: 5", "done"];

        Assert.That(Rududa.Deserialize<Watcher>(data)!.Calls, Is.EqualTo(members.Prepend("begin")));
        Assert.That(Rududa.Deserialize<WatcherBase>(data)!.Calls, Is.EqualTo(members.Prepend("begin").Prepend("begin")));
    }

    [Test]
    public void AnExistingInstanceIsFilledInPlace()
    {
        var original = new OldLog { B = "kept" };
        OldLog target = original;

        Rududa.Deserialize(Stored("00 02 80 01 07"), ref target);
        Assert.That(target, Is.SameAs(original));
        Assert.That((target.A, target.B), Is.EqualTo((7, "kept")));

        // Once member 2 has its 8, the single byte 04 is left, too short for a two-byte member
        // number. A is assigned by then, and reading on runs past the end.
        Assert.Throws<IndexOutOfRangeException>(() => Rududa.Deserialize(Stored("00 02 80 01 08 04"), ref target));
        Assert.That(target.A, Is.EqualTo(8), "what was read before the failure stays");
    }

    [Test]
    public void AnInstanceOfTheWrongClassIsNotWrittenTo()
    {
        IFitting target = new Bell { Note = "c" };
        Assert.Throws<InvalidCastException>(() => Rududa.Deserialize(Rududa.Serialize(new Lamp { Watts = 3 }), ref target));
    }

    [Test]
    public void OnlyTheOwnerKeepsItsIdentity()
    {
        var shared = new Node();
        var node = new Node { Children = [shared, shared] };
        node.Next = node;

        Node read = Copy(node);

        // Only the reference back to the object that holds it is restored as the same instance;
        // the child listed twice becomes two copies.
        Assert.That(read.Next, Is.SameAs(read));
        Assert.That(read.Children![0], Is.Not.SameAs(read.Children[1]));
    }

    [Test]
    public void UnlistedClassesAreStoredAsTheDeclaredType()
    {
        Assert.That(Copy(new Box<WatcherBase> { Value = new UnlistedWatcher { Low = 4 } }).Value,
            Is.TypeOf<WatcherBase>().And.Property("Low").EqualTo(4));
        Assert.That(Copy(new Box<object> { Value = new Lamp() }).Value, Is.TypeOf<object>());
        // The fallback to the declared type must create an instance of it, which an interface
        // doesn't allow, so this case throws where the two above succeed.
        Assert.That(() => Copy(new Box<IFitting> { Value = new UnlistedFitting() }),
            Throws.ArgumentException.With.Message.EqualTo($"Required default constructor for type '{typeof(IFitting).FullName}'"));
    }

    [Test]
    public void ASubclassOfAListKeepsItsMembersButNoElements()
    {
        var list = new NamedList("cargo") { 1, 2 };
        NamedList read = Copy(list);
        Assert.That((read.Name, read.Count), Is.EqualTo(("cargo", 0)));
    }

    [Test]
    public void AGetterRunsOnceAndMaySerializeItsOwnType()
    {
        // Depth 2 makes the getter of Inner serialize a Nosy of depth 1, whose getter serializes
        // one of depth 0, and that ends the chain. These calls run while the outer record is being
        // stored, so Before and Depth show that its own state survives them.
        var record = new Nosy { Depth = 2 };

        Nosy read = Copy(record);

        Assert.That(record.GetterCalls, Is.EqualTo(1));
        Assert.That((read.Before, read.Depth), Is.EqualTo(("before", 2)));
        Assert.That(Rududa.Deserialize<Nosy>(read.Received!)!.Depth, Is.EqualTo(1));
    }

    [TestCase(0, 500)]
    [TestCase(500, 0)]
    public void AValueThatChangesBetweenThePassesIsRefused(int measured, int written)
    {
        // Field is measured with its first value, then the getter of Meddler overwrites it with
        // Later before the bytes are written. 0 and 500 take different numbers of bytes, so the
        // second pass disagrees with the first, once by being longer and once by being shorter.
        Assert.Throws<IndexOutOfRangeException>(() => Rududa.Serialize(new Fickle { Field = measured, Later = written }));
        Assert.That(Copy(Harbour.Create(9)).Toll, Is.EqualTo(1.125m), "the next call starts clean");
    }

    [Test]
    public void AWarmCallAllocatesOnlyItsResult()
    {
        var harbour = Harbour.Create(1234);
        byte[] data = Rududa.Serialize(harbour);
        byte[] lamps = Rududa.Serialize(new List<Lamp> { new() { Watts = 1 }, new() });

        Assert.That(Allocated(() => Rududa.Serialize(harbour)), Is.EqualTo(Allocated(() => new byte[data.Length])));
        // The capacity of 2 matters: the list compared with must own a backing array as large as
        // the one the reader creates.
        Assert.That(Allocated(() => Rududa.Deserialize<List<Lamp>>(lamps)),
            Is.EqualTo(Allocated(() => new List<Lamp>(2) { new(), new() })));

        static long Allocated(Func<object?> make)
        {
            // The first run pays for whatever is set up once, such as registration and compiling;
            // only the second is measured.
            make();
            long before = GC.GetAllocatedBytesForCurrentThread();
            GC.KeepAlive(make());
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    /// <summary>The types are new to the process, so the threads also race for their registration.</summary>
    [TestCase(300)]
    [TestCase(100_000, Explicit = true, Reason = "takes some seconds")]
    public void EightThreadsAgreeOnBytesAndObjects(int rounds)
    {
        const int THREADS = 8;
        Race[] races = [.. Enumerable.Range(0, 16)
            .Select(i => new Race { Rival = new() { Value = new() { Harbour = Harbour.Create(i * 131) } } })];
        var written = new ConcurrentDictionary<int, byte[]>();
        var start = new Barrier(THREADS);

        // LongRunning asks for a thread per task, since workers waiting at the barrier would block
        // pool threads until the eighth arrives. WaitAll passes on what a worker threw, wrapped in
        // an AggregateException.
        Task.WaitAll(Enumerable.Range(0, THREADS)
            .Select(thread => Task.Factory.StartNew(() => Work(thread), TaskCreationOptions.LongRunning)));

        void Work(int thread)
        {
            start.SignalAndWait();
            for (int round = 0; round < rounds; round++)
            {
                // Within one round the threads take different records, and 16 rounds bring a
                // thread to each record once: thread 3 in round 14 takes (3 + 14) % 16 = 1.
                int index = (thread + round) % races.Length;
                byte[] data = Rududa.Serialize(races[index]);
                Race read = Rududa.Deserialize<Race>(data)!;
                // The first thread to store a record sets the bytes that the others must match.
                if (!data.SequenceEqual(written.GetOrAdd(index, data)) || !data.SequenceEqual(Rududa.Serialize(read)))
                    throw new InvalidOperationException($"Thread {thread} saw other bytes in round {round}.");
                if (round < races.Length && Describe(read) != Describe(races[index]))
                    throw new InvalidOperationException($"Thread {thread} read another object in round {round}.");
            }
        }

        static string Describe(Race race) => JsonSerializer.Serialize(race.Rival!.Value!.Harbour);
    }

    /// <summary>
    /// Id 10 is the one that Lamp has under IFitting; the names of the classes play no part in the
    /// match.
    /// </summary>
    [As(10, typeof(OldLamp))]
    private interface IOldFitting;

    private sealed class OldLamp : IOldFitting
    {
        [Member(1)] public int Watts;
    }

    private sealed class OldLog
    {
        [Member(2)] public int A;
        [Member(4)] public string? B;
        [Member(6)] public int C;
        [Member(8)] public int D;
        [Member(9)] public List<IOldFitting?>? Fittings;
        [Member(20)] public int Lost = 99;
    }

    private sealed class NewLog
    {
        [Member(1)] public long Number = -5;
        [Member(2)] public int A = 1;
        [Member(3)] public string Text = new('x', 200);
        [Member(4)] public string B = "two";
        [Member(5)] public Harbour Object = Harbour.Create(50);
        [Member(6)] public int C = 3;
        [Member(7)] public NewLog? Itself;
        [Member(10)] public string? Nothing;
        [Member(8)] public int D = 4;
        [Member(9)] public List<IFitting?>? Fittings;
    }

    [As(7, typeof(Watcher))]
    private class WatcherBase
    {
        public List<string> Calls { get; } = [];
        [Member(1)] public int Low { get; set; }
    }

    private sealed class Watcher : WatcherBase, ICallbacks
    {
        [Member(1)] public int High;

        public void BeforeDeserialize() => Calls.Add("begin");

        public void BeforeSetValue(ushort memberId, bool validMemberId) => Calls.Add($"{memberId} {validMemberId}: {High}");

        public void AfterSetValue(ushort memberId, bool validMemberId) => Calls.Add($"set: {High}");

        public void AfterDeserialize() => Calls.Add("done");
    }

    private sealed class UnlistedWatcher : WatcherBase;

    private sealed class UnlistedFitting : IFitting;

    private sealed class NamedList(string name) : List<int>
    {
        [Member(1)] public readonly string Name = name;

        /// <summary>
        /// The reader creates the object without arguments, and the primary constructor leaves no
        /// implicit constructor for that.
        /// </summary>
        private NamedList() : this("")
        {
        }
    }

    private sealed class Nosy
    {
        public int GetterCalls;
        public byte[]? Received;

        [Member(1)] public string Before { get; set; } = "before";

        [Member(2)]
        public byte[] Inner
        {
            get
            {
                GetterCalls++;
                return Depth > 0 ? Rududa.Serialize(new Nosy { Depth = Depth - 1 }) : [];
            }
            set => Received = value;
        }

        [Member(3)] public int Depth { get; set; }
    }

    private sealed class Fickle
    {
        [Member(1)] public int Field;
        public int Later;

        [Member(2)]
        public int Meddler
        {
            get => Field = Later;
            set => Later = value;
        }
    }

    private sealed class Race
    {
        [Member(1)] public Box<Race>? Rival;
        [Member(2)] public Harbour? Harbour;
    }
}
