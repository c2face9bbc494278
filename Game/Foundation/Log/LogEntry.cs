using System.Globalization;

namespace Game.Foundation;

public enum LogLevel { Info, Warn, Error }

/// <summary>One message on its way to the appenders.</summary>
public readonly record struct LogEntry(DateTime Time, LogLevel Level, string Logger, string Message)
{
    public const string MESSAGE_SEPARATOR = " - ";

    private string LevelName => Level switch
    {
        LogLevel.Info => "INFO",
        LogLevel.Warn => "WARN",
        _ => "ERROR",
    };

    /// <summary>The line of a log file: <c>2026-03-05 09:07:03.123 WARN  Name - message</c>.</summary>
    public string ToLine() =>
        string.Create(CultureInfo.InvariantCulture, $"{Time:yyyy-MM-dd HH:mm:ss.fff} {LevelName,-5} {Logger}{MESSAGE_SEPARATOR}{Message}");
}

/// <summary>A place where log entries end. <see cref="LogManager"/> never calls it from two threads at once.</summary>
public interface ILogAppender : IDisposable
{
    void Append(in LogEntry entry);
}
