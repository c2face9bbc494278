namespace Game.Core;

/// <summary>
/// Keeps the player's record in step with the server, and saves it: when asked, every 20 seconds, soon after the inventory has changed,
/// the player has tapped or a window has opened, and when the game ends.
/// </summary>
public sealed partial class DataSync : Component
{
    public const float MIN_DELAY_TIME = 10;
    public const float MAX_DELAY_TIME = 1200;

    /// <summary>Long enough that a reward of many items is saved once.</summary>
    private const float SECONDS_FROM_GAIN_TO_SAVE = 0.4f;

    private static readonly List<IDataSync> s_data = [];
    private static DataSync? s_instance;

    private double m_nextCommit;
    private double m_nextSave = double.PositiveInfinity;

    static DataSync() => App.reset += () =>
    {
        Shutdown();
        Enabled = false;
        Resyncing = false;
        SaveDelay = MIN_DELAY_TIME;
    };

    public static IDataSync<PlayerData>? PlayerData { get; private set; }

    /// <summary>Every record has a working copy.</summary>
    public static bool IsInit => s_data.Count > 0 && s_data.TrueForAll(static channel => channel.HasWorkingCopy);

    public static bool IsAnyLock => s_data.Exists(static channel => channel.IsLock);

    /// <summary>False without a login and while the session is being restored: nothing may go to the server then.</summary>
    public static bool Enabled { get; set; }

    /// <summary>While the record is loaded at a start or restart, the server's copy holds, whichever revision is higher.</summary>
    public static bool Resyncing { get; set; }

    /// <summary>The seconds between two automatic commits.</summary>
    public static float SaveDelay { get; set => field = Math.Clamp(value, MIN_DELAY_TIME, MAX_DELAY_TIME); } = MIN_DELAY_TIME;

    public static void CreatePlayerData(string fileName)
    {
        if (PlayerData != null)
            KzLog.Error("PlayerData already exists");
        else
            s_data.Add(PlayerData = new Base<PlayerData>(fileName) { LostAccountsFile = AccountSaves.TakePlace(fileName) });
    }

    /// <summary>Fetches each record, or reads the device's copy where there is no server, and starts the automatic commits.</summary>
    public static void Init()
    {
        if (s_instance == null)
            s_instance = new SceneObject(nameof(DataSync)) { keep = true }.Add<DataSync>();
        Enabled = GameCore.Instance?.Session != null;
        if (IsInit)
            return;

        foreach (IDataSync channel in s_data)
        {
            if (GameCore.IsOnline)
                channel.Update();
            else
                channel.LocalLoad();
        }
    }

    /// <summary>Forgets the records, for another account's to take their place.</summary>
    public static void Shutdown()
    {
        PlayerData?.WorkingCopy?.StopListening();
        PlayerData = null;
        s_data.Clear();
    }

    public static void UnlockAll() => s_data.ForEach(static channel => channel.Unlock());

    public static void UpdateAll() => s_data.ForEach(static channel => channel.Update());

    /// <summary>After anything that a player would hate to lose.</summary>
    public static void CommitAll()
    {
        if (IsInit)
            s_data.ForEach(static channel => channel.Commit());
    }

    /// <summary>Sends the records, and ends when the server has them or has failed: what others read there is then up to date.</summary>
    public static IEnumerator CommitAndWait()
    {
        while (IsAnyLock)
            yield return null;
        CommitAll();
        while (IsAnyLock)
            yield return null;
    }

    /// <summary>Within half a second, together with all else that asks for it meanwhile. For what may happen many times in a row.</summary>
    public static void SaveSoon()
    {
        if (s_instance.Alive() is { } sync)
            sync.m_nextSave = Math.Min(sync.m_nextSave, Time.real + SECONDS_FROM_GAIN_TO_SAVE);
    }

    public static void LocalSaveAll() => s_data.ForEach(static channel => channel.LocalSave());

    public static void ResetAll(ResetMode mode) => s_data.ForEach(channel => channel.Reset(mode));

    protected override void OnWake()
    {
        m_nextCommit = Time.real + SaveDelay;
        DataSyncServiceProxy server = DataSyncServiceProxy.RemoteInstance;
        Base<PlayerData>.RemoteGetData = server.GetPlayerData;
        Base<PlayerData>.RemoteSendData = server.CommitPlayerData;
        Base<PlayerData>.AfterUpdate = static () =>
        {
            Core.PlayerData.WorkingCopy?.InitAfterUpdate();
            EventManager.SendResources();
        };
        Inventory.OnChanged += SaveSoon;
        FollowWindows();
    }

    protected override void OnFrame()
    {
        TellOfFailedSave();

        // Whatever a tap has changed, nobody shall have to do it again.
        if (Input.Up(Key.Mouse0) || Input.Up(Key.Escape))
            SaveSoon();
        if (BattleCore.State == BattleCore.StateType.Run)
            return;

        if (Time.real >= m_nextSave)
        {
            m_nextSave = double.PositiveInfinity;
            LocalSaveAll();
            LocalSettings.SaveIfChanged();
        }

        if (Time.real < m_nextCommit || Resyncing || GameCore.Instance?.GameState == GameState.SpaceAdventure01)
            return;

        m_nextCommit = Time.real + SaveDelay;
        CommitAll();
    }

    protected override void OnDestroy()
    {
        Inventory.OnChanged -= SaveSoon;
        LeaveWindows();
    }
}
