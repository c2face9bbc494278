namespace Game.Core;

/// <summary>The player's options, and the little else that the game remembers per device. None of it goes to the server.</summary>
public sealed class LocalSettings
{
    // The ship graveyard is fought as a challenge, but keeps settings of its own.
    private const int SHIP_GRAVEYARD = 100008;

    private static LocalSettings? s_instance;

    /// <summary>What this run has last written to the file.</summary>
    private static byte[] s_saved = [];

    [Member(9)] private Dictionary<int, List<PlayerMessage>> m_clientIdToPlayerMessages = [];

    // All servers number their accounts alike. Those at shared ones are told apart by their keys.
    [Member(26)] private Dictionary<string, List<PlayerMessage>> m_guestToPlayerMessages = [];

    // Saved as numbers, since what an enumeration lacks is read as its lowest value: here the graveyard, and a frame rate of 0.
    [Member(11)] private Dictionary<int, SettingsForBattleType> m_settingsForBattleType = [];
    [Member(19)] private int m_fps;

    static LocalSettings() => App.reset += () =>
    {
        s_instance = null;
        s_saved = [];
    };

    public static LocalSettings Instance => s_instance ??= LocalData.Load<LocalSettings>(LocalData.SettingsDataFile) ?? new LocalSettings();

    // Sound
    [Member(15)] public bool GlobalAudioIsOn { get; set; } = true;
    [Member(2)] public bool SoundIsOn { get; set; } = true;
    [Member(3)] public bool MusicIsOn { get; set; } = true;
    [Member(22)] public float SoundLevel { get; set => field = Math.Clamp(value, 0, 1); } = 1;
    [Member(23)] public float MusicLevel { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    // What muting found, and unmuting brings back
    [Member(16)] public bool LastSoundIsOn { get; set; } = true;
    [Member(17)] public bool LastMusicIsOn { get; set; } = true;
    [Member(24)] public float LastMusicLevel { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    // Picture
    [Member(7)] public GraphicSettings.Mode GraphicsQuality { get; set; } = GraphicSettings.Mode.Undefined;
    [Member(25)] public ShakeConfig.ShakeStrength ShakeStrength { get; set; }
    [Member(20)] public bool IsFlagshipHasBlackGhostSkin { get; set; }
    [Member(21)] public bool Snowfall { get; set; } = true;
    [Member(1)] public bool AutoRecord { get; set; }

    /// <summary>0 until one is chosen.</summary>
    public FpsValue Fps { get => (FpsValue)m_fps; set => m_fps = (int)value; }

    // Interface
    [Member(10)] public Language CurrentLanguage { get; set; } = Language.NotDefined;
    [Member(12)] public Dictionary<DeckWindow.Mode, bool> DeckSortingEnabled { get; set; } = [];
    [Member(13)] public Dictionary<NotificationTrigger, bool> NotificationsEnabled { get; set; } = [];

    // Installation
    [Member(4)] public int CdnIndex { get; set; }
    [Member(5)] public string? InstallType { get; set; }
    [Member(6)] public string? InstallMediaSource { get; set; }
    [Member(14)] public string LastBuildVersion { get; set; } = "";

    public static void SaveIfAvailable() => s_instance?.Save();

    /// <summary>For whoever asks often.</summary>
    public static void SaveIfChanged()
    {
        if (s_instance != null && !Rududa.Serialize(s_instance).AsSpan().SequenceEqual(s_saved))
            s_instance.Save();
    }

    public static void ResetBattleSettings() => s_instance?.m_settingsForBattleType.Clear();

    /// <summary>A disk that is full or read-only costs the options, not the game.</summary>
    public void Save()
    {
        try
        {
            LocalData.Save(this, LocalData.SettingsDataFile);
            s_saved = Rududa.Serialize(this);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"The settings can't be saved: {error.Message}");
        }
    }

    public SettingsForBattleType GetSettings(BattleType battleType)
    {
        bool isGraveyard = battleType == BattleType.Challenge && Challenge.CurrentMode == Challenge.Mode.ShipGraveyard;
        int key = isGraveyard ? SHIP_GRAVEYARD : (int)battleType;
        bool startsByHand = battleType is BattleType.Campaign_Mission or BattleType.GrandArena;
        return m_settingsForBattleType.GetValueOrDefault(key)
            ?? (m_settingsForBattleType[key] = new SettingsForBattleType { AutoBattle = !startsByHand });
    }

    public bool IsNotificationEnabled(NotificationTrigger trigger) => NotificationsEnabled.GetValueOrDefault(trigger, true);

    public void SetNotificationEnabled(NotificationTrigger trigger, bool on) => NotificationsEnabled[trigger] = on;

    /// <summary>The letters of the account with that number at the present server.</summary>
    public List<PlayerMessage> GetPlayerMessages(int clientId)
    {
        List<PlayerMessage>? byNumber = m_clientIdToPlayerMessages.GetValueOrDefault(clientId);
        if (GameCore.Instance?.Session?.AuthManager.UserAuthData is not { installation: { } installation } login)
            return byNumber ?? (m_clientIdToPlayerMessages[clientId] = []);

        string guest = $"{clientId}-{SecurityUtils.Fingerprint(login.key)}";
        if (m_guestToPlayerMessages.TryGetValue(guest, out List<PlayerMessage>? own))
            return own;

        // Older games kept all letters by the number alone. An account of that time takes over whatever may be its own.
        bool isOfThatTime = installation == login.uid;
        return m_guestToPlayerMessages[guest] = isOfThatTime && byNumber != null ? [.. byNumber] : [];
    }

    /// <summary>False when the account has that message already.</summary>
    public bool AddToMail(int clientId, PlayerMessage message)
    {
        List<PlayerMessage> messages = GetPlayerMessages(clientId);
        if (messages.Exists(known => known.Id == message.Id))
            return false;

        messages.Add(message);
        return true;
    }
}

/// <summary>How the player last fought one type of battle.</summary>
public sealed class SettingsForBattleType
{
    [Member(1)] public bool AutoBattle { get; set; }
    [Member(2)] public bool FastBattle { get; set; }
}
