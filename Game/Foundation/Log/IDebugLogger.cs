namespace Game.Foundation;

/// <summary>What a part that is handed its logger asks of it.</summary>
public interface IDebugLogger
{
    bool IsEnabled { get; }

    void Debug(object? message, Exception? error = null);

    void Info(object? message, Exception? error = null);

    void Warn(object? message, Exception? error = null);

    void Error(object? message, Exception? error = null);

    void Fatal(object? message, Exception? error = null);
}
