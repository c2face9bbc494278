namespace Game.Net;

/// <summary>
/// The games network of Apple's devices. The platform signs the player in by itself, and reports through <see cref="MessageCallback"/>.
/// </summary>
public sealed class GameCenterSocialPlugin : SocialPluginBase
{
    private static GameCenterSocialPlugin? s_instance;

    private bool m_authSuccess, m_authFailed;

    public GameCenterSocialPlugin() => s_instance = this;

    /// <summary>The platform's layer in a build that has one.</summary>
    public static IGameCenter? Platform { get; set; }

    /// <summary>The platform may ask the player to sign in.</summary>
    public bool AllowPrompt { get; set; }

    /// <summary>It can't sign him in without asking.</summary>
    public bool RequiresPrompt { get; private set; }

    public override bool AuthFailed => m_authFailed;
    public override bool IsSessionValid => m_authSuccess && IsSignedIn;
    public override bool HasAchievementsUI => Platform != null;

    private static bool IsSignedIn => Platform?.LocalPlayer != null;

    /// <summary>May come on any thread.</summary>
    public static void MessageCallback(bool result, bool requiresPrompt) => App.Post(() =>
    {
        if (s_instance is not { } plugin)
            return;

        KzLog.Info($"{nameof(GameCenterSocialPlugin)} Authenticate: {result}, {IsSignedIn}");
        plugin.RequiresPrompt = requiresPrompt;
        plugin.m_authFailed = !result;
        plugin.m_authSuccess = result;
    });

    public override void Auth()
    {
    }

    public override void GetPlayerData(GetUserDataDelegate? callback, GetUserDataErrorDelegate? errorCallback)
    {
        var user = new SocialNetworkUserData();
        if (m_authSuccess && Platform?.LocalPlayer is var (id, name, isUnderage))
        {
            user.socialNetworkUid = id;
            user.socialNetworkLegacyUid = id;
            user.name = name;
            user.underage = isUnderage;
            KzLog.Info($"GetPlayerData: {id}; {name}");
        }

        callback?.Invoke(user);
    }

    public override void Logout()
    {
    }

    public override void RevealAchievement(string id, Action<bool>? callback) => Report(id, 0, callback);

    public override void UnlockAchievement(string id, Action<bool>? callback) => Report(id, 100, callback);

    public override void ShowAchievementsUI() => Platform?.ShowAchievements();

    private static void Report(string id, double percent, Action<bool>? callback)
    {
        if (Platform is { } platform)
            platform.ReportProgress(id, percent, callback);
        else
            callback?.Invoke(false);
    }
}

/// <summary>What the platform offers to <see cref="GameCenterSocialPlugin"/>.</summary>
public interface IGameCenter
{
    /// <summary>Null while nobody is signed in.</summary>
    (string Id, string Name, bool IsUnderage)? LocalPlayer { get; }

    void ReportProgress(string achievementId, double percent, Action<bool>? callback);

    void ShowAchievements();
}
