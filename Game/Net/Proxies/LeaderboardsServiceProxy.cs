namespace Game.Net;

/// <summary>Scores and their boards.</summary>
public sealed class LeaderboardsServiceProxy
{
    public static LeaderboardsServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "LeaderboardsService/";

    public void PostScores(List<LeaderboardScore> scores, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(PostScores), [scores], callback);

    /// <summary>The last entry of a page is the caller's own place.</summary>
    public void GetLeaderboards(
        LeaderboardType lbt, uint lbid, int skip, int count, Action<List<ILeaderboardEntry>?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetLeaderboards), [lbt, lbid, skip, count], callback);
}
