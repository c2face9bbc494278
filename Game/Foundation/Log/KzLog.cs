using System.Collections.Concurrent;

namespace Game.Foundation;

/// <summary>The log that any code may write to, from any thread. A level without a handler drops its messages.</summary>
public static class KzLog
{
    private static readonly Action<object?>?[] s_proxy = new Action<object?>?[Enum.GetValues<Type>().Length];
    private static readonly ConcurrentQueue<(Type Type, string Message)> s_threadedMessages = new();
    private static volatile Thread? s_mainThread;

    static KzLog() => App.reset += () =>
    {
        s_mainThread = null;
        s_threadedMessages.Clear();
    };

    public enum Type { Info = 0, Warning = 1, Error = 2 }

    private static bool IsOtherThread => s_mainThread is { } main && main != Thread.CurrentThread;

    public static void Info(object? message) => Log(Type.Info, message);

    public static void Warning(object? message) => Log(Type.Warning, message);

    public static void Error(object? message) => Log(Type.Error, message);

    public static void Info(ref LogText<InfoGate> message) => Log(Type.Info, ref message);

    public static void Warning(ref LogText<WarningGate> message) => Log(Type.Warning, ref message);

    public static void Error(ref LogText<ErrorGate> message) => Log(Type.Error, ref message);

    /// <summary>A message of another thread waits, with its call stack, for the next <see cref="UpdateMainThread"/>.</summary>
    public static void Log(Type type, object? message)
    {
        if (IsOtherThread)
            s_threadedMessages.Enqueue((type, $"{message}\n{new System.Diagnostics.StackTrace(1)}"));
        else
            s_proxy[(int)type]?.Invoke(message);
    }

    /// <summary>Sets where a level's messages go; null switches it off.</summary>
    public static void Set(Type type, Action<object?>? handler) => s_proxy[(int)type] = handler;

    public static bool IsEnabled(Type type) => s_proxy[(int)type] != null;

    /// <summary>Delivers what other threads had logged when the call began. The calling thread is the main thread from now on.</summary>
    public static void UpdateMainThread()
    {
        s_mainThread = Thread.CurrentThread;
        for (int left = s_threadedMessages.Count; left > 0 && s_threadedMessages.TryDequeue(out (Type Type, string Message) entry); left--)
            Log(entry.Type, entry.Message);
    }

    private static void Log<TGate>(Type type, ref LogText<TGate> message) where TGate : struct, ILogGate
    {
        if (message.Take() is { } text)
            Log(type, text);
    }

    public readonly struct InfoGate : ILogGate
    {
        public static bool IsOpen => IsEnabled(Type.Info);
    }

    public readonly struct WarningGate : ILogGate
    {
        public static bool IsOpen => IsEnabled(Type.Warning);
    }

    public readonly struct ErrorGate : ILogGate
    {
        public static bool IsOpen => IsEnabled(Type.Error);
    }
}
