namespace Game.Net;

/// <summary>Opponents for the crusade.</summary>
public sealed class CrusadeServiceProxy
{
    public static CrusadeServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "CrusadeService/";

    /// <summary><c>NoData</c> when no player has such a power.</summary>
    public void GetOpponent(int minPower, int maxPower, Action<PlayerInfo?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetOpponent), [minPower, maxPower], callback);
}
