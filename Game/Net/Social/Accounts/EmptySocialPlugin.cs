using System.Security.Cryptography;
using System.Text;

namespace Game.Net;

/// <summary>
/// The account that this device has by itself: the same for as long as the game stays in its folder. Since a profile can be restored with
/// its id, each shared server gets another, made from the key with which it has just let the player in. To know it by its word would not
/// do: any friend can give that to a server of his own.
/// </summary>
public sealed class EmptySocialPlugin : SocialPluginBase
{
    private readonly string m_uid = Convert.ToHexStringLower(SHA256.HashData(Invitation.IsShared
        ? GameCore.Instance?.Session?.AuthManager.UserAuthData?.key ?? SecurityUtils.GenerateBytes(SecurityUtils.KEY_SIZE)
        : Encoding.UTF8.GetBytes($"{Device.id}+{App.savePath}")));

    public override bool AuthFailed => !IsSessionValid;
    public override bool IsSessionValid => m_uid.Length > 0;

    public override void Auth()
    {
    }

    public override void GetPlayerData(GetUserDataDelegate? callback, GetUserDataErrorDelegate? errorCallback) =>
        callback?.Invoke(new SocialNetworkUserData { socialNetworkUid = m_uid, name = "Editor" });

    public override void Logout()
    {
    }
}
