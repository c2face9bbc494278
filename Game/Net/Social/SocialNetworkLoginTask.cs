/*
 * Runs one sign-in as a routine: it gets the adapter from SocialPluginBase, initialises it,
 * authorises if there is no session, and asks for the user. The adapter answers through OnUser or
 * OnError, which set LoginState and so end the last wait. SocialType and LastSocialUserData are
 * static and shared by all logins; UpdateAchievementsTask waits for the latter before it starts
 * its work.
 */
namespace Game.Net;

/// <summary>
/// Signs the player in to an account outside the game, and names him as the game's server knows such accounts: <c>Empty_…</c>.
/// </summary>
public sealed class SocialNetworkLoginTask : TaskBase
{
    private readonly bool m_isAutoLogin;
    private readonly Action? m_onSuccess;

    /// <summary>
    /// An Invalid type fails right here, so Routine ends at its first check and no auth event is
    /// sent.
    /// </summary>
    public SocialNetworkLoginTask(SocialType socialType, bool isAutoLogin, Action? onSuccess)
    {
        SocialType = socialType;
        m_isAutoLogin = isAutoLogin;
        if (socialType == SocialType.Invalid)
        {
            KzLog.Error($"unknown social network {socialType}");
            Error = "unknown_social_network_key";
            LoginState = LoginTaskState.Failed;
            return;
        }

        // The fallback key, such as Empty_default_error_key; it remains when no adapter exists or
        // when OnError is called.
        Error = $"{socialType}_default_error_key";
        m_onSuccess = onSuccess;
    }

    public enum LoginTaskState { InProgress = 0, Succeeded = 1, Failed = 2 }

    /// <summary>That of the login begun last; all logins share it.</summary>
    public static SocialType SocialType { get; set; } = SocialType.Empty;

    /// <summary>Who signed in last; nobody after a failure.</summary>
    public static SocialNetworkUserData? LastSocialUserData { get; set; }

    /// <summary>Empty until the login has succeeded.</summary>
    public SocialNetworkUserData SocialUserData { get; private set; } = new();

    public LoginTaskState LoginState { get; private set; }

    /// <summary>Why it failed, as the key of a text.</summary>
    public string Error { get; private set; }

    public ISocialPlugin? SocialPlugin { get; private set; }

    protected override IEnumerator Routine()
    {
        if (LoginState == LoginTaskState.Failed)
            yield break;

        EventManager.SendAuthBegin(SocialType, m_isAutoLogin);
        SocialPlugin = SocialPluginBase.GetPluginBySocialType(SocialType, m_isAutoLogin);
        if (SocialPlugin is not { } plugin)
        {
            Fail("Failed");
            yield break;
        }

        plugin.Init();
        while (!plugin.IsInit)
            yield return null;

        if (!plugin.IsSessionValid)
            plugin.Auth();
        // The adapter has to reach one of the two states, as nothing else ends this wait.
        while (!plugin.IsSessionValid && !plugin.AuthFailed)
            yield return null;

        if (plugin.AuthFailed)
        {
            Error = $"{SocialType}_auth_error_key";
            // The word goes to the auth event alone; LoginState becomes Failed in both cases.
            Fail(plugin is GameCenterSocialPlugin { RequiresPrompt: true } ? "Skipped" : "Failed");
            yield break;
        }

        // The callbacks may come during this call or later; in the first case the loop below isn't
        // entered.
        plugin.GetPlayerData(OnUser, OnError);
        while (LoginState == LoginTaskState.InProgress)
            yield return null;
    }

    /// <summary>
    /// With the type Empty, the id 42 becomes Empty_42. An empty id gets no prefix, so that it
    /// still reads as no user.
    /// </summary>
    private static string? AddType(string? id) => string.IsNullOrEmpty(id) ? id : $"{SocialType}_{id}";

    private void OnUser(SocialNetworkUserData user)
    {
        // An empty record rather than null: UpdateAchievementsTask waits while this is null, and
        // gives up once it finds a record without an id.
        LastSocialUserData = new SocialNetworkUserData();
        if (string.IsNullOrEmpty(user.socialNetworkUid))
        {
            Error = "no_gc_used";
            Fail("Failed");
            return;
        }

        // The plug-in may keep its record and report it again.
        SocialUserData = LastSocialUserData = new SocialNetworkUserData
        {
            socialNetworkUid = AddType(user.socialNetworkUid), socialNetworkLegacyUid = AddType(user.socialNetworkLegacyUid),
            name = user.name, underage = user.underage,
        };
        // The state and both user records are set before the event and the callback, so
        // m_onSuccess already sees a finished login.
        LoginState = LoginTaskState.Succeeded;
        EventManager.SendAuthEnd(SocialType, m_isAutoLogin, "Succeeded");
        m_onSuccess?.Invoke();
    }

    /// <summary>
    /// SocialPlugin can't be null here, because Routine passes this callback on after it has found
    /// the adapter. The message is only logged; Error keeps its default key.
    /// </summary>
    private void OnError(string message, string type, int code)
    {
        LastSocialUserData = new SocialNetworkUserData();
        SocialPlugin!.Logout();
        KzLog.Error(message);
        Fail("Failed");
    }

    /// <summary>
    /// Leaves Error alone, so a caller with a more exact key sets it beforehand.
    /// </summary>
    private void Fail(string result)
    {
        LoginState = LoginTaskState.Failed;
        EventManager.SendAuthEnd(SocialType, m_isAutoLogin, result);
    }
}
