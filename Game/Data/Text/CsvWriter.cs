using System.Globalization;
using System.Text;

namespace Game.Data;

/// <summary>
/// Writes a table of separated values that <see cref="CsvReader"/> and spreadsheets read. Null values write nothing at all.
/// </summary>
public sealed class CsvWriter : IDisposable
{
    private const int DEFAULT_BUFFER_SIZE = 4096;

    private TextWriter? m_writer;

    public CsvWriter(string path, int bufferSize = DEFAULT_BUFFER_SIZE) : this(path, append: false, bufferSize)
    {
    }

    public CsvWriter(string path, bool append, int bufferSize) => m_writer = new StreamWriter(path, append, Encoding.UTF8, bufferSize);

    public CsvWriter(StringBuilder sb) => m_writer = new StringWriter(sb);

    public enum DelimiterType { Semicolon = 0, Tab = 1 }

    public DelimiterType Delimiter { get; set; }

    public bool QuoteValues { get; set; } = true;

    /// <summary>Whether the last element of a collection is followed by a separator.</summary>
    public bool UseLastColumnDelimiter { get; set; } = true;

    private TextWriter Sink => m_writer ?? throw new InvalidOperationException("File closed");

    private char Separator => Delimiter switch
    {
        DelimiterType.Semicolon => ';',
        DelimiterType.Tab => '\t',
        _ => throw new NotImplementedException($"Case for {Delimiter} not implemented"),
    };

    public void Write(string? value, bool addDelimiter)
    {
        if (value == null)
            return;

        string escaped = value.Replace("\"", "\"\"");
        Sink.Write(QuoteValues || value.Contains("\\n") ? $"\"{escaped}\"" : escaped);
        if (addDelimiter)
            Sink.Write(Separator);
    }

    /// <summary>Writes each value; a collection writes its elements.</summary>
    public void Write(bool addDelimeter, params object?[] values)
    {
        // Asked also for values that write nothing, so that a late one never passes for written.
        _ = Sink;
        foreach (object? value in values)
        {
            if (value is IEnumerable collection and not string)
                WriteElements([.. collection.Cast<object?>()]);
            else
                Write(TextOf(value), addDelimeter);
        }
    }

    public void Write(params object?[] values) => Write(true, values);

    public void WriteLine(params object?[] args)
    {
        if (m_writer == null)
            throw new InvalidOperationException("Write CSV line failed");

        Write(true, args);
        WriteLineEnd();
    }

    public void WriteLineEnd() => Sink.Write("\r\n");

    public void Close()
    {
        m_writer?.Close();
        m_writer = null;
    }

    public void Dispose() => Close();

    private static string? TextOf(object? value) => value == null ? null : Convert.ToString(value, CultureInfo.InvariantCulture);

    private void WriteElements(object?[] elements)
    {
        for (int i = 0; i < elements.Length; i++)
            Write(TextOf(elements[i]), UseLastColumnDelimiter || i < elements.Length - 1);
    }
}
