namespace Game.Core;

/// <summary>What the client does once the engine stands.</summary>
public static partial class GameStart
{
    /// <summary>The built-in pictures that the loading screen is made of.</summary>
    internal static readonly string[] s_firstPictures = ["loading/game_01.jpg", "ui/atlases/kit-page.png"];

    /// <summary>
    /// What some checks of the whole game need besides. It goes behind what was given, since the first of two equal switches counts.
    /// </summary>
    public static string[] ImpliedSwitches =>
        Switches.Has("check-hits") || Switches.Value("run") == "windows tour" ? ["--headless", "--fps", "60"]
        : Switches.Has("effect-sheet") ? ["--unattended", "--fps", "30"]
        : [];

    /// <summary>Whether consent, login and the choice of a server come first. A run that nobody sits before has no use for them.</summary>
    private static bool HasStartScreens =>
        Switches.Value("start-screens") is { } choice ? choice == "on" : !App.automated && !Dev.opensOneThing;

    public static void ReadAhead()
    {
        BuiltInBundle.ReadAhead();
        Array.ForEach(s_firstPictures, path => Assets.builtIn?.DecodeAhead(path));
    }

    public static void Begin()
    {
        FoundationStart.Begin();
        if (!BuiltInBundle.Require())
            return;

        if (App.takenPath is { } taken)
        {
            SecondGame.Tell(taken);
            return;
        }

        if (UnknownSwitch.Find() is { } word)
        {
            UnknownSwitch.Tell(word);
            return;
        }

        if (BattleCommand.IsRequested)
        {
            App.Quit(BattleCommand.RunInConsole());
            return;
        }

        WebGLReceiver.Listen();
        ServeScripts();
        if (HasStartScreens)
            GatelineController.Open(StartCore);
        else
            StartCore();
    }

    /// <summary>Tells the player in his language why the game doesn't start. The button ends it.</summary>
    internal static void Refuse(string key, params object[] arguments)
    {
        if (TextStorage.ActiveLanguages.Contains(LocalSettings.Instance.CurrentLanguage))
            TextStorage.ChosenLanguage = LocalSettings.Instance.CurrentLanguage;
        ContentDownloadingWindow window = ContentDownloadingWindow.Instance;
        window.ShowError(string.Format(ContentDownloadingWindow.GetText(key, key), arguments), () => App.Quit(), buttonKey: "Start_Exit");
        window.SetTile("");
    }

    private static void StartCore()
    {
        TaskBase start = new GameCore.InitGameTask(GameCore.Create()).Run();
        Dev.starting = () => !start.HasFinished;
    }
}
