// Shell: friends, gifts and platform accounts; nobody has any so far.
namespace Server;

/// <summary>Friends, attached platform accounts and names.</summary>
public sealed class SocialService : Service
{
    public Reply<ClientFriendList> GetFriendList() => new ClientFriendList { GiftResetTs = State.Now + 24 * HOUR };
    public ServerResponseCodes SendFriendRequest(int friendClientId) => REFUSED;
    public ServerResponseCodes AcceptFriendRequest(int friendClientId) => REFUSED;
    public ServerResponseCodes DeclineFriendRequest(int friendClientId) => REFUSED;
    public ServerResponseCodes RemoveFriend(int friendClientId) => REFUSED;
    public ServerResponseCodes SendGift(int friendClientId, bool isValentinesDay) => REFUSED;

    public Reply<SocialAggregator> GetSocialData() => new SocialAggregator();
    public Reply<PlayerInfo> GetPlayerInfoBySystemNetworkId(string? networkId) => NO_DATA;
    public ServerResponseCodes AttachSystemNetwork(string? networkId, string? networkName, bool forceAttach) => REFUSED;
    public ServerResponseCodes RegisterProfileRestoreByNetworkId(string? networkId) => REFUSED;

    public Reply<bool> PlayerWithNameExists(string? name) => name != null && State.Records.HasName(name);

    /// <summary>Whom a player has blocked is nobody else's business.</summary>
    public Reply<List<string>> GetBlacklistNames(int clientId) => clientId == Caller.ClientId
        ? (State.Records.Find(clientId)?.Summary.Blacklist ?? []).ConvertAll(blocked => State.Records.NameOf(blocked) ?? "")
        : REFUSED;
}
