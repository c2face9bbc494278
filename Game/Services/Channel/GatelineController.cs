using System.Globalization;

namespace Game.Services;

/// <summary>
/// The door to the distribution channel, and the first thing that a player meets: it asks for his consent, logs him in and lets him enter
/// the game. It lives as long as the process. When the core is started directly there is none, and all static members stand in for it.
/// </summary>
public sealed partial class GatelineController : ChannelSdkListener
{
    private const string CONSENT_PREFERENCE = "WCG", ReadPhoneStatePermission = "android.permission.READ_PHONE_STATE";
    private const string TEMPLATE = "prefabs/UI/StartScene", ERROR_TEMPLATE = "prefabs/UI/LoginErrorScreen";
    private const int START_FRAME_RATE = 30, REAL_NAME_REGISTRATION = 105;

    private static GameRoleInfo? gameRoleInfo;
    private static bool isFirstStart = true, processFirstGameEntry;
    private static string? s_uid;
    private static Action? s_startGameCore;

    [Serialize] private ConsentScreen consentScreen = null!;
    [Serialize] private EntryScreen entryScreen = null!;
    [Serialize] private GameServersScreen gameServersScreen = null!;
    [Serialize] private MasterErrorOverlayScreen masterErrorOverlayScreen = null!;
    [Serialize] private MessageBoxScreen messageBoxScreen = null!;
    [Serialize] private PolicyScreen policyScreen = null!;
    [Serialize] private PrivateBetaNoticeScreen privateBetaNoticeScreen = null!;
    [Serialize] private RatingScreen ratingScreen = null!;

    /// <summary>What only the start screens need: their picture and the name of the game.</summary>
    [Serialize] private SceneObject m_backdrop = null!;

    static GatelineController() => App.reset += () =>
    {
        gameRoleInfo = null;
        isFirstStart = true;
        processFirstGameEntry = false;
        s_uid = null;
        Sdk = new LocalChannelSdk();
        s_startGameCore = null;
        PlayerName = "";
        s_orders.Clear();
    };

    /// <summary>Null when the core was started directly.</summary>
    public static GatelineController? Instance { get => field.Alive(); private set; }

    public static IChannelSdk Sdk { get; set; } = new LocalChannelSdk();

    /// <summary>Whether purchases are simulated, within a daily limit.</summary>
    public static bool IsPrivateBetaTestMode => true;

    /// <summary>Whether a notice opens together with the entry screen.</summary>
    public static bool ShowAnnouncement => true;

    public static string ProductCode => ReportConfig.Instance.ProductCode;

    public static string ChannelType => Sdk.channelType().ToString(CultureInfo.InvariantCulture);

    /// <summary>The channel's type and its id of the account. Whoever knows it can take the account, so it is kept like a key.</summary>
    public static string UID => s_uid ?? (Instance == null ? UseLastAccount() : "");

    public static string PlayerName { get; private set; } = "";

    /// <summary>True once the player has agreed to be counted.</summary>
    public static bool HasPlayerGivenInitialConsent
    {
        get => Prefs.Get(CONSENT_PREFERENCE, 0) == 1;
        set
        {
            Prefs.Set(CONSENT_PREFERENCE, value ? 1 : 0);
            Prefs.Save();
        }
    }

    public ConsentScreen ConsentScreen => consentScreen;
    public GameServersScreen GameServersScreen => gameServersScreen;
    public MasterErrorOverlayScreen MasterErrorOverlayScreen => masterErrorOverlayScreen;

    /// <summary>Opens the start screens.</summary>
    /// <param name="startGameCore">Called once, when the player enters the game.</param>
    public static void Open(Action startGameCore)
    {
        s_startGameCore = startGameCore;
        if (TextStorage.ActiveLanguages.Contains(LocalSettings.Instance.CurrentLanguage))
            TextStorage.ChosenLanguage = LocalSettings.Instance.CurrentLanguage;
        foreach (string template in (string[])[TEMPLATE, ERROR_TEMPLATE])
            Clone(Assets.BuiltIn<SceneObject>(template) ?? throw new IOException($"The built-in \"{template}\" is missing"));
    }

    public static void ShowEntryScreen()
    {
        Instance?.entryScreen.SetState(true);
        if (ShowAnnouncement)
            Instance?.privateBetaNoticeScreen.SetState(true);
    }

    public static void SetRatingScreenState(bool visible) => Instance?.ratingScreen.SetState(visible);

    public static void ShowPolicy(string text)
    {
        Instance?.policyScreen.SetText(text);
        Instance?.policyScreen.SetState(true);
    }

    public static void ShowMessageBox(MessageBoxScreen.Settings settings)
    {
        Instance?.messageBoxScreen.Init(settings);
        Instance?.messageBoxScreen.SetState(true);
    }

    /// <summary>The player wants to play.</summary>
    public static void EnterGame()
    {
        GameRoleInfo role = GetRole();
        KzLog.Info("[Gateline] enterGame");
        Sdk.callFunction(REAL_NAME_REGISTRATION);
        Sdk.enterGame(role);
        if (processFirstGameEntry)
            GatelineReportingAnalyticsController.SendEvent("FirstEntry", GatelineReportingDailyEventTypes.None);
        processFirstGameEntry = false;
        Instance?.StartGame();
    }

    /// <summary>Tells the channel the player's level.</summary>
    public static void UpdateRole(int level)
    {
        if (Instance == null)
            return;

        GameRoleInfo role = GetRole();
        KzLog.Info($"[Gateline] updateRole, level: {level}");
        role.gameRoleLevel = level.ToString(CultureInfo.InvariantCulture);
        Sdk.updateRole(role);
    }

    /// <summary>Logs out; the channel then asks which account to go on with, and the game begins anew with that.</summary>
    [DevCommand("switch-account")]
    public static void SwitchAccount()
    {
        if (Instance == null)
            return;

        LoadScreen.Instance.Show(LoadScreen.Type.Game_01);
        KeepName();
        Sdk.logout();
    }

    /// <summary>Ends the game, after the channel has agreed.</summary>
    public static void Exit()
    {
        if (Instance == null)
            App.Quit();
        else
            Sdk.exit();
    }

    public override void onInitSuccess()
    {
        KzLog.Info("[Gateline] onInitSuccess, logging in");
        Sdk.login();
    }

    public override void onInitFailed(ErrorMsg? error)
    {
        KzLog.Error($"[Gateline] onInitFailed, error: {error?.errMsg}, reinitializing");
        Sdk.init();
    }

    public override void onLoginSuccess(UserInfo user)
    {
        KzLog.Info($"[Gateline] onLoginSuccess, uid: {SecurityUtils.Abridge(user.uid)}");
        SetUser(user);
        if (isFirstStart)
            ShowEntryScreen();
        else
            StartGame();
    }

    public override void onSwitchAccountSuccess(UserInfo user)
    {
        KzLog.Info($"[Gateline] onSwitchAccountSuccess, uid: {SecurityUtils.Abridge(user.uid)}, resyncing");
        SetUser(user);
        StartGame();
    }

    public override void onLoginFailed(ErrorMsg? error)
    {
        KzLog.Error($"[Gateline] onLoginFailed, error: {error?.errMsg}, re-logining");
        if (GatelineLoginErrorScreen.Instance is { } screen)
            screen.Show(error?.errMsg ?? "", Sdk.login);
        else
            Sdk.login();
    }

    public override void onLogoutSuccess()
    {
        KzLog.Info("[Gateline] onLogoutSuccessm re-logining");
        Sdk.login();
    }

    /// <summary>What comes with the answer may hold the player's real name, so the log says only that it came.</summary>
    public override void onSucceed(string infos) => KzLog.Info("[Gateline] onSucceed");

    public override void onFailed(string message) => KzLog.Error($"[Gateline] onFailed, error: {message}");

    public override void onExitSuccess()
    {
        KzLog.Info("[Gateline] onExitSuccess, quitting");
        App.Quit();
    }

    protected override void OnWake()
    {
        Instance = this;
        obj.keep = true;
        StartScreen[] screens =
        [
            consentScreen, entryScreen, gameServersScreen, masterErrorOverlayScreen, messageBoxScreen, policyScreen,
            privateBetaNoticeScreen, ratingScreen,
        ];
        Array.ForEach(screens, screen => screen.SetState(false));
        App.targetFrameRate = START_FRAME_RATE;
    }

    protected override void OnStart()
    {
        StartRoutine(StartServer());
        if (HasPlayerGivenInitialConsent)
        {
            GatelineReportingAnalyticsController.Init();
            RequestPermissions();
            return;
        }

        consentScreen.Init(AcceptConsent, () => App.Quit());
        consentScreen.SetState(true);
    }

    /// <summary>The list of servers comes from it. The first picture doesn't wait for it.</summary>
    private static IEnumerator StartServer()
    {
        NetWindowTask.Windows = new NetMessageWindows();
        yield return Wait.While(() => Time.frame < 2);
        Connection.StartServer();
    }

    private static void AcceptConsent()
    {
        GatelineReportingAnalyticsController.Init();
        GatelineReportingAnalyticsController.SendEvent("InitialConsent", GatelineReportingDailyEventTypes.None);
        HasPlayerGivenInitialConsent = true;
        processFirstGameEntry = true;
        RequestPermissions();
    }

    /// <summary>A desktop has nothing to permit: all is granted. The channel's library comes up next.</summary>
    private static void RequestPermissions()
    {
        foreach (string permission in (string[])["android.permission.WRITE_EXTERNAL_STORAGE", ReadPhoneStatePermission])
            KzLog.Info($"[Permissions] {permission} is already authorized");
        Sdk.setListener(Instance!);
        Sdk.init();
    }

    /// <summary>The account that a start with all its screens would log in with.</summary>
    private static string UseLastAccount()
    {
        try
        {
            LocalAccounts.Account account = LocalAccounts.Load().UseLast();
            SetUser(new UserInfo(account.Uid, account.Name));
            return s_uid!;
        }
        catch (IOException error)
        {
            // No server accepts an empty id. One that could not be kept would lose its account at the next start.
            KzLog.Error($"There is no account: {error.Message}");
            return "";
        }
    }

    private static void KeepName()
    {
        if (PlayerData.WorkingCopy?.Name is not { Length: > 0 } name)
            return;

        try
        {
            LocalAccounts.KeepName(UID, name);
        }
        catch (IOException error)
        {
            KzLog.Error($"The account keeps its former name: {error.Message}");
        }
    }

    private static void SetUser(UserInfo user)
    {
        s_uid = ChannelType + user.uid;
        PlayerName = user.userName;
        KzLog.Info($"[Gateline] UID: {SecurityUtils.Abridge(s_uid)}, player name: {PlayerName}");
    }

    private static GameRoleInfo GetRole()
    {
        if (gameRoleInfo != null)
            return gameRoleInfo;

        gameRoleInfo = new GameRoleInfo { roleCreateTime = Ticks };
        KzLog.Info("[Gateline] createRole");
        Sdk.createRole(gameRoleInfo);
        return gameRoleInfo;
    }

    /// <summary>The first time the core comes up; later it begins anew with the account that is logged in now.</summary>
    private void StartGame()
    {
        if (!isFirstStart)
        {
            GameCore.Instance?.RegisterAndStart();
            return;
        }

        isFirstStart = false;
        s_startGameCore?.Invoke();
        entryScreen.SetState(false);
        m_backdrop.SetActive(false);
    }
}
