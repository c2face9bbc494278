// Shell: the login.
namespace Game.Net;

/// <summary>Signs the player in to an account outside the game.</summary>
public sealed class SocialNetworkLoginTask : TaskBase
{
    public SocialNetworkLoginTask(SocialType socialType, bool isAutoLogin, Action? onSuccess) => SocialType = socialType;

    /// <summary>That of the login begun last.</summary>
    public static SocialType SocialType { get; set; }

    /// <summary>Who signed in last.</summary>
    public static SocialNetworkUserData? LastSocialUserData { get; set; }

    protected override IEnumerator? Routine() => null;
}
