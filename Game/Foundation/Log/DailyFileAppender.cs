using System.Globalization;
using System.Text;

namespace Game.Foundation;

/// <summary>
/// Appends to one file a day and keeps the newest five. A folder that can't be written is reported once, then left alone.
/// </summary>
public sealed class DailyFileAppender(string folder) : ILogAppender
{
    private const int FILES_KEPT = 5;

    private FileStream? m_file;
    private DateTime m_day;
    private bool m_hasFailed;

    public static string PathFor(string folder, DateTime day) =>
        Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"log_{day:yyyyMMdd}.txt"));

    public void Append(in LogEntry entry)
    {
        if (m_hasFailed)
            return;

        try
        {
            FileFor(entry.Time.Date).Write(Encoding.UTF8.GetBytes(entry.ToLine() + Environment.NewLine));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            m_hasFailed = true;
            Log.Write(LogKind.Warning, $"No log file will be written in {folder}: {error.Message}");
        }
    }

    public void Dispose()
    {
        m_file?.Dispose();
        m_file = null;
    }

    private FileStream FileFor(DateTime day)
    {
        if (m_file != null && day == m_day)
            return m_file;

        Dispose();
        SafeFile.Folder(folder);
        m_day = day;

        // Unbuffered: the last lines before a crash are the ones that matter.
        m_file = SafeFile.Open(PathFor(folder, day), FileMode.Append, FileShare.ReadWrite);
        foreach (string old in Directory.GetFiles(folder, "log_????????.txt").OrderDescending(StringComparer.Ordinal).Skip(FILES_KEPT))
            File.Delete(old);
        return m_file;
    }
}
