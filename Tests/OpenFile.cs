using System.Text;

namespace Tests;

/// <summary>
/// Reads a file that its writer may still hold open, such as a log. Windows refuses that to all who don't allow him to go on writing, as
/// <see cref="File"/> never does.
/// </summary>
public static class OpenFile
{
    public static string ReadText(string path, Encoding? encoding = null)
    {
        using StreamReader reader = Open(path, encoding);
        return reader.ReadToEnd();
    }

    public static IEnumerable<string> ReadLines(string path)
    {
        using StreamReader reader = Open(path);
        while (reader.ReadLine() is { } line)
            yield return line;
    }

    private static StreamReader Open(string path, Encoding? encoding = null) =>
        new(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite), encoding ?? Encoding.UTF8);
}
