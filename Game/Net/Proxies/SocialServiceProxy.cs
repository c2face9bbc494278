/*
 * Carries the player's social actions to the server, one request per call, and keeps no copy of
 * friends or accounts. The questions go through ServiceCall.Typed and bring back an object, a list
 * or a bool. The actions go through ServiceCall.Code and bring back only a response code, so the
 * changed list has to be fetched separately.
 */
namespace Game.Net;

/// <summary>Friends, gifts, attached platform accounts and names.</summary>
public sealed class SocialServiceProxy
{
    public static SocialServiceProxy RemoteInstance { get; } = new();

    /// <summary>
    /// Built anew at each use, so a change of RemoteWebServerConfig.BaseUrl takes effect with the
    /// next call.
    /// </summary>
    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "SocialService/";

    public void GetFriendList(Action<ClientFriendList?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetFriendList), [], callback);

    public void GetSocialData(Action<SocialAggregator?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetSocialData), [], callback);

    /// <summary>
    /// The one parameter is the other player's id; the caller's own isn't passed. Accepting,
    /// declining and removing take the same id and differ only in the address, which ends in the
    /// method's name.
    /// </summary>
    public void SendFriendRequest(int friendClientId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(SendFriendRequest), [friendClientId], callback);

    public void AcceptFriendRequest(int friendClientId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(AcceptFriendRequest), [friendClientId], callback);

    public void DeclineFriendRequest(int friendClientId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(DeclineFriendRequest), [friendClientId], callback);

    public void RemoveFriend(int friendClientId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(RemoveFriend), [friendClientId], callback);

    /// <summary>
    /// The flag goes out as the caller sets it; no date is looked up here.
    /// </summary>
    public void SendGift(int friendClientId, bool isValentinesDay, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(SendGift), [friendClientId, isValentinesDay], callback);

    /// <summary>The player to whose game account the platform account belongs.</summary>
    public void GetPlayerInfoBySystemNetworkId(string networkId, Action<PlayerInfo?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetPlayerInfoBySystemNetworkId), [networkId], callback);

    /// <summary><c>UsedSocial</c> when another player has it; <paramref name="forceAttach"/> takes it from him.</summary>
    public void AttachSystemNetwork(string networkId, string? networkName, bool forceAttach, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(AttachSystemNetwork), [networkId, networkName, forceAttach], callback);

    /// <summary>Makes the next registration of this device answer the account to which the platform account belongs.</summary>
    public void RegisterProfileRestoreByNetworkId(string networkId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(RegisterProfileRestoreByNetworkId), [networkId], callback);

    /// <summary>
    /// False is also the default that an unreadable answer gives, then with DataCorruption. Take a
    /// name for free only when false comes together with OK.
    /// </summary>
    public void PlayerWithNameExists(string name, Action<bool, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(PlayerWithNameExists), [name], callback);

    /// <summary>Whom the player has blocked. Only his own are told.</summary>
    public void GetBlacklistNames(int clientId, Action<List<string>?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetBlacklistNames), [clientId], callback);
}
