/*
 * Checks the tables that keep records by id, namely lookup, replacement, id range and random draw,
 * and also the matching of tags and the parsing of hero names. Shelf is a minimal table whose
 * offset comes from its constructor.
 */
namespace Tests;

public sealed class StorageTests : EngineTest
{
    [Test]
    public void TheFirstRecordOfAnIdIsFoundAndCanBeReplaced()
    {
        var table = new Shelf();
        table.Install(new Thing(1500, "first"), null!, new Thing(1500, "second"));
        Assert.That((table.Get(1500)?.Name, table.Count, table.Contains(-1)), Is.EqualTo(("first", 3, false)));

        // No record has this id, so the call changes nothing and appends nothing. The next one
        // replaces only the first of the two records with id 1500.
        table.Replace(new Thing(1501, "stranger"));
        table.Replace(new Thing(1500, "third"));
        Assert.That(table.Items.Select(thing => thing?.Name), Is.EqualTo(new[] { "third", null, "second" }));
        Assert.That(table.Get(1500)?.Name, Is.EqualTo("third"));
        Assert.That(Shelf.GetInstance<Shelf>(), Is.SameAs(table));
    }

    /// <summary>
    /// The range runs from offset + 1000 to offset + 9999. An offset is either 0 or greater than
    /// 9999, which keeps such a range clear of the one without offset.
    /// </summary>
    [TestCase(0, ExpectedResult = "1000-9999")]
    [TestCase(10000, ExpectedResult = "11000-19999")]
    [TestCase(9999, ExpectedResult = "Id offset should be greater than 9999")]
    public string IdRange(int offset)
    {
        try
        {
            return $"{new Shelf(offset).MinId}-{new Shelf(offset).MaxId}";
        }
        catch (ArgumentException error)
        {
            return error.Message;
        }
    }

    [Test]
    public void AnEmptyTableDrawsNothing() =>
        Assert.That((new Shelf().GetRandomId(), new Shelf().GetRandomItem()), Is.EqualTo((-1, (Thing?)null)));

    /// <summary>
    /// No values match every tag; otherwise the tag must be the only value, so Monday and Friday
    /// together are not Monday.
    /// </summary>
    [TestCase(new DayOfWeek[0], DayOfWeek.Sunday, ExpectedResult = true)]
    [TestCase(new[] { DayOfWeek.Monday }, DayOfWeek.Sunday, ExpectedResult = false)]
    [TestCase(new[] { DayOfWeek.Monday }, DayOfWeek.Monday, ExpectedResult = true)]
    [TestCase(new[] { DayOfWeek.Monday, DayOfWeek.Friday }, DayOfWeek.Monday, ExpectedResult = false)]
    public bool TagsAreExactly(DayOfWeek[] values, DayOfWeek tag) => Records.Make<Tags<DayOfWeek>>(new { m_values = values }).Is(tag);

    /// <summary>
    /// The number may have spaces and a sign, while the name keeps its spaces and may be empty.
    /// Lines with one or three parts or without a number are dropped, and of two lines for 1 the
    /// first wins.
    /// </summary>
    [Test]
    public void HeroNamesSkipWhatIsNoPair() => Assert.That(
        OriginalHeroNames.Parse("1;a\r\n +2 ; b \n3\n4;x;y\nfive;e\n6;\n1;again"),
        Is.EquivalentTo(new Dictionary<int, string> { [1] = "a", [2] = " b ", [6] = "" }));

    private sealed record Thing(int Id, string Name) : IStorageData;

    private sealed class Shelf(int offset = 0) : StorageBase<Thing>
    {
        public override StorageType StorageType => StorageType.Loot;
        public override int IdOffset => offset;
    }
}
