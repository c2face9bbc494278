/*
 * Turns the text of a table source into a tree of source nodes, by recursive descent over its
 * lines. The constructor strips comments and blank lines and notes each line's indentation; Parse
 * then walks the lines, and the Read methods call one another to follow the nesting. They share
 * the cursor m_next: a method that uses up a line moves it on, and a line left alone falls to the
 * caller. A faulty line is reported and passed over, so reading goes on. Values stay plain text,
 * which later steps take apart with Split and SplitField.
 */
using System.Text.RegularExpressions;

namespace Builder;

/// <summary>Reads the layout of a table source: indented blocks, dashed items and rows between bars.</summary>
public sealed partial class TableParser
{
    private readonly SourceFile m_file;
    private readonly ContentReport m_report;
    private readonly List<Line> m_lines;
    private int m_next;

    private TableParser(SourceFile file, ContentReport report)
    {
        m_file = file;
        m_report = report;
        // The indentation counts characters, a tab as one. The pattern matches quoted strings too,
        // and $1 puts them back, so a: "x # y" # z loses only its last part. Numbering precedes
        // the filter, so reported places still match the source.
        m_lines = [.. file.Text.Split('\n')
            .Select((text, index) => new Line(text.Length - text.TrimStart().Length, Comment().Replace(text, "$1").Trim(), index + 1))
            .Where(line => line.Text.Length > 0)];
    }

    private Line? Next => m_next < m_lines.Count ? m_lines[m_next] : null;

    public static MapNode Parse(SourceFile file, ContentReport report)
    {
        var parser = new TableParser(file, report);
        var top = new MapNode([], file.At(1));
        while (parser.Next is { } line)
        {
            if (line.IsListItem)
                top.Entries.Add(("", parser.ReadList(line.Indent)));
            else
                parser.ReadField(top, isTop: true);
        }
        return top;
    }

    /// <summary>Splits at the separators that stand outside brackets and quotes.</summary>
    public static List<string> Split(string text, Func<char, bool> isSeparator)
    {
        // At commas, "a, (b, c), d" gives "a", "(b, c)" and "d". Empty pieces are kept, and an
        // empty text gives one empty piece.
        List<string> pieces = [];
        int depth = 0;
        int start = 0;
        bool quoted = false;
        for (int i = 0; i < text.Length; i++)
        {
            char letter = text[i];
            if (quoted)
            {
                // A backslash skips the next letter, so an escaped quote doesn't end the string.
                i += letter == '\\' ? 1 : 0;
                quoted = letter != '"';
            }
            else if (depth == 0 && isSeparator(letter))
            {
                pieces.Add(text[start..i].Trim());
                start = i + 1;
            }
            else
            {
                quoted = letter == '"';
                depth += letter is '(' or '[' or '{' ? 1 : letter is ')' or ']' or '}' ? -1 : 0;
            }
        }
        pieces.Add(text[start..].Trim());
        return pieces;
    }

    /// <summary>Null when the text doesn't begin with a field path and a colon.</summary>
    public static (string Key, string Value)? SplitField(string text) =>
        FieldStart().Match(text) is { Success: true } match ? (match.Groups[1].Value, text[match.Length..].Trim()) : null;

    // A hash begins a comment only where a blank or the end follows, so colours need no quotes.
    [GeneratedRegex("""("(?:[^"\\]|\\.)*")|(?:^|\s)#(?:\s.*)?$""")]
    private static partial Regex Comment();

    /// <summary>
    /// The colon counts only before a blank or the end, so 12:30 remains a value.
    /// </summary>
    [GeneratedRegex(@"^([$\w-][$\w.\[\]/-]*):(?:\s|$)")]
    private static partial Regex FieldStart();

    private SourceNode ReadBlock(Line first) => first.IsListItem ? ReadList(first.Indent) : ReadMap(first.Indent);

    private MapNode ReadMap(int indent)
    {
        var map = new MapNode([], m_file.At(Next!.Number));
        while (Next is { } line && line.Indent >= indent && !(line.IsListItem && line.Indent == indent))
        {
            // ReadText leaves a deeper line that looks like a field, so "b: 2" indented under "a:
            // 1" ends up here and is reported.
            if (line.Indent == indent)
                ReadField(map, isTop: false);
            else
                Skip("this line is indented further than those beside it");
        }
        return map;
    }

    private void ReadField(MapNode into, bool isTop)
    {
        Line line = Next!;
        if (SplitField(line.Text) is not var (key, value))
        {
            Skip($"expected \"field: value\", \"- item\" or \"| row |\", not \"{line.Text}\"");
            return;
        }

        m_next++;

        // A list may stand right under its field, except at the top of a file, where such a list holds the records.
        bool hasBlock = value.Length == 0 && Next is { } below
            && (below.Indent > line.Indent || (!isTop && below.Indent == line.Indent && below.IsListItem));
        // A block carries the place of its first inner line, which is replaced by that of the key.
        into.Entries.Add((key, (hasBlock ? ReadBlock(Next!) : ReadText(value, line)) with { Place = m_file.At(line.Number) }));
    }

    /// <summary>A value goes on in the lines that are indented below it.</summary>
    private TextNode ReadText(string text, Line line)
    {
        // "note: one" above a deeper "two" gives "one two". A deeper line that looks like a field
        // is joined only after a comma or an opening brace, as in a record spread over lines.
        for (; Next is { } below && below.Indent > line.Indent && !below.IsListItem
            && (IsOpen(text) || SplitField(below.Text) is null); m_next++)
            text += " " + below.Text;
        return new TextNode(text, m_file.At(line.Number));

        static bool IsOpen(string text) => text.EndsWith(',') || text.EndsWith('{');
    }

    private ListNode ReadList(int indent)
    {
        var list = new ListNode([], m_file.At(Next!.Number));
        // Rows count as list items, so one list can mix dashed items and tables.
        while (Next is { IsListItem: true } line && line.Indent == indent)
        {
            if (line.IsRow)
                ReadRows(list, line);
            else
                list.Items.Add(ReadItem(line));
        }
        return list;
    }

    private SourceNode ReadItem(Line line)
    {
        // What follows the dash is read as the first line of a block at its own column.
        string rest = line.Text[1..].TrimStart();
        // "- id: 5" at column 2 becomes "id: 5" at column 4, where the item's further fields must
        // line up.
        Line inner = line with { Indent = line.Indent + line.Text.Length - rest.Length, Text = rest };
        // The shortened line replaces the old one and the cursor stays, so the block reader meets
        // it first.
        if (inner.IsListItem || SplitField(rest) is not null)
            return ReadBlock(m_lines[m_next] = inner);

        m_next++;
        // A lone dash takes the deeper lines as its block, or becomes an empty text.
        return rest.Length == 0 && Next is { } below && below.Indent > line.Indent ? ReadBlock(below) : ReadText(rest, line);
    }

    private void ReadRows(ListNode into, Line header)
    {
        List<string> columns = Cells(header);
        for (m_next++; Next is { IsRow: true } line && line.Indent == header.Indent;)
        {
            List<string> cells = Cells(line);
            // A repeated heading starts another table. The cursor stays on it, so ReadList passes
            // it back as the new header.
            if (cells[0] == columns[0])
                return;
            if (cells.Count > columns.Count)
            {
                Skip($"this row has {cells.Count} cells, its heading {columns.Count}");
                continue;
            }

            m_next++;
            // A ruling such as |---|:--| holds no record.
            if (line.Text.All(letter => letter is '|' or '-' or ':' or ' '))
                continue;

            Place place = m_file.At(line.Number);
            // Short rows are allowed, and an empty cell adds no entry, so it overrides no default.
            IEnumerable<(string Column, string Text)> filled = columns.Zip(cells).Where(cell => cell.Second.Length > 0);
            var row = new MapNode([.. filled.Select(cell => (cell.Column, new TextNode(cell.Text, place)))], place);
            // Deeper fields below a row add to its record.
            if (Next is { IsListItem: false } below && below.Indent > line.Indent)
                row.Entries.AddRange(ReadMap(below.Indent).Entries);
            into.Items.Add(row);
        }
    }

    /// <summary>
    /// The closing bar is optional: "| 1 | x |" and "| 1 | x" both give "1" and "x".
    /// </summary>
    private static List<string> Cells(Line row) => Split(row.Text[1..(row.Text is [_, .., '|'] ? ^1 : ^0)], letter => letter == '|');

    /// <summary>
    /// Moving the cursor here keeps the calling loops from meeting the same line again.
    /// </summary>
    private void Skip(string fault) => m_report.Error(m_file.At(m_lines[m_next++].Number), fault);

    private sealed record Line(int Indent, string Text, int Number)
    {
        public bool IsRow => Text.StartsWith('|');
        /// <summary>
        /// A dash needs a blank after it, so "-5" is no item.
        /// </summary>
        public bool IsListItem => IsRow || Text == "-" || Text.StartsWith("- ", StringComparison.Ordinal);
    }
}
