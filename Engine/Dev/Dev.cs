namespace Engine;

/// <summary>The door to the development tools: commands, the scripted player, and opening one thing alone.</summary>
public static partial class Dev
{
    /// <summary>As the file of <c>--play</c>: the lines come one by one on the input.</summary>
    public const string FROM_INPUT = "-";

    /// <summary>Is printed after each line that came on the input.</summary>
    public const string LINE_DONE = "line done";

    /// <summary>Opens "NAME" or "NAME:SAMPLE"; false when it doesn't know the name, and the bare template is shown.</summary>
    public static Func<string, bool>? openWindow { get; set; }

    /// <summary>Answers for the game's own names in scripts, such as "enemy:1".</summary>
    public static Func<string, EngineObject?>? findMore { get; set; }

    /// <summary>
    /// Whether the game ignores the pointer on that object for now, as in a window that is still opening; a script waits then.
    /// </summary>
    public static Func<SceneObject, bool>? isLocked { get; set; }

    /// <summary>Whether the game would ignore a key, since it has yet to answer the last press; a script waits then.</summary>
    public static Func<bool>? isBusy { get; set; }

    /// <summary>Whether the player is meant to tap that object on and on.</summary>
    public static Func<SceneObject, bool>? isTappedOn { get; set; }

    /// <summary>While this answers true the game is still starting, and switches and scripts wait.</summary>
    public static Func<bool>? starting { get; set; }

    /// <summary>The game's own columns of <c>--stats</c>; it names them before the first frame.</summary>
    public static IReadOnlyList<FrameMeter> meters { get; set; } = [];

    /// <summary>A switch opens one thing alone, so the game should not go on to its first screen.</summary>
    public static bool opensOneThing => DevCommands.GivenSwitches().Any();

    /// <summary>The names that <see cref="DevSwitchAttribute"/> gives.</summary>
    public static IEnumerable<string> switches => DevCommands.switches;

    /// <summary>Registers a command at run time; see <see cref="DevCommandAttribute"/> for the usual way.</summary>
    public static void Command(string name, Func<string[], string?> run) => DevCommands.Add(name, run);

    /// <summary>What a script's path names, or null.</summary>
    public static EngineObject? Find(string path) => ScriptPath.Find(path);

    /// <summary>For tests: plays a script, running frames until it ends.</summary>
    /// <returns>What its commands printed.</returns>
    /// <exception cref="ScriptException">A line failed.</exception>
    public static string Play(string script)
    {
        var printed = new StringWriter { NewLine = "\n" };
        var player = new ScriptPlayer("script", printed);
        for (IEnumerator frames = player.Play(script); frames.MoveNext();)
            App.Step(1 / 60f);
        return printed.ToString().TrimEnd();
    }

    /// <summary>A script as steps that a command can yield. What its lines print goes to the console.</summary>
    public static IEnumerator PlayFile(string file) => new ScriptPlayer(file, Console.Out).Play(File.ReadAllText(file));

    /// <summary>
    /// Waits for another program. Meanwhile a frame of "--fps" lasts as long as it counts: an unattended run would otherwise live through
    /// hours.
    /// Any other frame counts as long as it lasts, and would grow with each such wait.
    /// </summary>
    public static IEnumerator WaitFor(Task task)
    {
        while (!task.Wait(TimeSpan.FromSeconds(Switches.Has("fps") ? Time.unscaledDelta : 0)))
            yield return null;
    }

    [DevSwitch("window"), DevCommand("window")]
    private static void ShowWindow(string[] arguments)
    {
        string name = arguments.FirstOrDefault() ?? "";
        if (openWindow?.Invoke(name) != true && !ShowBare(name))
            throw new ScriptException($"There is no window \"{name}\"{ContentReport.Suggest(name, Assets.Names(typeof(SceneObject)))}");
    }

    [DevSwitch("scene")]
    private static void ShowScene(string[] arguments)
    {
        if (!Scenes.OpenNow(arguments.FirstOrDefault() ?? ""))
            App.Quit(1);
    }
}
