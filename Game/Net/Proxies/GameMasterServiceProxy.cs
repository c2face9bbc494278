/*
 * Sends what one player does about another, whether a report, a friendship or a mute, as a single
 * request answered by a response code alone.
 */
namespace Game.Net;

/// <summary>What players with perks may do to others.</summary>
public sealed class GameMasterServiceProxy
{
    public static GameMasterServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "GameMasterService/";

    /// <summary>
    /// A null comment or chatMessage still takes its place in the array, so the values keep their
    /// order.
    /// </summary>
    public void ReportPlayer(
        int reportedClientId, GameMasterReportReason reason, string? comment, string? chatMessage, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(ReportPlayer), [reportedClientId, reason, comment, chatMessage], callback);

    public void AddFriend(int otherClientId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(AddFriend), [otherClientId], callback);

    public void MutePlayer(int otherClientId, string? playerMessage, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(MutePlayer), [otherClientId, playerMessage], callback);
}
