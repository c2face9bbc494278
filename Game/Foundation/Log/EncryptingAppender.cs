/*
 * Wraps another appender and hands it a copy of each entry with the message replaced; it owns both
 * cipher and target.
 */
using System.Security.Cryptography;

namespace Game.Foundation;

/// <summary>Passes entries on with their message encrypted; time, level and logger stay readable.</summary>
public sealed class EncryptingAppender(LogCipher cipher, ILogAppender target) : ILogAppender
{
    public void Append(in LogEntry entry) => target.Append(Encrypt(entry));

    public void Dispose()
    {
        target.Dispose();
        cipher.Dispose();
    }

    private LogEntry Encrypt(in LogEntry entry)
    {
        try
        {
            return entry with { Message = cipher.Encrypt(entry.Message) };
        }
        catch (CryptographicException error)
        {
            // The plain message is dropped, so a failed encryption reaches the target as an error
            // entry without the text.
            return entry with { Level = LogLevel.Error, Message = error.Message };
        }
    }
}
