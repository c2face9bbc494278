/*
 * Checks the random sources: the generator against a known value, seeded sequences for
 * repeatability, and ranges, shuffles, weights and chances by drawing often. SeedAll changes state
 * shared by the seeded generators, so Unseed clears it after each test.
 */
namespace Tests;

public sealed class RandomTests
{
    [TearDown]
    public void Unseed() => SeededRandom.SeedAll(null);

    [Test]
    public void TheTwisterGivesThePublishedTenThousandthValue()
    {
        var twister = new MersenneTwister(5489);
        // ToArray forces all 10000 calls; asking LINQ for the last element could run the selector
        // just once.
        Assert.That(Enumerable.Range(0, 10000).Select(_ => twister.Next()).ToArray()[^1], Is.EqualTo(4123659995));
    }

    [Test]
    public void ASeedRepeatsTheDrawsWhateverIsUsedFirst()
    {
        // Created before the seeding on purpose: the name and the common seed decide the draws,
        // not the order of creation or use. A later SeedAll restarts this generator too.
        var early = new SeededRandom("a");
        SeededRandom.SeedAll(7);
        int other = new SeededRandom("b").Next();
        int first = early.Next();
        Assert.That(new SeededRandom("a").Next(), Is.EqualTo(first).And.Not.EqualTo(other));
        SeededRandom.SeedAll(8);
        Assert.That(early.Next(), Is.Not.EqualTo(first));
    }

    /// <summary>
    /// The upper bound is excluded, and an empty or reversed range yields min.
    /// </summary>
    [TestCase(5, 5, new[] { 5 })]
    [TestCase(7, 3, new[] { 7 })]
    [TestCase(-1, 2, new[] { -1, 0, 1 })]
    public void DrawsCoverTheirRange(int min, int max, int[] expected) =>
        Assert.That(Enumerable.Range(0, 200).Select(_ => RandomStatic.Next(min, max)).Distinct(), Is.EquivalentTo(expected));

    [Test]
    public void ShufflesReachEveryOrder()
    {
        // Unlike Next, both bounds are included here.
        Assert.That(Enumerable.Range(0, 300).Select(_ => string.Concat(RandomStatic.GetRandomIndices(1, 3))).Distinct(),
            Is.EquivalentTo(new[] { "123", "132", "213", "231", "312", "321" }));
        Assert.That(RandomStatic.GetRandomIndices(3, 2), Is.Empty);
    }

    /// <summary>
    /// The weights 1 and 3 sum to 4, so "a" owns draws up to and including 1/4. A weight set to 0
    /// takes no share, and removing from a copy leaves the picker as it was.
    /// </summary>
    [TestCase(0, ExpectedResult = "a")]
    [TestCase(0.25, ExpectedResult = "a")]
    [TestCase(0.26, ExpectedResult = "b")]
    [TestCase(1, ExpectedResult = "b")]
    public string? WeightsDivideTheDraws(double draw)
    {
        var picker = new WeightedRandomizer<string>();
        picker.Set("a", 1);
        picker.Set("gone", 9);
        picker.Set("b", 3);
        picker.Set("gone", 0);
        picker.GetCopy().Remove("a");
        return picker.Pick(draw);
    }

    [TestCase(0, ExpectedResult = 0)]
    [TestCase(100, ExpectedResult = 1000)]
    public int ChancesAreCertainAtTheirEnds(int chance) => Enumerable.Range(0, 1000).Count(_ => MathMisc.CheckChance(chance));
}
