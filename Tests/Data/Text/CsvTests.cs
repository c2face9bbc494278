/*
 * Checks that CsvWriter and CsvReader agree on quotes, separators and line ends. One test sends
 * awkward values through a real file and back, and the others look at each side alone, on text in
 * memory.
 */
using System.Text;

namespace Tests;

public sealed class CsvTests
{
    [Test]
    public void AwkwardValuesReadBackEqualFromAFile()
    {
        string[] values = ["\"hi\" he said", "a\"\"b", "\"", "x;y", "two\n\nlines", "", "флот \"Б\""];
        string path = Path.GetTempFileName();
        // With the closing separator left on, the row would read back with an extra empty column,
        // as the first case of Reads shows. The writer is closed before the reader opens the file.
        using (var writer = new CsvWriter(path) { UseLastColumnDelimiter = false })
            writer.WriteLine([values]);
        using (var reader = new CsvReader(path))
            Assert.That(Values(reader.Rows.Single()), Is.EqualTo(values));
        File.Delete(path);
    }

    [TestCase("\"a\";\"b\";\r\n", ExpectedResult = "a|b|")]
    [TestCase("a\n\n\nb", ExpectedResult = "a/b")]
    [TestCase("a;\"open\nend", ExpectedResult = "a|open\nend")]
    [TestCase("a;b;c;d\n1;2", ExpectedResult = "a|b|c|d/1|2||")]
    public string Reads(string text) =>
        string.Join('/', new CsvReader(new StringReader(text)).Rows.Select(row => string.Join('|', Values(row))));

    [Test]
    public void WritesEveryValueWithItsSeparatorUntilClosed()
    {
        var text = new StringBuilder();
        var writer = new CsvWriter(text);
        // The null leaves no trace, not even a separator, so 1.5 becomes the second column.
        writer.WriteLine("say \"hi\"", null, 1.5);
        writer.QuoteValues = false;
        writer.Delimiter = CsvWriter.DelimiterType.Tab;
        // Even with quoting off, the value with a backslash is quoted, while plain is not.
        writer.WriteLine("plain", @"a\nb");
        writer.Close();
        Assert.That(text.ToString(), Is.EqualTo("\"say \"\"hi\"\"\";\"1.5\";\r\nplain\t\"a\\nb\"\t\r\n"));
        Assert.That(() => writer.Write("late"), Throws.Exception.Message.EqualTo("File closed"));
        Assert.That(() => writer.Write((object?)null), Throws.Exception.Message.EqualTo("File closed"));
        Assert.That(() => writer.WriteLine("late"), Throws.Exception.Message.EqualTo("Write CSV line failed"));
    }

    /// <summary>
    /// Stops at the first index without a column, so empty values in between are kept.
    /// </summary>
    private static IEnumerable<string> Values(CsvReader.Row row)
    {
        for (int i = 0; row.TryGetColumn(i, out string? value); i++)
            yield return value;
    }
}
