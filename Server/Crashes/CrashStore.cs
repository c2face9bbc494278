using System.Text;

namespace Server;

/// <summary>
/// The newest crash reports, one folder each. Nothing that a report says becomes part of a name. Anybody who reaches the server may send
/// them, so they take up little room however many come.
/// </summary>
public sealed class CrashStore(string folder)
{
    public const int MAX_REPORT_BYTES = 8 << 20, MAX_LOG_BYTES = 1 << 20;
    public const string LOG_FILE = "log.txt";

    /// <summary>In letters. Games keep no longer logs than that.</summary>
    public const int LONGEST_LOG = 2 * ErrorReporter.MAX_LOG_SIZE, LONGEST_FIELD = 1 << 16;

    private const int KEPT = 100;
    private const long BUDGET = 100 << 20;

    private readonly Lock m_gate = new();
    private long m_lastTicks;

    /// <param name="fields">Go into <c>report.txt</c>.</param>
    /// <param name="files">Those without content are left out.</param>
    public void Add(IEnumerable<(string Name, string? Value)> fields, params (string Name, byte[]? Content)[] files)
    {
        string text = string.Concat(fields.Select(field => $"{field.Name}: {Cut(field.Value)?.ReplaceLineEndings("\n    ")}\n"));
        lock (m_gate)
        {
            m_lastTicks = Math.Max(m_lastTicks + 1, DateTime.UtcNow.Ticks);
            string report = SafeFile.Folder(Path.Combine(SafeFile.Folder(folder), $"{new DateTime(m_lastTicks):yyyyMMdd-HHmmss-fffffff}"));
            foreach ((string name, byte[]? content) in files.Append(("report.txt", Encoding.UTF8.GetBytes(text))))
            {
                using FileStream? file = content == null ? null
                    : SafeFile.Open(Path.Combine(report, name), FileMode.Create, FileShare.Read);
                file?.Write(content);
            }

            Prune();
        }
    }

    private static string? Cut(string? text) => text?.Length > LONGEST_FIELD ? text[..LONGEST_FIELD] + "…" : text;

    private void Prune()
    {
        long size = 0;
        foreach ((int place, DirectoryInfo report) in new DirectoryInfo(folder).GetDirectories()
            .OrderByDescending(report => report.Name, StringComparer.Ordinal).Index())
        {
            size += report.EnumerateFiles().Sum(file => file.Length);
            if (place >= KEPT || size > BUDGET)
                report.Delete(recursive: true);
        }
    }
}
