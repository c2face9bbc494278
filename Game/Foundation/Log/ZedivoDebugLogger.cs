/*
 * Prefixes each message with the type's name and hands it to Log.Write, whether or not the gate of
 * Logger is open. Debug and Info share one kind, as do Error and Fatal, so the console shows no
 * difference within either pair.
 */
namespace Game.Foundation;

/// <summary>Writes to the engine's console without the loggers of <see cref="LogManager"/>, and only in development builds.</summary>
public sealed class ZedivoDebugLogger(Type? type) : IDebugLogger
{
    private readonly string m_name = type?.ToString() ?? "null";

    public bool IsEnabled => VersionNumber.AppSign is VersionNumber.AppSignType.Local or VersionNumber.AppSignType.Dev;

    public void Debug(object? message, Exception? error = null) => Write(LogKind.Log, message, error);

    public void Info(object? message, Exception? error = null) => Write(LogKind.Log, message, error);

    public void Warn(object? message, Exception? error = null) => Write(LogKind.Warning, message, error);

    public void Error(object? message, Exception? error = null) => Write(LogKind.Error, message, error);

    public void Fatal(object? message, Exception? error = null) => Write(LogKind.Error, message, error);

    private void Write(LogKind kind, object? message, Exception? error)
    {
        // The text is built only when enabled; an exception follows the message after a space,
        // stack trace included.
        if (IsEnabled)
            Log.Write(kind, error == null ? $"{m_name}: {message}" : $"{m_name}: {message} {error}");
    }
}
