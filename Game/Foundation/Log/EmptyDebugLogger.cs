/*
 * Implements IDebugLogger with empty methods, so that code which expects a logger can run without
 * one and needs no null checks.
 */
namespace Game.Foundation;

/// <summary>Takes every message and writes none.</summary>
public sealed class EmptyDebugLogger : IDebugLogger
{
    private EmptyDebugLogger()
    {
    }

    /// <summary>
    /// The class holds no state, so callers can share one instance.
    /// </summary>
    public static EmptyDebugLogger Instance { get; } = new();

    public bool IsEnabled => false;

    public void Debug(object? message, Exception? error = null)
    {
    }

    public void Info(object? message, Exception? error = null)
    {
    }

    public void Warn(object? message, Exception? error = null)
    {
    }

    public void Error(object? message, Exception? error = null)
    {
    }

    public void Fatal(object? message, Exception? error = null)
    {
    }
}
