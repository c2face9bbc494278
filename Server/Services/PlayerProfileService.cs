// Shell: the history of purchases.
namespace Server;

/// <summary>The profiles of other players.</summary>
public sealed class PlayerProfileService : Service
{
    public Reply<PlayerProfileInfo> GetPlayerInfo(int playerId) => State.Population.Find(playerId) is { } player ? player.Profile : NO_DATA;

    public Reply<PlayerProfileStats> GetPlayerProfileStatistics(int playerId) =>
        State.Population.Find(playerId) is { } player ? player.Statistics : NO_DATA;

    public ServerResponseCodes RequestPurchaseHistory() => NO_DATA;
}
