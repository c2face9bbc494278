/*
 * Checks the helpers that read values out of text: JSON lookup by dotted path, query strings,
 * digests, compression, vectors and colours. The JSON tests share DOCUMENT and hand in a
 * StringBuilder as a working buffer. Where a parser reports trouble through the log, the test also
 * counts what was logged.
 */
using System.Text;

namespace Tests;

public sealed class TextValueTests : EngineTest
{
    /// <summary>
    /// Holds trailing commas, brackets inside a string and an unquoted number placed before "late",
    /// so that lenient and failing reads can share one text.
    /// </summary>
    private const string DOCUMENT =
        """{ "a": {"b": "7"}, "pad": "  x ", "list": [ "1", "x", "3", ], "none": [ ], "deep": [{"c": "[]"}], "n": 5, "late": "1" }""";

    /// <summary>
    /// Leading blanks of a value are dropped and trailing ones kept. An object comes back as its
    /// raw text, and a single value as a list of one.
    /// </summary>
    [TestCase("a.b", ExpectedResult = "7")]
    [TestCase("a", ExpectedResult = """{"b": "7"}""")]
    [TestCase("pad", ExpectedResult = "x ")]
    [TestCase("list", ExpectedResult = "1|x|3")]
    [TestCase("none", ExpectedResult = "")]
    [TestCase("deep", ExpectedResult = """{"c": "[]"}""")]
    public string? JsonValuesAreFound(string path) =>
        JsonUs.TryGet(new StringBuilder(), DOCUMENT, path, out List<string>? values) ? string.Join('|', values) : null;

    [Test]
    public void JsonPathsFail([Values("", ".a", "a.", "a..b", "a.c", "a.b.c", "b", "n", "late", "deep.c")] string path) =>
        Assert.That(JsonUs.TryGet(new StringBuilder(), DOCUMENT, path, out string? _), Is.False);

    [Test]
    public void JsonNumbersAreReadFromStrings()
    {
        var buffer = new StringBuilder();
        // One bad element makes the call return false, yet the list is filled, with 0 in the place
        // of "x".
        Assert.That(JsonUs.TryGet(buffer, DOCUMENT, "list", out List<int>? numbers), Is.False);
        Assert.That(numbers, Is.EqualTo(new[] { 1, 0, 3 }));
        Assert.That(JsonUs.TryGet(buffer, """{"f":"1,000.5"}""", "f", out float number) ? number : 0, Is.EqualTo(1000.5f));
        Assert.That(JsonUs.TryGetEnum(buffer, """{"e":"Stopped"}""", "e", out TaskState state) ? state : 0, Is.EqualTo(TaskState.Stopped));
    }

    [Test]
    public void ACutDocumentIsNeverMisread()
    {
        // Cuts the document at each length. The value may appear once its closing bracket is
        // there; the brackets within the string must not be taken for it.
        IEnumerable<string?> results = Enumerable.Range(0, DOCUMENT.Length)
            .Select(length => JsonUs.TryGet(new StringBuilder(), DOCUMENT[..length], "deep", out string? value) ? value : null);
        Assert.That(results.Distinct(), Is.EqualTo(new[] { null, """[{"c": "[]"}]""" }));
    }

    /// <summary>
    /// Values are decoded twice, %2520 to %20 to a blank, while a plus stays. The first of two
    /// equal names wins, a name without a value is dropped, and a second question mark voids the
    /// query.
    /// </summary>
    [TestCase("page?x=1&y=a%2520b+&z&x=2", ExpectedResult = "[x, 1][y, a b+]")]
    [TestCase("page", ExpectedResult = "")]
    [TestCase("a?x=1?y=2", ExpectedResult = "")]
    public string Queries(string request) => string.Concat(GetRequestParser.GetParams(request));

    [Test]
    public void DigestsMatchThePublishedVectors()
    {
        var hash = new Hash { Key = "Jefe"u8.ToArray() };
        // The length of 28 leaves out the two trailing exclamation marks, so the result matches
        // the HMAC-MD5 of the text before them.
        Assert.That(Convert.ToHexString(hash.CalculateHash("what do ya want for nothing?!!"u8.ToArray(), 28)),
            Is.EqualTo("750C783E6AB0B503EAA86E310A5DB738"));
        Assert.That(Hash.CalculateHash("abc"), Is.EqualTo("kAFQmDzST7DWlj99KOF/cg=="));
        // Without a key being set, each instance has its own, so digests from two instances don't
        // match.
        Assert.That(new Hash().CalculateHash([1]), Is.Not.EqualTo(new Hash().CalculateHash([1])));
    }

    [Test]
    public void ZippedTextComesBack([Values("", "Привет, флот")] string text) =>
        Assert.That(Zipper.Unzip(Zipper.Zip(text)), Is.EqualTo(text));

    /// <summary>
    /// Brackets are optional and a fourth number is ignored. Too few numbers, or null, give the
    /// fallback and one logged error.
    /// </summary>
    [TestCase("(1, 2.5, -3)", 1, 2.5f, -3, 0)]
    [TestCase("1,2.5,-3,9", 1, 2.5f, -3, 0)]
    [TestCase("1,2", 1, 1, 1, 1)]
    [TestCase(null, 1, 1, 1, 1)]
    public void Vectors(string? text, float x, float y, float z, int errors) =>
        Assert.That((text.ParseStringToVector3(Vector3.one), TakeLogged(LogKind.Error).Count), Is.EqualTo((new Vector3(x, y, z), errors)));

    [Test]
    public void ColoursOfAList()
    {
        // Indexes count from 0. An unreadable entry gives the default colour, while an index past
        // the end gives the first entry, red, and neither is logged.
        Assert.That(new[] { 1, 2, 3, 9 }.Select(index => "#FF0000, #0F0, rubbish, blue".GetColorFromArrayAtIndex(index, Color.clear)),
            Is.EqualTo(new[] { Color.green, Color.clear, Color.blue, Color.red }));
        Assert.That(Logged, Is.Empty);
    }
}
