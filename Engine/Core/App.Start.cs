using System.Diagnostics;
using System.Runtime;

namespace Engine;

// What makes the start short.
public static partial class App
{
    private const int HURRIED_FRAME_RATE = 300;
    private const double SECONDS_BETWEEN_STARTING_PICTURES = 0.1;

    /// <summary>
    /// While true, frames follow each other closely and few of them are drawn. For a start behind a loading screen:
    /// it takes dozens of frames, and each would wait for the display.
    /// </summary>
    public static bool hurries { get; set; }

    /// <summary>Since the system began to load this program.</summary>
    public static TimeSpan age => DateTime.Now - processStart;

    private static DateTime processStart => field == default ? field = Process.GetCurrentProcess().StartTime : field;

    /// <summary>
    /// No build can precompile the generic types that reflection makes. The runtime notes which code a run has needed,
    /// and at the next start of the same build gets it ready on a spare core.
    /// </summary>
    private static void ReplayCompiling()
    {
        ProfileOptimization.SetProfileRoot(SafeFile.Folder(Home("cache", UserCacheFolder())));
        ProfileOptimization.StartProfile("compiled.profile");
    }
}
