namespace Engine;

/// <summary>Where something stands in the sources. Line 0: somewhere in that file.</summary>
public readonly record struct Place(string file, int line = 0)
{
    public override string ToString() => line > 0 ? $"{file}({line})" : file;
}

/// <summary>Bytes that can't be what they claim to be. The message names the thing.</summary>
public sealed class ContentException(string message, Exception? cause = null) : Exception(message, cause);

/// <summary>Collects all faults of one run, each once, in the form that builds and editors understand. Safe for several threads.</summary>
public sealed class ContentReport
{
    private readonly List<string> m_lines = [];

    public int errorCount { get; private set; }

    /// <summary>Errors and warnings in the order they were found.</summary>
    public IReadOnlyList<string> lines
    {
        get
        {
            lock (m_lines)
                return [.. m_lines];
        }
    }

    /// <summary>"; did you mean "x"?" with the nearest of the names, or nothing when none is near.</summary>
    public static string Suggest(string wrong, IEnumerable<string> names)
    {
        (string? name, int distance) = names.Select(name => (name, Distance(wrong, name))).OrderBy(pair => pair.Item2).FirstOrDefault();
        return name is not null && distance <= Math.Max(2, wrong.Length / 3) ? $"; did you mean \"{name}\"?" : "";
    }

    public void Error(Place place, string text) => Add($"{place}: error: {text}", isError: true);

    public void Warning(Place place, string text) => Add($"{place}: warning: {text}", isError: false);

    /// <summary>For faults that the running game meets.</summary>
    public void WriteToLog()
    {
        foreach (string line in lines)
            Log.Write(line.Contains(": error: ") ? LogKind.Error : LogKind.Warning, line);
    }

    private static int Distance(string a, string b)
    {
        int[] row = [.. Enumerable.Range(0, b.Length + 1)];
        for (int i = 0; i < a.Length; i++)
        {
            int diagonal = row[0]++;
            for (int j = 0; j < b.Length; j++)
            {
                int replaced = diagonal + (char.ToLowerInvariant(a[i]) == char.ToLowerInvariant(b[j]) ? 0 : 1);
                diagonal = row[j + 1];
                row[j + 1] = Math.Min(replaced, Math.Min(row[j], diagonal) + 1);
            }
        }

        return row[^1];
    }

    private void Add(string line, bool isError)
    {
        lock (m_lines)
        {
            if (m_lines.Contains(line))
                return;
            m_lines.Add(line);
            errorCount += isError ? 1 : 0;
        }
    }
}
