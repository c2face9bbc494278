namespace Engine;

public enum LogKind { Error, Assert, Warning, Log, Exception }

/// <summary>The engine's log. Any thread may write; listeners hear it on the main thread.</summary>
public static class Log
{
    private static int s_exceptions, s_errors;
    private static bool s_delivering;

    /// <summary>Text, call stack and kind.</summary>
    public static event Action<string, string, LogKind>? received;

    /// <summary>How many exceptions were logged. An automated run fails on one.</summary>
    public static int exceptionCount => s_exceptions;

    /// <summary>How many errors and failed assertions were logged.</summary>
    public static int errorCount => s_errors;

    /// <summary>Whether errors are also printed on the error stream.</summary>
    public static bool echo { get; set; } = true;

    /// <summary>Then warnings are printed, too.</summary>
    public static bool echoesWarnings { get; set; } = true;

    /// <summary>Then everything is printed.</summary>
    public static bool echoesAll { get; set; }

    public static void Write(LogKind kind, string text) =>
        Write(kind, text, kind is LogKind.Log or LogKind.Warning ? "" : new System.Diagnostics.StackTrace(1).ToString());

    public static void Write(Exception error)
    {
        while (error is TargetInvocationException { InnerException: { } inner })
            error = inner;
        string cause = error.InnerException is { } first ? $"\n---> {first}" : "";
        Write(LogKind.Exception, $"{error.GetType().Name}: {error.Message}", error.StackTrace + cause);
    }

    /// <summary>Calls each handler of an event; one that throws is logged and doesn't keep it from the others.</summary>
    public static void Raise(Action? handlers) => Raise(handlers, 0, static (handler, _) => handler());

    /// <inheritdoc cref="Raise(Action)"/>
    public static void Raise<T>(Action<T>? handlers, T argument) => Raise(handlers, argument, static (handler, value) => handler(value));

    internal static void Raise<THandler, T>(THandler? handlers, T argument, Action<THandler, T> call) where THandler : Delegate
    {
        foreach (THandler handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                call(handler, argument);
            }
            catch (Exception error)
            {
                Write(error);
            }
        }
    }

    private static void Write(LogKind kind, string text, string stack)
    {
        if (kind == LogKind.Exception)
            Interlocked.Increment(ref s_exceptions);
        else if (kind is LogKind.Error or LogKind.Assert)
            Interlocked.Increment(ref s_errors);
        if (echo && (echoesAll || kind is not (LogKind.Warning or LogKind.Log) || (kind == LogKind.Warning && echoesWarnings)))
            Console.Error.WriteLine(kind == LogKind.Exception ? $"{kind}: {text}\n{stack}" : $"{kind}: {text}");

        if (received is null)
            return;
        if (App.onMainThread)
            Deliver(text, stack, kind);
        else
            App.Post(() => Deliver(text, stack, kind));
    }

    private static void Deliver(string text, string stack, LogKind kind)
    {
        // What a listener logs in turn doesn't come back to it.
        if (s_delivering)
            return;
        s_delivering = true;
        Raise(received, (text, stack, kind), static (handler, entry) => handler(entry.text, entry.stack, entry.kind));
        s_delivering = false;
    }
}
