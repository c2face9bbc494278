/*
 * Holds the state of a logged-in account, which AuthManager fills in a fixed order: the server's
 * challenge brings ApplyConfig, the granted session sets SessionData, and OnAuth then requests
 * fresh data. Validity hangs on SessionData alone, so Invalidate leaves the account, config and
 * perks in place for a silent restore. Update drives the inbox and the leaderboards.
 */
namespace Game.Net;

/// <summary>The logged-in account, and what the server said about this client at the last login.</summary>
public sealed class LogicSession
{
    private ABTestGroup m_abGroup, m_noneBehavior;
    private int m_minRegisterRevision;

    public LogicSession() => AuthManager = new AuthManager(this);

    /// <summary>The game server that holds the account.</summary>
    public static string? ServerID { get; set; }

    public AuthManager AuthManager { get; }
    public InboxManager InboxManager { get; } = new();
    public LeaderboardsManager LeaderboardsManager { get; } = new();
    public SpaceObjectsCountersManager SpaceObjectsCountersManager { get; } = new();

    /// <summary>Null before the login, and during a silent restore.</summary>
    public SessionData? SessionData { get; set; }

    public bool IsValid => SessionData != null;
    public string SessionId => SessionData?.IdString ?? "";
    public int ClientId => AuthManager.UserAuthData?.clientId ?? SharedConsts.INVALID_CLIENT_ID;

    /// <summary>Null until the login has been answered.</summary>
    public ClientConfig? ClientConfig { get; set; }

    public GameMasterPerks GMPerks { get; set; }
    public string? NameTag { get; set; }

    /// <summary>The account's, unless nobody else can know that of the session.</summary>
    public byte[]? ChatKey => SessionData is { IsBound: true, Key: var own } ? own : AuthManager.UserAuthData?.key;

    public string? ChatServerSocketAddress { get; set; }
    public string? ChatServerWebsocketUrl { get; set; }
    public bool ChatMuted { get; set; }
    public int ChatMutedTill { get; set; }

    public bool ABTestEnabled => m_abGroup != ABTestGroup.NONE;

    /// <summary>
    /// With a minimum revision of 500, an account registered at 480 gets m_noneBehavior and one
    /// registered at 500 gets m_abGroup. While WorkingCopy is null the comparison is false, so the
    /// revision excludes nobody.
    /// </summary>
    public ABTestGroup ABGroup =>
        !ABTestEnabled || PlayerData.WorkingCopy?.RegClientVersion < m_minRegisterRevision ? m_noneBehavior : m_abGroup;

    /// <summary>Registers, then logs in.</summary>
    public void Init() => AuthManager.Init();

    /// <summary>
    /// All bits of the value must be set: perks 0b101 satisfy 0b100 but not 0b110, and a value of 0
    /// is satisfied by any perks.
    /// </summary>
    public bool HasGMPerk(GameMasterPerks value) => (GMPerks & value) == value;

    /// <summary>
    /// Runs when a challenge arrives with OK, before the session is granted, and again on a
    /// restore. A ban answer sets ClientConfig directly in AuthManager and so skips the overrides
    /// and timers below.
    /// </summary>
    public void ApplyConfig(AuthResponse authResp)
    {
        ClientConfig = authResp.ClientConfig;
        GMPerks = authResp.GMPerks;
        NameTag = authResp.NameTag;
        FoundationStart.ApplyPerks(GMPerks);
        if (ClientConfig != null)
        {
            ClientConfig.FirebaseCustomEventsEnabled = false;
            ClientConfig.PrivacyPolicyUrl = "";
            ClientConfig.ApplyTimers();
        }

        ChatServerSocketAddress = authResp.ChatServerSocketAddrs;
        ChatServerWebsocketUrl = authResp.ChatServerWebsocketUrl;
        ChatMuted = authResp.ChatMute;
        ChatMutedTill = authResp.ChatMutedTill;
        m_abGroup = authResp.ABGroup;
        m_noneBehavior = authResp.NoneBehavior;
        m_minRegisterRevision = authResp.ABMinRegisterRevision;
        RemoteWebServerConfig.SetBaseUrl(authResp.WebServerAddrs, authResp.SecureServerAddrs, overrideOriginalUrl: false);
        // AuthManager takes a Redirects count above zero for a sign of a backup server when a key
        // is refused.
        RemoteWebServerConfig.ResetRedirects();
    }

    public void OnAuth()
    {
        KzLog.Info($"Authorized; clientId = '{ClientId}'");
        RemoteDataUpdateTask<GeneralData>.RequestUpdate();
        RemoteDataUpdateTask<ArenaConfig>.RequestUpdate();
        IntelOffersObserverTask.RequestUpdate();
    }

    public void Update(float deltaTime)
    {
        InboxManager.Update(deltaTime);
        LeaderboardsManager.Update(deltaTime);
    }

    public void Invalidate()
    {
        SessionData = null;
        KzLog.Info("Session was manually invalidated (Pre restart or silent restore)");
    }

    /// <summary>Takes over an administrator's login.</summary>
    public void SetData(AuthData data)
    {
        // Replaces the account with one that carries only the client id. ApplyConfig and OnAuth
        // are not called here, so config, perks and chat settings stay as they were.
        AuthManager.UserAuthData = new UserAuthData { clientId = data.clientId };
        SessionData = data.session;
    }
}
