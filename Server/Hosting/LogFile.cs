using System.Text;

namespace Server;

/// <summary>A file of timed lines that only its owner can read. Any thread may write, and no text can forge a line.</summary>
public sealed class LogFile(string path) : IDisposable
{
    private const long MAX_BYTES = 8 << 20;

    private readonly Lock m_gate = new();
    private FileStream? m_file;

    public void Write(string text)
    {
        byte[] line = Encoding.UTF8.GetBytes($"{DateTime.UtcNow:yyyy-MM-ddTHH:mm:ss.fff}Z {text.ReplaceLineEndings(" | ")}\n");
        lock (m_gate)
        {
            try
            {
                Open().Write(line);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Console.Error.WriteLine($"{path} can't be written: {error.Message}");
            }
        }
    }

    public void Dispose()
    {
        lock (m_gate)
        {
            m_file?.Dispose();
            m_file = null;
        }
    }

    private FileStream Open()
    {
        if (m_file is { CanSeek: true, Length: > MAX_BYTES })
        {
            Dispose();
            File.Move(path, path + ".old", overwrite: true);
        }

        // A second server, turned away from the folder, may have written since.
        m_file ??= SafeFile.Open(path, FileMode.Append, FileShare.ReadWrite);
        if (m_file.CanSeek)
            m_file.Seek(0, SeekOrigin.End);
        return m_file;
    }
}
