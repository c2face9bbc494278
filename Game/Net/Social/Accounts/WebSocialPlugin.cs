using System.Text.Json;

namespace Game.Net;

/// <summary>
/// An account of the page around a web build. The user is whom the page has reported; his proof goes to the game's server.
/// </summary>
public abstract class WebSocialPlugin : SocialPluginBase
{
    private SocialNetworkUserData? m_user;

    public override bool AuthFailed => m_user == null;
    public override bool IsSessionValid => m_user != null;

    public override void Auth() => m_user = FindUser();

    public override void GetPlayerData(GetUserDataDelegate? callback, GetUserDataErrorDelegate? errorCallback) =>
        callback?.Invoke(m_user ?? new SocialNetworkUserData());

    public override void Logout()
    {
    }

    protected static SocialNetworkUserData User(string? uid, string? name, string proof) =>
        new() { socialNetworkUid = uid, name = name, socialNetworkLegacyUid = proof };

    protected static string ToJson<T>(T proof) => JsonSerializer.Serialize(proof);

    /// <summary>Logs whom the page has reported, without his proof. Null when that is nobody.</summary>
    protected abstract SocialNetworkUserData? FindUser();
}
