namespace Game.Net;

/// <summary>The war between clans.</summary>
public sealed class ClanWarServiceProxy
{
    public static ClanWarServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "ClanWarService/";

    /// <summary>The armies come only when the named stage is no longer the current one, or when they are asked for.</summary>
    public void GetClanWarInfo(
        int cachedSeason, int cachedStageNumber, bool forceGetArmies, Action<ClanWarInfo?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetClanWarInfo), [cachedSeason, cachedStageNumber, forceGetArmies], callback);

    /// <summary>Answers what is left.</summary>
    public void TryAndSpendSupply(Action<int, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(TryAndSpendSupply), [], callback);

    public void CheatGiveSupply(int amount, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(CheatGiveSupply), [amount], callback);
}
