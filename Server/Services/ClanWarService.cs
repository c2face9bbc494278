// Shell: no season runs so far.
namespace Server;

/// <summary>Wars between clans.</summary>
public sealed class ClanWarService : Service
{
    public Reply<ClanWarInfo> GetClanWarInfo(int cachedSeason, int cachedStageNumber, bool forceGetArmies) =>
        new ClanWarInfo { ChangeTime = State.Now + WEEK };

    public Reply<int> TryAndSpendSupply() => REFUSED;
    public ServerResponseCodes CheatGiveSupply(int amount) => REFUSED;
}
