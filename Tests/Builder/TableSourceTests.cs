/*
 * Compiles short table sources to the JSON that the engine reads, and checks both the records and
 * the faults reported. Compile runs a source through a TableSet with a few known texts and returns
 * the JSON with the report's lines. The private classes at the end are the schema: their fields
 * and properties decide how each value is read. What compiles is also read back by the engine's
 * own reader, so writer and reader can't drift apart.
 */
using System.Text.Json.Nodes;
using Builder;

namespace Tests;

public sealed class TableSourceTests : EngineTest
{
    /// <summary>
    /// A field is named without its m_ and in any case, so text means m_text and span means Span. A
    /// # followed by a space starts a remark, but not within quotes, and #FF8800 stays. An empty
    /// cell leaves its field out, while [] writes an empty list. Brackets make a list only if they
    /// enclose the whole value: [atk]*2 is text. Positions count from 0, and the one just past the
    /// end appends: [1,2] with numbers[1] = 7 and numbers[2] = 8 becomes [1,7,8].
    /// </summary>
    [TestCase("- id: 1\n  text: [atk]*2, or: #FF8800 # remark", "{'m_id':1,'m_text':'[atk]*2, or: #FF8800'}")]
    [TestCase("- id: 1\n  text: \"a # b\"", "{'m_id':1,'m_text':'a # b'}")]
    [TestCase("- id: 1\n  text: one\n    two", "{'m_id':1,'m_text':'one two'}")]
    [TestCase("| id | text | numbers |\n|--|--|--|\n| 1 | | 1 2, 3 |\n| 2 | \"a|b\" | [] |",
        "{'m_id':1,'m_numbers':[1,2,3]},{'m_id':2,'m_text':'a|b','m_numbers':[]}")]
    [TestCase("| id |\n| 1 |\n  text: below\n| id | text |\n| 2 | b |", "{'m_id':1,'m_text':'below'},{'m_id':2,'m_text':'b'}")]
    [TestCase("- {id: 1, words: [[atk]*2, max(1, 2)]}", "{'m_id':1,'m_words':['[atk]*2','max(1, 2)']}")]
    [TestCase("- id: 1\n  words: [atk]*2, [atk]", "{'m_id':1,'m_words':['[atk]*2','[atk]']}")]
    [TestCase("- id: 1\n  curve: (1, 15) (10, 100)",
        "{'m_id':1,'m_curve':{'m_list':[{'m_param':1,'m_value':15},{'m_param':10,'m_value':100}]}}")]
    [TestCase("- id: 1\n  days: Monday, Friday\n  at: (0, 1, 2)", "{'m_id':1,'m_days':{'m_values':['Monday','Friday']},'m_at':'0, 1, 2'}")]
    [TestCase("- id: 1\n  parts:\n  - $type: Wing\n    span: 2\n  - {span: 3, $type: Wing}",
        "{'m_id':1,'m_parts':[{'$type':'Wing','Span':2},{'$type':'Wing','Span':3}]}")]
    [TestCase("- id: 1\n  prices:\n    Monday: 5\n  prices.Friday: 6", "{'m_id':1,'m_prices':{'Monday':5,'Friday':6}}")]
    [TestCase("$defaults:\n  text: d\n  numbers: 1\n- id: 1\n- id: 2\n  numbers: 2",
        "{'m_text':'d','m_numbers':[1],'m_id':1},{'m_text':'d','m_numbers':[2],'m_id':2}")]
    [TestCase("- {id: 1, numbers: [1, 2]}\n- $like: 1\n  id: 2\n  numbers[1]: 7\n  numbers[2]: 8",
        "{'m_id':1,'m_numbers':[1,2]},{'m_id':2,'m_numbers':[1,7,8]}")]
    [TestCase("- id: 1\n  title: [Hi]", "{'m_id':1,'m_title':{'localizedStrings':{'English':'Hello','German':'Hallo'}}}")]
    [TestCase("- id: 1\n  parts:\n  - {$type: Wing, id: 1, span: 2}\n  - $like: 1\n    id: 2",
        "{'m_id':1,'m_parts':[{'$type':'Wing','Id':1,'Span':2},{'$type':'Wing','Id':2,'Span':2}]}")]
    public void Compiles(string source, string records)
    {
        (string json, IReadOnlyList<string> faults) = Compile(source);
        Assert.That(faults, Is.Empty);
        // Apostrophes replace the quotes so that the cases above need no escapes. The order of
        // fields counts too: defaults come before the record's own.
        Assert.That(json.Replace('"', '\''), Is.EqualTo($"{{'type':'SampleTable','m_items':[{records}]}}"));

        var report = new ContentReport();
        new DataReader(default, report).ReadAsset(DataReader.ParseJson(System.Text.Encoding.UTF8.GetBytes(json)));
        // The reader reports what it can't use instead of throwing, so an empty report is the
        // proof.
        Assert.That(report.lines, Is.Empty, "the engine can't read what was written");
    }

    /// <summary>
    /// The number in brackets is the line in the file, one more than in the source given here,
    /// because Compile puts a $type line before it. On an empty list only position 0 is free, hence
    /// "from 0 to 0".
    /// </summary>
    [TestCase("- id: 1\n  m_txt: a", "(3): error: SampleRow has no field \"m_txt\"; did you mean \"m_text\"?")]
    [TestCase("- id: 1\n\n- id: 1", "(4): error: the id 1 is taken by the record at Content/builtin/t.table(2)")]
    [TestCase("- id: 1\n- text: a", "(3): error: this record has no id")]
    [TestCase("- id: 1\n  numbers: 1, x", "(3): error: item 1: \"x\" is no whole number")]
    [TestCase("- id: 1\n  days: Mondy", "did you mean \"Monday\"?")]
    [TestCase("- id: 1\n  parts:\n  - $type: SampleRow", "(4): error: $type: there is no Part called \"SampleRow\"")]
    [TestCase("- id: 1\n  numbers[3]: 1", "(3): error: numbers[3]: \"3\" is no position from 0 to 0")]
    [TestCase("- $like: 5\n  id: 1", "(2): error: no record \"5\" stands before this one")]
    [TestCase("| id |\n| 1 |\n| 2 | 3 |", "(4): error: this row has 2 cells, its heading 1")]
    [TestCase("- id: 1\n  nonsense", "(3): error: expected \"field: value\"")]
    [TestCase("- id: 1\n  title: [Ho]", "(3): error: title: there is no text \"Ho\"; did you mean \"Hi\"?")]
    [TestCase("- id: 1\n  text:\n    a: 1\n    b: the \"end\"", "error: text: the game can't read b")]
    [TestCase("- id: 1\n    text: a", "(3): error: this line is indented further")]
    public void ReportsAFaultAndKeepsTheRest(string source, string fault)
    {
        (string json, IReadOnlyList<string> faults) = Compile(source);
        Assert.That(faults, Has.Some.Contains(fault));
        // A fault costs only the value or record it is in; the record with id 1 is still written.
        Assert.That(json, Does.Contain("\"m_id\":1"));
    }

    [Test]
    public void AnEventsParametersAreWrittenAsABlock()
    {
        (string json, _) = Compile("- id: 1\n  text:\n    a: [x, y]\n    b:\n      | c | d |\n      | 1 | 2 |\n    e: {f: \"3\"}");
        // A block given to a string field is stored as JSON inside that string, with every value
        // as text, so 1 becomes "1". The cast undoes the outer escaping before the comparison.
        Assert.That((string?)JsonNode.Parse(json)!["m_items"]![0]!["m_text"],
            Is.EqualTo("""{"a":["x","y"],"b":[{"c":"1","d":"2"}],"e":{"f":"3"}}"""));
    }

    private static (string, IReadOnlyList<string>) Compile(string source)
    {
        var report = new ContentReport();
        // The French text is empty and must be left out, which is why the case with [Hi] expects
        // only English and German.
        var tables = new TableSet(report, [Text(Language.English, "Hello"), Text(Language.German, "Hallo"), Text(Language.French, "")]);
        tables.Add(SourceFile.FromText("builtin/t.table", "$type: SampleTable\n" + source));
        return (tables.Files.Single().Text, report.lines);
    }

    /// <summary>
    /// All languages share the key Hi, which a source names in brackets.
    /// </summary>
    private static TextLine Text(Language language, string value) => new(language, "common/a.txt", null, "Hi", value, default);

    private sealed class SampleTable : Asset
    {
        public List<SampleRow> m_items = [];
    }

    /// <summary>
    /// One field for each kind of value: the curve becomes a list of pairs, the tags a list of
    /// names, the vector a single string and the dictionary an object keyed by day.
    /// </summary>
    private sealed class SampleRow : IStorageData
    {
        public int m_id;
        public string m_text = "";
        public int[] m_numbers = [];
        public List<string> m_words = [];
        public LinearTableFunction m_curve = new();
        public Tags<DayOfWeek> m_days = new();
        public LocalizedString m_title = new();
        public Vector3 m_at;
        public List<Part> m_parts = [];
        public Dictionary<DayOfWeek, int> m_prices = [];

        public int Id => m_id;
        public string Name => m_text;
    }

    /// <summary>
    /// Being abstract, it can't be made itself, so each entry must name a subclass with $type.
    /// SampleRow is a class but no Part, and is refused.
    /// </summary>
    private abstract class Part
    {
        public int Id { get; set; }
    }

    private sealed class Wing : Part
    {
        public int Span { get; set; }
    }
}
