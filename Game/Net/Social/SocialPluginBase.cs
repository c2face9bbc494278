namespace Game.Net;

/// <summary>
/// The game's adapter to one system of accounts outside it, and the place to find that of each kind. An adapter is made when it is first
/// asked for, and then kept.
/// </summary>
public abstract class SocialPluginBase : ISocialPlugin
{
    private static readonly Dictionary<SocialType, ISocialPlugin> s_requestedPlugins = [];

    public bool IsInit { get; private set; }
    public abstract bool AuthFailed { get; }
    public abstract bool IsSessionValid { get; }
    public virtual bool HasAchievementsUI => false;

    /// <summary>The accounts that this build plays with.</summary>
    public static SocialType GetSocialTypeByCurrentPlatform() => SocialType.Empty;

    /// <summary>Null for a system that this build can't reach.</summary>
    /// <param name="isAutoLogin">The player has not asked for the sign-in.</param>
    public static ISocialPlugin? GetPluginBySocialType(SocialType socialType, bool isAutoLogin)
    {
        if (!s_requestedPlugins.TryGetValue(socialType, out ISocialPlugin? plugin))
        {
            plugin = Make(socialType);
            if (plugin == null)
                return null;
            s_requestedPlugins.Add(socialType, plugin);
        }

        if (plugin is GameCenterSocialPlugin gameCenter)
            gameCenter.AllowPrompt = !isAutoLogin;
        return plugin;
    }

    public void Init() => IsInit = true;

    public abstract void Auth();

    public abstract void GetPlayerData(GetUserDataDelegate? callback, GetUserDataErrorDelegate? errorCallback);

    public abstract void Logout();

    public virtual void RevealAchievement(string id, Action<bool>? callback) => callback?.Invoke(true);

    public virtual void UnlockAchievement(string id, Action<bool>? callback) => callback?.Invoke(true);

    public virtual void ShowAchievementsUI()
    {
    }

    public virtual void Update()
    {
    }

    private static SocialPluginBase? Make(SocialType type) => type switch
    {
        SocialType.Editor or SocialType.AppGallery => new AppGallerySocialPlugin(),
        SocialType.Empty => new EmptySocialPlugin(),
        SocialType.GameCenter => new GameCenterSocialPlugin(),
        SocialType.WebVk => new WebVkontatkeSocialPlugin(),
        SocialType.WebFb => new WebFacebookSocialPlugin(),
        SocialType.WebOk => new WebOdnoklassnikiSocialPlugin(),
        SocialType.WebYa => new WebYandexSocialPlugin(),
        SocialType.WebStandalone => new WebStandaloneSocialPlugin(),
        SocialType.WebPelgar => new WebPelgarSocialPlugin(),
        _ => null,
    };
}
