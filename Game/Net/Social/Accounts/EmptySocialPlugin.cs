using System.Security.Cryptography;
using System.Text;

namespace Game.Net;

/// <summary>
/// The account that this device has by itself: the same for as long as the game stays in its folder. Since a profile can be restored with
/// its id, each shared server gets another, which nobody can work out who hasn't a key of this device.
/// </summary>
public sealed class EmptySocialPlugin : SocialPluginBase
{
    private readonly string m_uid = Convert.ToHexStringLower(SHA256.HashData(Invitation.IsShared
        ? LocalAccounts.FindFirstKey() ?? SecurityUtils.GenerateBytes(SecurityUtils.KEY_SIZE)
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
