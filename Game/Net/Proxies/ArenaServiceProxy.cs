namespace Game.Net;

/// <summary>The arena's season and its opponents.</summary>
public sealed class ArenaServiceProxy
{
    public static ArenaServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "ArenaService/";

    /// <summary>The server reads the result of the last battle out of the state.</summary>
    public void GetArenaInfo(
        ArenaState? clientState, bool requestEnemy, bool isFirstBattle, Action<ArenaInfoFull?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetArenaInfo), [clientState, requestEnemy, isFirstBattle], callback);

    public void Restart(Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(Restart), [], callback);
}
