using System.Diagnostics;
using System.Runtime;
using System.Runtime.CompilerServices;

namespace Engine;

// What makes the start short.
public static partial class App
{
    /// <summary>Since the system began to load this program.</summary>
    public static TimeSpan age => DateTime.UtcNow - processStart;

    private static DateTime processStart => field == default ? field = Process.GetCurrentProcess().StartTime.ToUniversalTime() : field;

    /// <summary>To open the window is half of the way to the first picture, and only the main thread may do it.</summary>
    private static Task PrepareBesideWindow(Assembly game, Action readAhead) => Task.WhenAll(
        Task.Run(() =>
        {
            TypeCatalog.Add(game);
            DevCommands.GivenSwitches();
        }),
        Task.Run(Prefs.ReadAhead),
        Task.Run(() =>
        {
            // One after the other: both make engine objects.
            if (headless)
                return;
            readAhead();
            RuntimeHelpers.RunClassConstructor(typeof(Shader).TypeHandle);
        }));

    /// <summary>
    /// No build can precompile the generic types that reflection makes. The runtime notes which code a run has needed,
    /// and at the next start of the same build gets it ready on a spare core.
    /// </summary>
    private static void ReplayCompiling()
    {
        ProfileOptimization.SetProfileRoot(cachePath);
        ProfileOptimization.StartProfile("compiled.profile");
    }
}
