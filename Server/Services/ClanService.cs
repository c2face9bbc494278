// Shell: there are none so far.
namespace Server;

/// <summary>Clans and their bosses.</summary>
public sealed class ClanService : Service
{
    public Reply<PlayerClanDescription> GetMyClan() => NO_DATA;
    public Reply<List<ClanClientDescription>> GetRecommendedClans(int skip, int limit, string? search) => NO_DATA;
    public Reply<List<ClanMemberLeaderboardInfo>> GetClanMembers() => NO_DATA;

    public ServerResponseCodes CreateClan(string? name, string? message, ClanType clanType) => REFUSED;
    public ServerResponseCodes UpdateClanParameters(string? name, string? message, ClanType clanType) => REFUSED;
    public ServerResponseCodes SendClanRequest(int clanId) => REFUSED;
    public ServerResponseCodes CompleteClanRequest(bool accepted, int reqId) => REFUSED;
    public ServerResponseCodes LeaveClan() => REFUSED;
    public ServerResponseCodes RemoveClan() => REFUSED;
    public ServerResponseCodes SetOfficer(int officerId, bool flag) => REFUSED;
    public ServerResponseCodes ChangeClanLeader(int newLeaderId) => REFUSED;
    public ServerResponseCodes RemoveFromClan(int removingId) => REFUSED;

    public ServerResponseCodes SendGift(int otherClientId) => REFUSED;
    public ServerResponseCodes RequestBlueprints(int clientId, int blueprintId, int requestTime) => REFUSED;
    public Reply<int> GiveBlueprints(int recieverId, string? senderName, int blueprintId, int blueprintCount) => REFUSED;

    public Reply<ClanBossInfo> GetBossInfo(int clanId) => NO_DATA;
    public ServerResponseCodes SetClanBossLevelCheat(int bossLevel) => REFUSED;
    public ServerResponseCodes LockCurrentBossStateCheat() => REFUSED;
    public ServerResponseCodes UnLockCurrentBossStateCheat() => REFUSED;
    public ServerResponseCodes KillCurrentClanBossCheat(int bossId, int cycleNumber) => REFUSED;
    public ServerResponseCodes SetBossAttemptsForClanCheat(int attemptsCount) => REFUSED;
}
