// Shell: the exchange with the server, signatures and checkpoints; a commit is a local save so far.
namespace Game.Core;

/// <summary>Holds the working copy of the player record, and saves it: when asked, every few seconds, and when the game ends.</summary>
public sealed class DataSync : Component
{
    public const float MIN_DELAY_TIME = 10;
    public const float MAX_DELAY_TIME = 1200;

    private static DataSync? s_instance;

    private double m_nextSave;
    private bool m_hasToldOfFailure;

    static DataSync() => App.reset += Shutdown;

    public static RecordFile<PlayerData>? PlayerData { get; private set; }

    public static bool IsInit => PlayerData?.WorkingCopy != null;

    /// <summary>False while the session is being restored: nothing may go to the server then.</summary>
    public static bool Enabled { get; set; } = true;

    /// <summary>The seconds between two automatic saves.</summary>
    public static float SaveDelay { get; set => field = Math.Clamp(value, MIN_DELAY_TIME, MAX_DELAY_TIME); } = MIN_DELAY_TIME;

    public static void CreatePlayerData(string fileName)
    {
        if (PlayerData != null)
            KzLog.Error("PlayerData already exists");
        else
            PlayerData = new RecordFile<PlayerData>(Path.Combine(App.savePath, fileName), NewPlayer);
    }

    /// <summary>Reads the record, or makes a new one, and starts the automatic saves.</summary>
    public static void Init()
    {
        if (s_instance == null)
            s_instance = new SceneObject(nameof(DataSync)) { keep = true }.Add<DataSync>();
        PlayerData?.LocalLoad();
    }

    public static void Shutdown() => PlayerData = null;

    public static void CommitAll() => LocalSaveAll();

    public static void LocalSaveAll() => PlayerData?.LocalSave();

    protected override void OnWake() => m_nextSave = Time.real + SaveDelay;

    protected override void OnFrame()
    {
        TellOfFailedSave();
        if (Time.real < m_nextSave)
            return;

        m_nextSave = Time.real + SaveDelay;
        CommitAll();
    }

    private static PlayerData NewPlayer()
    {
        var player = new PlayerData();
        player.Complete();
        return player;
    }

    /// <summary>Once in a run, and not over a battle, which would go on behind the message.</summary>
    private void TellOfFailedSave()
    {
        if (m_hasToldOfFailure || PlayerData is not { HasSaveFailed: true })
            return;

        m_hasToldOfFailure = true;
        ModalWindowManager.Instance.AddModalTask<ImportantMessageWindow>(
            window => window.MessageKey = "Save_Failed", ModalWindowManager.s_exceptBattlePredicate);
    }
}
