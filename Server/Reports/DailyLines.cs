using System.Text;

namespace Server;

/// <summary>Lines of text in one file a day. Old days are deleted, and a day that has grown too large takes no more.</summary>
public sealed class DailyLines(string folder)
{
    public const int KEPT_DAYS = 14;

    private const string EXTENSION = ".jsonl", DATE_FORMAT = "yyyy-MM-dd";

    private readonly Lock m_gate = new();
    private DateTime m_cleared;

    public long MaxBytes { get; init; } = 50 << 20;

    /// <param name="keptIn">The name of a file, never cleared, that takes the line as well.</param>
    public void Add(string line, string? keptIn = null)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(line + "\n");
        DateTime today = DateTime.UtcNow.Date;
        lock (m_gate)
        {
            SafeFile.Folder(folder);
            Clear(today);
            Append($"{today.ToString(DATE_FORMAT)}", bytes, MaxBytes);
            if (keptIn != null)
                Append(keptIn, bytes, long.MaxValue);
        }
    }

    private void Append(string name, byte[] line, long maxBytes)
    {
        using FileStream file = SafeFile.Open(Path.Combine(folder, name + EXTENSION), FileMode.Append, FileShare.Read);
        if (file.Length + line.Length <= maxBytes)
            file.Write(line);
    }

    private void Clear(DateTime today)
    {
        if (m_cleared == today)
            return;

        m_cleared = today;
        foreach (string file in Directory.GetFiles(folder, "*" + EXTENSION))
        {
            if (DateTime.TryParseExact(Path.GetFileNameWithoutExtension(file), DATE_FORMAT, null, default, out DateTime day)
                && day <= today.AddDays(-KEPT_DAYS))
                File.Delete(file);
        }
    }
}
