// Shell: the login.
namespace Game.Net;

/// <summary>Signs the player in to an account outside the game.</summary>
public static class SocialNetworkLoginTask
{
    static SocialNetworkLoginTask() => App.reset += () => LastSocialUserData = null;

    /// <summary>Who signed in last.</summary>
    public static SocialNetworkUserData? LastSocialUserData { get; set; }
}
