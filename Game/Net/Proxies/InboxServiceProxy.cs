namespace Game.Net;

/// <summary>The server's mailbox for the player, and the player's for the server.</summary>
public sealed class InboxServiceProxy
{
    public static InboxServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "InboxService/";

    /// <summary>The number of the newest private record.</summary>
    public void GetReceivedIndex(Action<int, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetReceivedIndex), [], callback);

    /// <summary><c>NoData</c> when there is nothing new; <c>LogicError</c> when the private number is ahead of the server's.</summary>
    public void GetEvents(
        int lastPrivateReceived, int lastCommonRecieved, int lastPlatformRecieved, Action<EventsPack?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetEvents), [lastPrivateReceived, lastCommonRecieved, lastPlatformRecieved], callback);

    /// <summary>Safe to repeat: each record counts once.</summary>
    public void PostEvents(List<EventDataBase> events, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(PostEvents), [events], callback);
}
