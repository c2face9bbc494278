using System.Security.Cryptography;
using System.Text;

namespace Game.Net;

/// <summary>
/// The account that this device has by itself: the same for as long as the game stays in its folder. Since a profile can be restored with
/// its id, each shared server gets another, made from its address and the key with which it has just let the player in. To know it by its
/// word would not do: any friend can give that to a server of his own, which may let in everybody.
/// </summary>
public sealed class EmptySocialPlugin : SocialPluginBase
{
    public override bool AuthFailed => !IsSessionValid;
    public override bool IsSessionValid => Uid.Length > 0;

    /// <summary>Asked for each time, since the player may go on with another profile. Empty before the login to a shared server.</summary>
    private static string Uid
    {
        get
        {
            if (!Invitation.IsShared)
                return Hash($"{Device.id}+{App.savePath}");

            byte[]? key = GameCore.Instance?.Session?.AuthManager.UserAuthData?.key;
            return key == null ? "" : Hash($"{Convert.ToHexString(key)}+{Invitation.Address}");
        }
    }

    public override void Auth()
    {
    }

    public override void GetPlayerData(GetUserDataDelegate? callback, GetUserDataErrorDelegate? errorCallback) =>
        callback?.Invoke(new SocialNetworkUserData { socialNetworkUid = Uid, name = "Editor" });

    public override void Logout()
    {
    }

    private static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
