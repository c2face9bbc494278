/*
 * Checks which type declarations Rududa refuses, either on first use through Serialize and
 * Deserialize or together through ValidateTypes. The nested classes at the end are the faulty and
 * correct samples, and the messages name them, so renaming one changes the expected text.
 * Registration of a type outlasts a call, which is why several tests try again after a failure.
 */
using System.Reflection;
using System.Reflection.Emit;
using static Tests.SerializerFixture;

namespace Tests;

public sealed class SerializerDeclarationTests
{
    [TestCase(typeof(Twice), "Member of 'Tests.SerializerDeclarationTests+Twice' with identifier 1 is already declared")]
    [TestCase(typeof(TooHigh), "Member identifier must be less than 1024")]
    [TestCase(typeof(NoConstructor), "Required default constructor for type 'Tests.SerializerDeclarationTests+NoConstructor'")]
    [TestCase(typeof(NoSetter), "Property 'NoSetter.Value' needs a getter and a setter")]
    [TestCase(typeof(ZeroId), "Type identifier must be greater than 0")]
    [TestCase(typeof(SharedId), "Type identifier '3' declared more than once for type SharedId")]
    [TestCase(typeof(TwoIds), "Type identifier 'TwoIds' declared more than once for type TwoIds")]
    [TestCase(typeof(TimeSpan), "Type 'System.TimeSpan' is not suppoerted")]
    [TestCase(typeof(Box<TimeSpan[]>), "Type 'System.TimeSpan' is not suppoerted")]
    [TestCase(typeof(List<Guid>), "Type 'System.Guid' is not suppoerted")]
    [TestCase(typeof(Dictionary<int, Guid>), "Type 'System.Guid' is not suppoerted")]
    public void AFaultyTypeIsRefusedEveryTime(Type type, string message)
    {
        // The second attempt shows that a refused type was not left behind half registered, where
        // it could be taken for a known one.
        for (int attempt = 0; attempt < 2; attempt++)
            Assert.That(() => Rududa.Deserialize(Stored("00"), type), Throws.ArgumentException.With.Message.EqualTo(message));
    }

    [Test]
    public void AFailedRegistrationTakesTheTypesThatLeadToItAlong()
    {
        // The order matters: Broken comes first, so its member Others has already led to the list
        // and the box when the Guid fails. The next two values hold no Broken at all, so only the
        // check of their types can throw.
        Assert.Throws<ArgumentException>(() => Rududa.Serialize(new Broken()));
        Assert.Throws<ArgumentException>(() => Rududa.Serialize(new Box<Broken>()));
        Assert.Throws<ArgumentException>(() => Rududa.Serialize(new List<Box<Broken>>()));
    }

    [Test]
    public void AClassHasAtMost32Levels()
    {
        ModuleBuilder module = AssemblyBuilder.DefineDynamicAssembly(new AssemblyName("Levels"), AssemblyBuilderAccess.Run)
            .DefineDynamicModule("Levels");
        List<Type> levels = [typeof(object)];
        // Index 0 is object, so the index equals the number of levels below it. The loop ends with
        // 34 entries, which makes levels[32] the deepest type allowed and levels[33] the first one
        // refused.
        while (levels.Count <= 33)
            levels.Add(module.DefineType($"Level{levels.Count}", TypeAttributes.Public, levels[^1]).CreateType());

        Assert.That(Rududa.Deserialize(Stored("00"), levels[32]), Is.TypeOf(levels[32]));
        Assert.That(() => Rududa.Deserialize(Stored("00"), levels[33]),
            Throws.ArgumentException.With.Message.EqualTo("Max inheritance depth = 32"));
    }

    [Test]
    public void ValidationReportsAllFaultsAtOnceAndEachOnce()
    {
        IReadOnlyList<string> faults = Rududa.ValidateTypes(
        [
            typeof(Twice), typeof(NoConstructor), typeof(Careless), typeof(Crate), typeof(ListedCrate), typeof(PlainCrate),
            typeof(ColdCrate),
            typeof(Horn), typeof(Lamp), typeof(Harbour), typeof(Box<>), typeof(Box<Twice>),
        ]);

        // Only the name before the colon is compared. EquivalentTo ignores order but counts
        // repeats, so Twice must be reported once although Box<Twice> leads to it again.
        Assert.That(faults.Select(fault => fault.Split(':')[0]), Is.EquivalentTo(new[]
        {
            "Twice.Second", "NoConstructor", "Careless.Maybe", "Careless.Span", "Careless.Tiny", "ColdCrate", "Horn",
        }), string.Join('\n', faults));
    }

    private sealed class Twice
    {
        [Member(1)] public int First;
        [Member(1)] public int Second { get; set; }
    }

    private sealed class TooHigh
    {
        /// <summary>
        /// Identifiers have ten bits in the stored member tag, so 1023 is the highest that fits.
        /// </summary>
        [Member(1024)] public int Value;
    }

    private sealed class NoConstructor(int value)
    {
        [Member(1)] public int Value = value;
    }

    private sealed class NoSetter
    {
        [Member(1)] public int Value { get; }
    }

    /// <summary>
    /// Zero is what the stored data holds for a class without an identifier, so it cannot be
    /// declared as one.
    /// </summary>
    [As(0, typeof(ZeroId))]
    private sealed class ZeroId;

    [As(3, typeof(Lamp)), As(3, typeof(Bell))]
    private sealed class SharedId;

    [As(3, typeof(TwoIds)), As(4, typeof(TwoIds))]
    private sealed class TwoIds;

    private sealed class Broken
    {
        /// <summary>
        /// Must stay ahead of the unsupported member, so that other types are already being
        /// registered when the failure comes.
        /// </summary>
        [Member(1)] public List<Box<Broken>>? Others;
        [Member(2)] public Guid Unsupported;
    }

    /// <summary>
    /// The first three members are reported; the list of sbyte and the dictionary of arrays are
    /// accepted.
    /// </summary>
    private sealed class Careless
    {
        [Member(1)] public int? Maybe;
        [Member(2)] public TimeSpan Span;
        [Member(3)] public sbyte Tiny;
        [Member(4)] public List<sbyte>? Fine;
        [Member(5)] public Dictionary<int, Crate[]>? Crates;
    }

    /// <summary>
    /// ListedCrate may use member identifier 1 again because identifiers are counted per class
    /// level. PlainCrate is unlisted but adds no members and passes, while ColdCrate is unlisted
    /// and has one of its own, so it is reported.
    /// </summary>
    [As(1, typeof(ListedCrate))]
    private class Crate
    {
        [Member(1)] public int Weight;
    }

    private sealed class ListedCrate : Crate
    {
        [Member(1)] public int Locks;
    }

    private sealed class PlainCrate : Crate;

    private sealed class ColdCrate : Crate
    {
        [Member(1)] public int Degrees;
    }

    /// <summary>
    /// Implements IFitting without being listed there, which is reported.
    /// </summary>
    private sealed class Horn : IFitting
    {
        [Member(1)] public int Pitch;
    }
}
