using System.Runtime.InteropServices;

namespace Engine;

// What the system says to a program that shall end: at a log-out, in a closed terminal, after a time limit. Left to itself the runtime
// obeys at once, so that nothing is saved any more, and the scratch profile stays behind.
public static partial class App
{
    /// <summary>Then a frame hangs, and the process ends without it.</summary>
    private static readonly TimeSpan s_longestFarewell = TimeSpan.FromSeconds(10);

    /// <summary>With the exit code by which others know that this is how the program ended.</summary>
    private static readonly (PosixSignal Signal, int Code)[] s_signals =
        [(PosixSignal.SIGHUP, 129), (PosixSignal.SIGINT, 130), (PosixSignal.SIGTERM, 143)];

    // A registration holds as long as somebody knows it.
    private static PosixSignalRegistration[] s_obeyed = [];
    private static volatile bool s_isLooping;

    private static void ObeySignals() =>
        s_obeyed = [.. s_signals.Select(known => PosixSignalRegistration.Create(known.Signal, context => End(context, known.Code)))];

    private static void End(PosixSignalContext context, int code)
    {
        context.Cancel = true;
        if (s_isLooping)
        {
            Post(() => Quit(code));
            Thread.Sleep(s_longestFarewell);
        }

        Environment.Exit(code);
    }
}
