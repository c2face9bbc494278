/*
 * Sends an entry's message alone to Log.Write, without time or logger name; any level but Error
 * and Warn becomes LogKind.Log.
 */
namespace Game.Foundation;

/// <summary>Writes plain messages to the engine's console.</summary>
public sealed class ZedivoDebugAppender : ILogAppender
{
    public void Append(in LogEntry entry)
    {
        LogKind kind = entry.Level switch
        {
            LogLevel.Error => LogKind.Error,
            LogLevel.Warn => LogKind.Warning,
            _ => LogKind.Log,
        };
        Log.Write(kind, entry.Message);
    }

    public void Dispose()
    {
    }
}
