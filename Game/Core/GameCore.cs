// Shell: the restart tasks, the day's rollover and the stages that wait for the server are still to come.
namespace Game.Core;

/// <summary>The root of the game: it lives as long as the process, brings the game up and owns its state and its session.</summary>
public sealed partial class GameCore : Component
{
    private static readonly Logger s_log = LogManager.GetLogger("LoadingStates");

    /// <summary>Entered in the order 1, 3, 2, 4 … 8.</summary>
    public enum StartUpStage { None = 0, Start = 1, CoreSystemsInit = 2, Bundles = 3, Session = 4, DataCaches = 5, PlayerData = 6, GameSystemsInit = 7, Completed = 8 }

    /// <summary>True when the window was minimised, false when it is back.</summary>
    public static event Action<bool>? OnApplicationPaused;

    /// <summary>Null where rules run without the game: on the server, in the builder, in most tests.</summary>
    public static GameCore? Instance { get => field.Alive(); private set; }

    public static bool IsInGame => Instance is not null;

    public static string PersistentDataPath => App.savePath;

    /// <summary>Null until the game has come up.</summary>
    public static GameAds? Ads => Instance?.Get<GameAds>();

    /// <summary>Null until the login has begun, and when one thing is opened alone.</summary>
    public LogicSession? Session { get; set; }

    public float LastStageUpdateTime { get; private set; }

    public StartUpStage CurrentStartUpStage
    {
        get;
        private set
        {
            (field, LastStageUpdateTime) = (value, (float)Time.real);
            LoadScreen.Instance.SetLoadingText(value);
            s_log.Info($"{value}");
        }
    }

    /// <summary>Makes the root without starting it; <see cref="InitGameTask"/> does that.</summary>
    public static GameCore Create() => new SceneObject(nameof(GameCore)) { keep = true }.Add<GameCore>();

    public static void PurchaseEpisodeProgress(EpisodeData episode, MissionDifficulty difficulty) =>
        KzLog.Warning($"The progress of episode {episode.Id} on {difficulty} cannot be granted yet");

    protected override void OnWake()
    {
        Instance = this;
        App.paused += OnPause;
        App.quitting += SaveAll;
    }

    protected override void OnFrame() => Session?.Update(Time.delta);

    protected override void OnDestroy()
    {
        App.paused -= OnPause;
        App.quitting -= SaveAll;
    }

    private static void OnPause(bool isPause)
    {
        KzLog.Info($"Application paused: {isPause}");
        OnApplicationPaused?.Invoke(isPause);
        if (isPause)
            SaveAll();
    }

    private static void SaveAll()
    {
        DataSync.LocalSaveAll();
        LocalSettings.SaveIfAvailable();
    }
}
