namespace Server;

/// <summary>Wars between clans.</summary>
public sealed class ClanWarService : Service
{
    /// <summary>The armies come with every answer in the battle phase, so what the client holds already is not read.</summary>
    [WithoutRecord]
    public Reply<ClanWarInfo> GetClanWarInfo(int cachedSeason, int cachedStageNumber, bool forceGetArmies) =>
        State.Get<ClanWars>().Describe(Caller.ClientId);

    /// <summary>Answers what is left. The client repairs a ship on any <c>OK</c>, so too little must be refused.</summary>
    public Reply<int> TryAndSpendSupply() => State.Get<ClanWars>().Spend(Caller.ClientId) is { } left ? left : REFUSED;

    public ServerResponseCodes CheatGiveSupply(int amount) =>
        !State.Options.IsForDevelopers ? ServerResponseCodes.CantUseCheatsInProductionVersion
        : amount > 0 && State.Get<ClanWars>().Grant(Caller.ClientId, amount) ? OK
        : REFUSED;
}
