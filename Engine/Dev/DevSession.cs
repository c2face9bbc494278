namespace Engine;

/// <summary>
/// Does what the command line asks of a run: opens one thing, plays a script, takes pictures, measures, watches the sources.
/// </summary>
internal sealed class DevSession : Component
{
    private const float USUAL_REST = 1.5f, LONGEST_FRAME = 0.1f;

    private readonly ScriptPlayer m_player = new(Switches.Value("play") ?? "", Console.Out);

    public static void Begin() => new SceneObject("Dev") { keep = true }.Add<DevSession>();

    /// <summary>Without a window there is nothing to save.</summary>
    public static void SavePicture(string file, Picture32? taken = null)
    {
        if (Backend.headless)
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        ImageKind kind = Path.GetExtension(file) is ".jpg" or ".jpeg" ? ImageKind.Jpeg : ImageKind.Png;
        File.WriteAllBytes(file, Backend.codec.Encode(taken ?? Screen.Read(), kind, 90));
    }

    protected override void OnWake()
    {
        Add<FrameStats>();
        if (Switches.Has("watch"))
            Add<HotReload>();
        if (Switches.Value("record") is { } file)
            Record(file);
        StartRoutine(Run());
    }

    private static void Record(string file)
    {
        Recorder recorder = Audio.recorder = new Recorder();
        App.quitting += () =>
        {
            File.WriteAllBytes(file, Backend.codec.EncodeSound(recorder.waveform, SoundFormat.Wav));
            File.WriteAllText($"{file}.txt", recorder.cues);
        };
    }

    private static IEnumerator Film(string folder)
    {
        for (int frame = 0; ; frame++)
        {
            yield return Wait.frameEnd;
            SavePicture(Path.Combine(folder, $"{frame:00000}.png"));
        }
    }

    private IEnumerator Run()
    {
        // A picture of a start that hangs is the one most worth having.
        // The wall's clock decides: with --fps the game's runs ahead while the start waits for its workers.
        // A script goes on too, later, and so fails with what the screen shows instead of waiting for ever.
        long giveUpAt = Environment.TickCount64 + (long)(Switches.Has("after") ? Switches.Number("after", 0.0) + 15 : 120) * 1000;
        while (Dev.starting?.Invoke() == true && !((Switches.Has("after") || Switches.Has("play")) && Environment.TickCount64 > giveUpAt))
            yield return null;
        if (Switches.Value("film") is { } folder)
            StartRoutine(Film(folder));

        List<Routine> opening = [.. DevCommands.GivenSwitches().Select(open => StartRoutine(Guarded(m_player.Perform(open))))];
        if (Switches.Value("run") is { } command)
            yield return Guarded(m_player.Perform(() => DevCommands.Run(ScriptPlayer.Words(command))));
        if (Switches.Value("play") is { } script)
        {
            App.quitting += FailUnfinished;
            yield return Guarded(
                m_player.Perform(() => script == Dev.FROM_INPUT ? m_player.Play(Console.In) : m_player.Play(File.ReadAllText(script))));
            App.quitting -= FailUnfinished;
        }

        if (Switches.Has("screenshot") || Switches.Has("after"))
            yield return Finish();
        else if (Switches.Has("run") || Switches.Has("play"))
            App.Quit();
        else if (App.headless && opening.Count > 0)
            yield return Wait.While(() => opening.Exists(routine => !routine.done));

        if (App.headless)
            App.Quit();
    }

    private IEnumerator Finish()
    {
        if (Switches.Has("after"))
            yield return Wait.RealSeconds((float)Switches.Number("after", 0.0));
        else
            yield return Rest();
        yield return Wait.frameEnd;
        App.Quit();
        if (Switches.Value("screenshot") is { } file)
            SavePicture(file);
    }

    /// <summary>
    /// Until what was opened has loaded and come to rest. A slow frame counts as a short one, since little happens within it.
    /// </summary>
    private static IEnumerator Rest()
    {
        for (float rested = 0; rested < USUAL_REST; rested = Loads.any ? 0 : rested + MathF.Min(Time.unscaledDelta, LONGEST_FRAME))
            yield return null;
    }

    /// <summary>The game may also be left through its own button, in the middle of a script.</summary>
    private static void FailUnfinished()
    {
        if (App.exitCode is not 0)
            return;

        Console.Error.WriteLine("The game was left before the script had ended.");
        App.Quit(1);
    }

    /// <summary>A failure is printed, pictured, and ends the run.</summary>
    private static IEnumerator Guarded(IEnumerator frames)
    {
        while (Advance())
            yield return null;

        bool Advance()
        {
            try
            {
                return frames.MoveNext();
            }
            catch (Exception error)
            {
                Console.Error.WriteLine(error is ScriptException or FormatException or ArgumentException ? error.Message : error);
                App.Quit(1);
                if (Switches.Value("play") is { } script && App.projectPath is { } project)
                    SavePicture(Path.Combine(project, "artifacts", "pictures", $"failed-{Path.GetFileNameWithoutExtension(script)}.png"));
                return false;
            }
        }
    }
}
