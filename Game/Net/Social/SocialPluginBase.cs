// Shell: the plug-ins themselves.
namespace Game.Net;

/// <summary>Finds the plug-in of each kind of account.</summary>
public abstract class SocialPluginBase
{
    /// <summary>The accounts that this build plays with.</summary>
    public static SocialType GetSocialTypeByCurrentPlatform() => SocialType.Empty;

    /// <param name="isAutoLogin">The player has not asked for the sign-in.</param>
    public static ISocialPlugin? GetPluginBySocialType(SocialType socialType, bool isAutoLogin) => null;
}
