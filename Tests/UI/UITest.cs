namespace Tests;

/// <summary>
/// Base of tests of windows: the real content, the game's root in no state yet, and the interface on a canvas of 1920 × 1080.
/// It is the same Monday at noon for all, so that no day ends in the middle.
/// </summary>
public abstract class UITest : EngineTest
{
    /// <summary>Long enough for any window to open or close, and for a button to act.</summary>
    private const float SETTLE_SECONDS = 0.6f;

    private static readonly Lazy<string[]> s_kit = new(() =>
        [.. Directory.GetFiles(Path.Combine(App.projectPath!, "Content", "ui", "kit"), "*.xml", SearchOption.AllDirectories).Order()
            .Select(File.ReadAllText)]);

    protected static UICore UI => UICore.Instance;
    protected static ModalWindowManager Modals => ModalWindowManager.Instance;

    /// <summary>
    /// The names of the open windows, from the back, without the backdrop, the panel and the chat that go along with the pages.
    /// </summary>
    protected static string OpenWindows => string.Join(' ',
        UI.ActiveWindows.Where(window => window is not (LobbyBackgroundWindow or StatusPanel or ChatWindow)).OrderBy(window => window.Depth)
        .Select(window => window.name));

    [SetUp]
    public virtual void OpenInterface()
    {
        Backend.UseNull(1920, 1080);
        Dev.findMore = GameStart.Find;
        TimeManager.SetTime(START_TIME);
        GameContent.Load();
        GameCore.Create();
        TaskBase loading = new LoadUITask().Run();
        Until(() => loading.HasFinished);
        Logged.Clear();
    }

    /// <summary>Makes the window of a class that only a test has, from the kit's elements.</summary>
    protected static T Make<T>(string children = "", string attributes = "") where T : Window =>
        (T)UI.InstantiateWindow(Build($"<box is='{typeof(T).Name}' {attributes}>{children}</box>").Get<T>()!);

    protected static SceneObject Build(string xml, string name = "template") => Templates.FromXml(xml, name, kits: s_kit.Value);

    /// <summary>Shows these elements in a window without logic.</summary>
    protected static Window Show(string children)
    {
        Window window = Make<SheetWindow>(children);
        window.Show(Window.WindowMode.NotAnimated);
        Frames(2);
        return window;
    }

    protected static T The<T>(string name) where T : class => UI.All<Transform>(inactive: true).Last(found => found.name == name).Get<T>()!;

    protected static void Settle() => Seconds(SETTLE_SECONDS);

    /// <summary>Plays lines of a script, and lets what they have started come to rest.</summary>
    protected static void Play(string script)
    {
        Dev.Play(script);
        Settle();
    }

    /// <summary>Presses at the first pixel, moves through the others, and lets go; a frame for each.</summary>
    protected static void Stroke(params Vector2[] pixels)
    {
        Do(input => input.pointer = pixels[0]);
        Do(input => input.Set(Key.Mouse0, true));
        foreach (Vector2 pixel in pixels[1..])
            Do(input => input.pointer = pixel);
        Do(input => input.Set(Key.Mouse0, false));

        static void Do(Action<InputState> action)
        {
            App.Post(() => action(Backend.input));
            Frames();
        }
    }

    protected static void Enter(GameState state)
    {
        TaskBase transition = GameStateTransitionTask.Start(state);
        Until(() => transition.HasFinished);
        Settle();
    }

    private sealed class SheetWindow : Window;
}
