/*
 * Turns messages into LogEntry values for LogManager, stamped with local time and the logger's
 * name. Interpolated strings arrive as a LogText that has already asked Gate, and format strings
 * pass through WriteFormat. All of them end in Write, which asks the gate again.
 */
using System.Globalization;

namespace Game.Foundation;

/// <summary>A named source of log lines, usually one per class. Silent until logs are enabled.</summary>
public sealed class Logger(string name)
{
    public bool LogsEnabled => Gate.IsOpen;

    public void Info(object? message) => Write(LogLevel.Info, message);

    public void Warn(object? message) => Write(LogLevel.Warn, message);

    public void Error(object? message) => Write(LogLevel.Error, message);

    public void Info(ref LogText<Gate> message) => Write(LogLevel.Info, message.Take());

    public void Warn(ref LogText<Gate> message) => Write(LogLevel.Warn, message.Take());

    public void Error(ref LogText<Gate> message) => Write(LogLevel.Error, message.Take());

    public void InfoFormat(string format, params ReadOnlySpan<object?> args) => WriteFormat(LogLevel.Info, format, args);

    public void WarnFormat(string format, params ReadOnlySpan<object?> args) => WriteFormat(LogLevel.Warn, format, args);

    private void WriteFormat(LogLevel level, string format, ReadOnlySpan<object?> args)
    {
        // Asked before formatting, so a closed gate saves the work, and a malformed format throws
        // only while logs are enabled.
        if (LogsEnabled)
            Write(level, string.Format(CultureInfo.InvariantCulture, format, args));
    }

    private void Write(LogLevel level, object? message)
    {
        // A null message still makes an entry, with empty text.
        if (LogsEnabled)
            LogManager.Append(new LogEntry(DateTime.Now, level, name, message?.ToString() ?? ""));
    }

    public readonly struct Gate : ILogGate
    {
        public static bool IsOpen => InitKzLog.UserLogsEnabled;
    }
}
