/*
 * Keeps its whole sign-in state in one flag, which Auth sets and Logout clears; GetPlayerData
 * ignores the flag and gives the same fixed uid either way.
 */
namespace Game.Net;

/// <summary>An account for trying things out. It is signed in from the start.</summary>
public class EditorSocialPlugin : SocialPluginBase
{
    private bool m_isSignedIn = true;

    public override bool AuthFailed => false;
    public override bool IsSessionValid => m_isSignedIn;

    public override void Auth() => m_isSignedIn = true;

    public override void GetPlayerData(GetUserDataDelegate? callback, GetUserDataErrorDelegate? errorCallback) =>
        callback?.Invoke(new SocialNetworkUserData { socialNetworkUid = "AndroidEditor", name = Environment.MachineName });

    public override void Logout() => m_isSignedIn = false;
}

/// <summary>
/// Overrides nothing, so it shares even the uid.
/// </summary>
public sealed class AppGallerySocialPlugin : EditorSocialPlugin;
