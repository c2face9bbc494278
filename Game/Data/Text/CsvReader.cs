using System.Text;

namespace Game.Data;

/// <summary>Reads a whole table of separated values. Quoted values may hold separators, doubled quotes and line breaks.</summary>
public sealed class CsvReader : IDisposable
{
    public const char QUOTE = '"';

    private readonly TextReader m_reader;
    private readonly List<Row> m_rows = [];
    private readonly int m_columnCount;

    public CsvReader(string path,
        DelimiterType delimiter = DelimiterType.Semicolon) : this(new StreamReader(path, Encoding.UTF8), delimiter)
    {
    }

    public CsvReader(TextReader reader, DelimiterType delimiter = DelimiterType.Semicolon)
    {
        m_reader = reader;
        Delimiter = delimiter;
        while (ReadRow() is { } values)
        {
            m_rows.Add(new Row(this, values));
            m_columnCount = Math.Max(m_columnCount, values.Count);
        }
    }

    public enum DelimiterType { Semicolon = 0, Tab = 1 }

    public DelimiterType Delimiter { get; }

    /// <summary>The quotes around a value are always taken off.</summary>
    public bool QuoteValues => true;

    /// <summary>The rows in file order, without empty lines.</summary>
    public IReadOnlyList<Row> Rows => m_rows;

    public void Close() => m_reader.Close();

    public void Dispose() => Close();

    private static string Unquote(string value) => (value is [QUOTE, .. var inside, QUOTE] ? inside : value).Replace("\"\"", "\"");

    private List<string>? ReadRow()
    {
        string? line;
        do
            line = m_reader.ReadLine();
        while (line == "");
        if (line == null)
            return null;

        char separator = Delimiter == DelimiterType.Tab ? '\t' : ';';
        var values = new List<string>();
        var value = new StringBuilder();
        bool isInQuotes = false;
        while (line != null)
        {
            foreach (char character in line)
            {
                isInQuotes ^= character == QUOTE;
                if (character != separator || isInQuotes)
                {
                    value.Append(character);
                    continue;
                }

                values.Add(Unquote(value.ToString()));
                value.Clear();
            }

            line = isInQuotes ? m_reader.ReadLine() : null;
            if (line != null)
                value.Append('\n');
        }

        // Input that ends inside quotes ends the value as if they had been closed.
        values.Add(Unquote(isInQuotes && value[0] == QUOTE ? value.Append(QUOTE).ToString() : value.ToString()));
        return values;
    }

    /// <summary>One row. It reads as wide as the table's widest, with empty values at its end.</summary>
    public sealed class Row(CsvReader owner, List<string> values)
    {
        /// <summary>How many values this row itself has.</summary>
        public int Columns => values.Count;

        public bool TryGetColumn(int index, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out string? result)
        {
            result = index < 0 || index >= owner.m_columnCount ? null : index < values.Count ? values[index] : "";
            return result != null;
        }
    }
}
