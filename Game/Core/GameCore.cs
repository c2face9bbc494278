namespace Game.Core;

/// <summary>The root of the game: it lives as long as the process, brings the game up and owns its state and its session.</summary>
public sealed partial class GameCore : Component
{
    private static readonly Logger s_log = LogManager.GetLogger("LoadingStates");

    /// <summary>Entered in the order 1, 3, 2, 4 … 8.</summary>
    public enum StartUpStage { None = 0, Start = 1, CoreSystemsInit = 2, Bundles = 3, Session = 4, DataCaches = 5, PlayerData = 6,
        GameSystemsInit = 7, Completed = 8 }

    /// <summary>True when the window was minimised, false when it is back.</summary>
    public static event Action<bool>? OnApplicationPaused;

    /// <summary>Null where rules run without the game: on the server, in the builder, in most tests.</summary>
    public static GameCore? Instance { get => field.Alive(); private set; }

    public static bool IsInGame => Instance is not null;

    /// <summary>There is a session, and the server answers.</summary>
    public static bool IsOnline => RemoteWebService.IsOnline && Instance?.Session is { IsValid: true };

    public static string PersistentDataPath => App.savePath;

    /// <summary>Null until the game has come up.</summary>
    public static GameAds? Ads => Instance?.Get<GameAds>();

    /// <summary>Null until the login has begun, and when one thing is opened alone.</summary>
    public LogicSession? Session { get; set; }

    public float LastStageUpdateTime { get; private set; }

    /// <summary>The real time of the latest fixed step, for code off the main thread.</summary>
    public float LastRealTime { get; private set; }

    public string DeviceId { get; } = Device.id;

    public StartUpStage CurrentStartUpStage
    {
        get;
        private set
        {
            field = value;
            LastStageUpdateTime = (float)Time.real;
            LoadScreen.Instance.SetLoadingText(value);
            s_log.Info($"{value}");
        }
    }

    /// <summary>Makes the root without starting it; <see cref="InitGameTask"/> does that.</summary>
    public static GameCore Create() => new SceneObject(nameof(GameCore)) { keep = true }.Add<GameCore>();

    /// <summary>Puts the language of the options in force; English when none was chosen.</summary>
    public static void SetLanguage()
    {
        Language chosen = LocalSettings.Instance.CurrentLanguage;
        TextStorage.Language = TextStorage.ActiveLanguages.Contains(chosen) ? chosen : Language.English;
    }

    protected override void OnWake()
    {
        Instance = this;
        App.paused += OnPause;
        App.focused += OnFocus;
        App.quitting += OnQuit;
    }

    // The mail goes on while a battle is paused.
    protected override void OnFrame() => Session?.Update(Time.unscaledDelta);

    protected override void OnFixedStep() => LastRealTime = (float)Time.real;

    protected override void OnDestroy()
    {
        App.paused -= OnPause;
        App.focused -= OnFocus;
        App.quitting -= OnQuit;
    }

    private static void OnFocus(bool isFocused) => KzLog.Info($"Application focused: {isFocused}");

    private static void OnPause(bool isPause)
    {
        KzLog.Info($"Application paused: {isPause}");
        Attempt(() => OnApplicationPaused?.Invoke(isPause));
        Attempt(LocalSettings.SaveIfAvailable);
        if (DataSync.IsInit && isPause)
            SaveRecords();
        if (DataSync.IsInit)
            Attempt(() => NotificationsCore.Instance.OnPause(isPause));
        if (!isPause)
            Attempt(TimeManager.ForceSync);
    }

    private static void OnQuit()
    {
        Attempt(BundleDownloader.Shutdown);
        Attempt(static () => SpaceAdventureStateStorage.Instance?.LeaveFlight());
        Attempt(FlappyPanel.KeepScore);
        SaveRecords();
        Attempt(LocalSettings.SaveIfAvailable);
        Attempt(MusicManager.SaveData);
        Attempt(NotificationsCore.Instance.OnQuit);
        Attempt(EventManager.Instance.Shutdown);
    }

    private static void SaveRecords()
    {
        Attempt(static () => EpisodeMap.Instance?.SavePlaces());
        Attempt(DataSync.LocalSaveAll);
    }

    /// <summary>One step that fails must not cost the save behind it.</summary>
    private static void Attempt(Action step)
    {
        try
        {
            step();
        }
        catch (Exception fault)
        {
            KzLog.Error($"A step of pausing or quitting failed: {fault}");
        }
    }
}
