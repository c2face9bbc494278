/*
 * Turns each clan action into one call to the server and keeps no state of its own. The address is
 * BASE_URL plus the method's own name, and the arguments travel as a list in the order written.
 * Calls that bring back data go through ServiceCall.Typed, those that only succeed or fail through
 * ServiceCall.Code. None sets ignoreSession, unlike the calls of AuthServiceProxy, so they belong
 * after a login.
 */
namespace Game.Net;

/// <summary>Clans, their members and their bosses.</summary>
public sealed class ClanServiceProxy
{
    public static ClanServiceProxy RemoteInstance { get; } = new();

    /// <summary>
    /// The methods append nameof of themselves to this, so renaming one also changes the address
    /// that it calls.
    /// </summary>
    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "ClanService/";

    /// <summary>
    /// The clan can be null, so a caller has to check it as well as the code.
    /// </summary>
    public void GetMyClan(Action<PlayerClanDescription?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetMyClan), [], callback);

    /// <summary>The clans that the player may join.</summary>
    public void GetRecommendedClans(
        int skip, int limit, string? search, Action<List<ClanClientDescription>?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetRecommendedClans), [skip, limit, search], callback);

    public void GetClanMembers(Action<List<ClanMemberLeaderboardInfo>?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetClanMembers), [], callback);

    /// <summary>
    /// The list is positional: name, message, clanType. Swapping the two strings would still
    /// compile and send them in the wrong places.
    /// </summary>
    public void CreateClan(string name, string message, ClanType clanType, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(CreateClan), [name, message, clanType], callback);

    /// <summary>
    /// All three values go out together, so whoever changes just one has to pass the present values
    /// of the others.
    /// </summary>
    public void UpdateClanParameters(string name, string message, ClanType clanType, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(UpdateClanParameters), [name, message, clanType], callback);

    public void SendClanRequest(int clanId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(SendClanRequest), [clanId], callback);

    /// <summary>Answers a player who asked to join.</summary>
    public void CompleteClanRequest(bool accepted, int reqId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(CompleteClanRequest), [accepted, reqId], callback);

    /// <summary>
    /// No id goes along, neither of the player nor of the clan, so the arguments alone don't tell
    /// whom the call concerns.
    /// </summary>
    public void LeaveClan(Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(LeaveClan), [], callback);

    public void RemoveClan(Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(RemoveClan), [], callback);

    public void SetOfficer(int officerId, bool flag, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(SetOfficer), [officerId, flag], callback);

    public void ChangeClanLeader(int newLeaderId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(ChangeClanLeader), [newLeaderId], callback);

    public void RemoveFromClan(int removingId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(RemoveFromClan), [removingId], callback);

    public void SendGift(int otherClientId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(SendGift), [otherClientId], callback);

    /// <summary>
    /// Unlike GiveBlueprints, this sends a time that the caller supplies; nothing here fills it in
    /// or checks it.
    /// </summary>
    public void RequestBlueprints(int clientId, int blueprintId, int requestTime, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(RequestBlueprints), [clientId, blueprintId, requestTime], callback);

    /// <summary>Answers how many were taken.</summary>
    public void GiveBlueprints(
        int recieverId, string senderName, int blueprintId, int blueprintCount, Action<int, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GiveBlueprints), [recieverId, senderName, blueprintId, blueprintCount], callback);

    /// <summary>
    /// Takes the clan's id explicitly, where GetMyClan and GetClanMembers send an empty list.
    /// </summary>
    public void GetBossInfo(int clanId, Action<ClanBossInfo?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetBossInfo), [clanId], callback);

    public void SetClanBossLevelCheat(int bossLevel, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(SetClanBossLevelCheat), [bossLevel], callback);

    public void LockCurrentBossStateCheat(Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(LockCurrentBossStateCheat), [], callback);

    public void UnLockCurrentBossStateCheat(Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(UnLockCurrentBossStateCheat), [], callback);

    /// <summary>
    /// Names both the boss and the cycle: bossId 3 in cycleNumber 2 goes out as [3, 2].
    /// </summary>
    public void KillCurrentClanBossCheat(int bossId, int cycleNumber, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(KillCurrentClanBossCheat), [bossId, cycleNumber], callback);

    public void SetBossAttemptsForClanCheat(int attemptsCount, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(SetBossAttemptsForClanCheat), [attemptsCount], callback);
}
