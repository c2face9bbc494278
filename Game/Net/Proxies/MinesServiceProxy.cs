namespace Game.Net;

/// <summary>Opponents for the mines.</summary>
public sealed class MinesServiceProxy
{
    public static MinesServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "MinesService/";

    /// <summary><c>NoData</c> when no player has such a power.</summary>
    public void GetEnemy(int minPower, int maxPower, Action<PlayerInfo?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetEnemy), [minPower, maxPower], callback);
}
