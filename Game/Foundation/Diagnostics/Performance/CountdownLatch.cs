using System.Diagnostics;

namespace Game.Foundation;

/// <summary>A stopwatch that nests, for a quick look at what takes long. Each thread has its own.</summary>
public static class CountdownLatch
{
    [ThreadStatic] private static Stack<(string Name, long Start)>? s_stack;

    public static void Begin(string name) => (s_stack ??= new()).Push((name, Stopwatch.GetTimestamp()));

    /// <summary>Prints the seconds since the matching <see cref="Begin"/>, if there is one.</summary>
    public static void End()
    {
        if (s_stack == null || !s_stack.TryPop(out (string Name, long Start) top))
            return;

        double seconds = Stopwatch.GetElapsedTime(top.Start).TotalSeconds;
        Console.WriteLine(FormattableString.Invariant($"CountdownLatch: name={top.Name}, time={seconds}, inherits={s_stack.Count}"));
    }
}
