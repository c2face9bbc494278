namespace Server;

/// <summary>
/// Friends, attached platform accounts and names. Where the client asks for a record it always gets one, or it would ask every few seconds.
/// </summary>
public sealed class SocialService : Service
{
    private const int LONGEST_ID = 256;

    /// <summary>The bytes that one change adds to inboxes.</summary>
    private const int NOTICES = 1000;

    private Friends Friends => State.Get<Friends>();

    /// <summary>Each change here is told to both players, and two of them could go on with it for ever.</summary>
    private bool MayTell => State.Get<DailyBudget>().TryTake(Caller.ClientId, NOTICES);

    [WithoutRecord]
    public Reply<ClientFriendList> GetFriendList()
    {
        Friends.ExpectRequests(Caller.ClientId);
        return Friends.Read(Caller.ClientId);
    }

    public ServerResponseCodes SendFriendRequest(int friendClientId) =>
        MayTell && Friends.Ask(Caller.ClientId, friendClientId) ? OK : REFUSED;

    public ServerResponseCodes AcceptFriendRequest(int friendClientId) =>
        MayTell && Friends.Answer(Caller.ClientId, friendClientId, isAccepted: true) ? OK : REFUSED;

    public ServerResponseCodes DeclineFriendRequest(int friendClientId)
    {
        Friends.Answer(Caller.ClientId, friendClientId, isAccepted: false);
        return OK;
    }

    public ServerResponseCodes RemoveFriend(int friendClientId)
    {
        Friends.Remove(Caller.ClientId, friendClientId);
        return OK;
    }

    /// <summary>Whether it is Valentine's day the server knows by itself.</summary>
    public ServerResponseCodes SendGift(int friendClientId, bool isValentinesDay) =>
        Friends.SendGift(Caller.ClientId, friendClientId) ? OK : REFUSED;

    [Early]
    [WithoutRecord]
    public Reply<SocialAggregator> GetSocialData() => State.Accounts.PlatformAccountOf(Caller.ClientId);

    [WithoutRecord]
    public Reply<PlayerInfo> GetPlayerInfoBySystemNetworkId(string? networkId) =>
        State.Accounts.OwnerOf(networkId) is { } owner && State.Population.Find(owner) is { } player ? player.Card : NO_DATA;

    public ServerResponseCodes AttachSystemNetwork(string? networkId, string? networkName, bool forceAttach) =>
        networkId is { Length: > 0 and <= LONGEST_ID } && MayTell
            ? State.Get<PlatformAccounts>().Attach(Caller.Session!, networkId, networkName, forceAttach)
            : REFUSED;

    public ServerResponseCodes RegisterProfileRestoreByNetworkId(string? networkId) =>
        State.Get<PlatformAccounts>().Restore(Caller.Session!, networkId) ? OK : REFUSED;

    [WithoutRecord]
    public Reply<bool> PlayerWithNameExists(string? name) =>
        name != null && State.Get<PublicPlayers>().HasName(name);

    /// <summary>Whom a player has blocked is nobody else's business.</summary>
    [WithoutRecord]
    public Reply<List<string>> GetBlacklistNames(int clientId) => clientId == Caller.ClientId
        ? (State.Population.FindReal(clientId)?.Known.Blacklist ?? []).ConvertAll(blocked => State.Population.NameOf(blocked) ?? "")
        : REFUSED;
}
