namespace Game.Net;

/// <summary>The grand arena's season, its opponents and the player's battles.</summary>
public sealed class GrandArenaServiceProxy
{
    public static GrandArenaServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "GrandArenaService/";

    /// <summary>The server reads the result of the last battle out of the state.</summary>
    public void GetGrandArenaInfo(
        GrandArenaState? clientState, bool requestEnemy, Action<GrandArenaInfo?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetGrandArenaInfo), [clientState, requestEnemy], callback);

    /// <summary>The newest first.</summary>
    public void GetBattleRecords(int skip, int count, Action<List<GrandArenaBattleRecord>?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetBattleRecords), [skip, count], callback);
}
