using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;

namespace Engine;

/// <summary>The program: its start, its loop of frames and its end.</summary>
public static partial class App
{
    // A hurried frame leaves the cores to the workers that it waits for.
    private const int USUAL_FRAME_RATE = 60, HURRIED_FRAME_RATE = 500;

    private static readonly ConcurrentQueue<Action> s_posted = new();
    private static int s_mainThread = Environment.CurrentManagedThreadId;

    static App()
    {
        AppDomain.CurrentDomain.ProcessExit += (_, _) => DropScratch();
        ObeySignals();
    }

    /// <summary>The window was minimised, or is back.</summary>
    public static event Action<bool>? paused;

    public static event Action<bool>? focused;

    /// <summary>The player wants to close the window; a handler that answers false keeps it.</summary>
    public static event Func<bool>? closing;

    /// <summary>The clock has moved on, and nothing else of the frame has happened yet.</summary>
    public static event Action? ticked;

    /// <summary>Runs to its end before the process does.</summary>
    public static event Action? quitting;

    /// <summary>The scratch profile is about to go. Windows deletes no folder in which a file is open.</summary>
    public static event Action? droppingScratch;

    /// <summary><see cref="StartHeadless"/> has emptied the scene: static state that outlives objects starts afresh here.</summary>
    public static event Action? reset;

    /// <summary>0 or less: the display's rate.</summary>
    public static int targetFrameRate { get; set; } = USUAL_FRAME_RATE;

    /// <summary>
    /// The player looks at a still picture and waits: frames follow each other without a pause, and only some of them are drawn.
    /// </summary>
    public static bool hurries { get; set; }

    public static bool headless { get; private set; } = true;

    /// <summary>Nobody sits before this run: it has its own scratch profile unless one is named, and fails on a logged exception.</summary>
    public static bool automated { get; private set; }

    /// <summary>What <see cref="Quit"/> was told; null while the game goes on.</summary>
    public static int? exitCode { get; private set; }

    public static bool onMainThread => Environment.CurrentManagedThreadId == s_mainThread;

    /// <summary>Runs the game until it quits, and sets the exit code of the process.</summary>
    /// <param name="readAhead">Runs on a worker while the window opens. It may open bundles and begin to decode, and nothing else.</param>
    public static void Run(string[] arguments, Assembly game, Action start, Action readAhead)
    {
        Switches.Set(arguments);
        headless = Switches.Has("headless") || Switches.Has("run");
        automated = headless || Switches.Has("screenshot") || Switches.Has("play") || Switches.Has("film") || Switches.Has("unattended");

        // A window opened alone fills the record with its sample, which must not reach a real player.
        s_usesScratch = (automated || Switches.Has("window")) && !Switches.Has("profile");
        try
        {
            if (!ClaimProfile())
            {
                Console.Error.WriteLine($"The game is running already, as the player \"{profile}\". --profile NAME starts another player.");
                if (automated)
                {
                    Environment.ExitCode = 2;
                    return;
                }

                takenPath = savePath;
                s_usesScratch = true;
            }

            if (!s_usesScratch)
                ReplayCompiling();
            TakeThread();
            Task prepared = PrepareBesideWindow(game, readAhead);
            if (Switches.Has("seed"))
                Rng.state = (ulong)Switches.Number("seed", 0);
            OpenWindow();
            prepared.GetAwaiter().GetResult();
            ShowIcon();
            start();

            // A start that has done the whole run by itself leaves nothing to open.
            if (exitCode is null)
                DevSession.Begin();
            Loop();
        }
        catch (Exception error) when (error is FormatException or IOException or GpuException)
        {
            Console.Error.WriteLine(error.Message);
            Quit(2);
        }

        Log.Raise(quitting);
        Prefs.Save();
        Backend.Close();
        Environment.ExitCode = exitCode is 0 && automated && Log.exceptionCount > 0 ? 1 : exitCode ?? 0;
    }

    /// <summary>
    /// Starts the engine without a window, on an empty scene and an empty scratch profile. Frames come from <see cref="Step"/>.
    /// </summary>
    /// <param name="keepProfile">Keeps the files of the start before, as a restart of the game would.</param>
    public static void StartHeadless(Assembly game, bool keepProfile = false)
    {
        TakeThread();
        TypeCatalog.Add(game);
        World.Clear();
        s_posted.Clear();
        Time.Reset();
        Backend.UseNull();
        Rendering.Reset();
        Audio.Reset();
        Switches.Set();
        if (keepProfile)
            Prefs.Save();
        else
            DropScratch();
        Prefs.Forget();
        headless = true;
        automated = true;
        s_usesScratch = true;
        hurries = false;
        exitCode = null;
        Log.Raise(reset);
    }

    /// <summary>Runs one whole frame, with exact poses: nothing is interpolated.</summary>
    public static void Step(float seconds) => Frame.Run(seconds, interpolate: false);

    /// <summary>From any thread: runs the action at the beginning of the next frame.</summary>
    public static void Post(Action action) => s_posted.Enqueue(action);

    /// <summary>Ends the game after this frame. A failure is never overwritten by a later success.</summary>
    public static void Quit(int code = 0) => exitCode = exitCode is null or 0 ? code : exitCode;

    /// <summary>Shows an absolute http or https address in the player's browser; anything else is refused.</summary>
    public static void OpenUrl(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? address) || address.Scheme is not ("http" or "https"))
            Log.Write(LogKind.Warning, $"Not a web address: \"{url}\"");
        else
            Backend.window.OpenUrl(address.AbsoluteUri);
    }

    internal static void BeginFrame() => Log.Raise(ticked);

    internal static void RunPosted()
    {
        for (int count = s_posted.Count; count > 0 && s_posted.TryDequeue(out Action? action); count--)
            Log.Raise(action);
    }

    internal static void RequestClose()
    {
        bool agreed = true;
        foreach (Func<bool> handler in Delegate.EnumerateInvocationList(closing))
            Log.Raise(() => agreed &= handler());
        if (agreed)
            Quit();
    }

    private static void TakeThread()
    {
        s_mainThread = Environment.CurrentManagedThreadId;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
    }

    private static void Loop()
    {
        double fixedRate = Switches.Number("fps", 0.0);
        var clock = Stopwatch.StartNew();
        double last = 0;
        s_isLooping = true;
        while (exitCode is null)
        {
            double begin = clock.Elapsed.TotalSeconds;
            Frame.Run((float)(fixedRate > 0 ? 1 / fixedRate : begin - last), interpolate: true);
            last = begin;

            // With a fixed rate nobody watches the clock, so an automated run goes as fast as it can.
            if (fixedRate > 0 && automated)
                continue;
            double rate = fixedRate > 0 ? fixedRate
                : hurries ? HURRIED_FRAME_RATE
                : targetFrameRate > 0 ? targetFrameRate : Screen.refreshRate;
            double spare = begin + 1 / rate - clock.Elapsed.TotalSeconds;
            if (spare > 0.001)
                Thread.Sleep(TimeSpan.FromSeconds(spare));
        }
    }
}
