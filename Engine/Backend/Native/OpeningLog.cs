using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Listens to the window library while it opens the window. After a failure it goes on, and crashes before it returns,
/// so that its log is the last place where the game can still say what is missing.
/// </summary>
internal static unsafe class OpeningLog
{
    private const string ERROR = "GLFW: Error: ";

    // OpenGL, its version, the system's help, the format of the picture, the display. What other codes tell of, a window can do without.
    private static readonly int[] s_fatal = [65542, 65543, 65544, 65545, 65550];

    public static void During(Action open)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Hear);
        open();
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.SetTraceLogCallback(&Logging.LogConsole);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int level, sbyte* format, sbyte* arguments)
    {
        string message = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (!message.StartsWith(ERROR, StringComparison.Ordinal)
            || !int.TryParse(message[ERROR.Length..].Split(' ')[0], CultureInfo.InvariantCulture, out int code) || !s_fatal.Contains(code))
            return;

        Console.Error.WriteLine($"No window could be opened. The game needs a display with OpenGL 3.3. {message}");
        Environment.Exit(1);
    }
}
