using System.Text;

namespace Server;

/// <summary>The newest crash reports, one folder each. Nothing that a report says becomes part of a name.</summary>
public sealed class CrashStore(string folder)
{
    public const int MAX_REPORT_BYTES = 8 << 20;
    public const string LOG_FILE = "log.txt";

    private const int KEPT = 100;

    private readonly Lock m_gate = new();
    private long m_lastTicks;

    /// <param name="fields">Go into <c>report.txt</c>.</param>
    /// <param name="files">Those without content are left out.</param>
    public void Add(IEnumerable<(string Name, string? Value)> fields, params (string Name, byte[]? Content)[] files)
    {
        string text = string.Concat(fields.Select(field => $"{field.Name}: {field.Value?.ReplaceLineEndings("\n    ")}\n"));
        lock (m_gate)
        {
            m_lastTicks = Math.Max(m_lastTicks + 1, DateTime.UtcNow.Ticks);
            string report = SafeFile.Folder(Path.Combine(SafeFile.Folder(folder), $"{new DateTime(m_lastTicks):yyyyMMdd-HHmmss-fffffff}"));
            foreach ((string name, byte[]? content) in files.Append(("report.txt", Encoding.UTF8.GetBytes(text))))
            {
                using FileStream? file = content == null ? null : SafeFile.Open(Path.Combine(report, name), FileMode.Create, FileShare.Read);
                file?.Write(content);
            }

            foreach (string old in Directory.GetDirectories(folder).OrderDescending(StringComparer.Ordinal).Skip(KEPT))
                Directory.Delete(old, recursive: true);
        }
    }
}
