// Shell: there are none to show so far.
namespace Server;

/// <summary>The profiles of other players.</summary>
public sealed class PlayerProfileService : Service
{
    public Reply<PlayerProfileInfo> GetPlayerInfo(int playerId) => NO_DATA;
    public Reply<PlayerProfileStats> GetPlayerProfileStatistics(int playerId) => NO_DATA;
    public ServerResponseCodes RequestPurchaseHistory() => NO_DATA;
}
