namespace Game.Data;

/// <summary>The line form of all text files: a key, a tab (or else a blank), and the text as it stands.</summary>
public static class KeyValueReader
{
    /// <summary>An empty line or a comment gives an empty key.</summary>
    public static (string Key, string Value) ReadLine(ReadOnlySpan<char> line)
    {
        line = line.Trim();
        if (line.StartsWith("//"))
            return ("", "");

        int end = line.IndexOf('\t') is var tab and >= 0 ? tab : line.IndexOf(' ');
        return end < 0 ? (line.ToString(), "") : (line[..end].ToString(), line[end..].TrimStart(" \t").ToString());
    }

    /// <summary>Every line that has a key, with its number from 1.</summary>
    public static IEnumerable<(string Key, string Value, int Line)> Read(string text)
    {
        using var reader = new StringReader(text);
        for (int number = 1; reader.ReadLine() is { } line; number++)
        {
            (string key, string value) = ReadLine(line);
            if (key.Length > 0)
                yield return (key, value, number);
        }
    }

    /// <summary>Makes a text fit one line: inner breaks become backslash-n, which labels show as a break.</summary>
    public static void TerminateEndOfLineMarker(ref string line)
    {
        int first = line.AsSpan().IndexOfAny('\r', '\n');
        if (first < 0 || first == line.Length - 1)
            return;

        line = (line[^1] is '\r' or '\n' ? line[..^1] : line).Replace("\r", "").Replace("\n", "\\n");
    }
}
