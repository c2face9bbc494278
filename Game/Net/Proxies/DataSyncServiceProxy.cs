namespace Game.Net;

/// <summary>The player's record on the server.</summary>
public sealed class DataSyncServiceProxy
{
    public static DataSyncServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "DataSyncService/";

    /// <summary><c>NoData</c> before the first commit.</summary>
    public void GetPlayerData(Action<byte[]?, ServerResponseCodes>? callback) =>
        ServiceCall.Raw(BASE_URL + nameof(GetPlayerData), [], callback);

    /// <summary>False with <c>OK</c>: the stored revision is another one.</summary>
    public void CommitPlayerData(byte[] data, Action<bool, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(CommitPlayerData), [data], callback);
}
