/*
 * Checks the small collections: an enum-keyed map, a list and a dictionary of limited size, and an
 * object pool, along with the enum helpers. RegisterKeys has to run before a map keyed by Side is
 * built, because the constructor refuses an enum that isn't registered. The limited collections
 * are tested by overfilling them and looking at what remains.
 */
namespace Tests;

public sealed class CollectionTests
{
    /// <summary>
    /// A negative value and gaps, so that a value can't serve directly as an array index.
    /// </summary>
    private enum Side { Back = -1, Left = 4, Front = 2 }

    private enum Unregistered { One }

    [OneTimeSetUp]
    public void RegisterKeys() => EnumExtensions.Register<Side>();

    [Test]
    public void AnEnumCollectionListsPresentKeysInOrderWithoutAllocating()
    {
        var map = new EnumCollection<Side, int> { [Side.Left] = 1, [Side.Front] = 2, [Side.Back] = 3 };
        map[Side.Left] += 10;
        map.Remove(Side.Front);
        // Left was inserted first but comes second, so the order is that of the enum and not of
        // insertion.
        Assert.That(map.Keys.Zip(map.Values), Is.EqualTo(new[] { (Side.Back, 3), (Side.Left, 11) }));

        long before = GC.GetAllocatedBytesForCurrentThread();
        int sum = 0;
        foreach (Side key in map.Keys)
            sum += map[key];
        // The allocation counter is read first in the tuple, before the assertion itself
        // allocates. The sum is 3 + 11 = 14.
        Assert.That((GC.GetAllocatedBytesForCurrentThread() - before, sum, map.Count), Is.EqualTo((0, 14, 2)));
    }

    [Test]
    public void MisuseIsNamed()
    {
        var map = new EnumCollection<Side, int> { [Side.Left] = 1 };
        Assert.That(() => map[Side.Back], Throws.Exception.Message.EqualTo("The given key is not exist"));
        Assert.That(() => map.Add(Side.Left, 2), Throws.Exception.Message.EqualTo("An element with the same key already exists"));
        // An undefined value throws here instead of giving false.
        Assert.That(() => map.ContainsKey((Side)9), Throws.Exception.Message.EqualTo("The key 9 is not defined in the Enum type 'Side'."));
        Assert.That(() => new EnumCollection<Unregistered, int>(),
            Throws.Exception.Message.EqualTo("Comparer for Enum of type 'Unregistered' not exist"));
        // The limit named is the last index that the capacity allows, 1 for a capacity of 2.
        Assert.That(() => new LimitedList<string>(2)[2], Throws.Exception.Message.EqualTo("Index 2 is out of range 1"));
    }

    [Test]
    public void EnumHelpersTakeNamesAndBitsOnly()
    {
        // Numbers and names in the wrong case are refused.
        Assert.That(new[] { "Left", "4", "left" }.Select(text => Side.Back.TryParse(text, out Side _)),
            Is.EqualTo(new[] { true, false, false }));
        // Left is 4: it contains itself and the empty set 0, but not bit 2; a string is no enum
        // value and gives false.
        Assert.That(new object[] { Side.Left, 0, Side.Front, "4" }.Select(value => Side.Left.Has(value)),
            Is.EqualTo(new[] { true, true, false, false }));
    }

    /// <summary>
    /// Unfilled slots are enumerated as null, shown here as a dash, though Count leaves them out.
    /// Adding past the capacity drops the oldest entry, whereas restoring too many keeps the first
    /// three.
    /// </summary>
    [TestCase("", "ab", ExpectedResult = "2: a b -")]
    [TestCase("", "abcd", ExpectedResult = "3: b c d")]
    [TestCase("ab", "c", ExpectedResult = "3: a b c", TestName = "a restored list adds behind what it holds")]
    [TestCase("abcde", "", ExpectedResult = "3: a b c")]
    public string ALimitedListDropsItsOldest(string restored, string added)
    {
        var list = new LimitedList<string>(3, restored.Select(letter => $"{letter}"));
        foreach (char letter in added)
            list.Add($"{letter}");
        return $"{list.Count}: {string.Join(' ', list.Select(slot => slot ?? "-"))}";
    }

    [Test]
    public void ALimitedDictionaryForgetsItsOldestKey()
    {
        var map = new LimitedSizeDictionary<int, int>(2) { { 1, 0 }, { 2, 0 }, { 3, 0 } };
        // Key 1 was pushed out by 3. Removing 3 must free its place, or adding 4 would push out 2
        // as well.
        map.Remove(3);
        map.Add(4, 0);
        Assert.That(map.Keys, Is.EquivalentTo(new[] { 2, 4 }));
    }

    [Test]
    public void APoolHandsBackItsOldestObjectCleared()
    {
        var pool = new ObjectPool<List<int>>(list => list.Clear());
        List<int> first = [1];
        pool.Return(first);
        // A null is accepted and doesn't disturb the order of the objects around it.
        pool.Return(null);
        pool.Return([2]);
        Assert.That(pool.Get(), Is.SameAs(first).And.Empty);
    }
}
