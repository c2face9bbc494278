// Shell: nobody can be given these perks so far.
namespace Server;

/// <summary>What players with perks may do to others.</summary>
public sealed class GameMasterService : Service
{
    public ServerResponseCodes ReportPlayer(int reportedClientId, GameMasterReportReason reason, string? comment, string? chatMessage) =>
        REFUSED;
    public ServerResponseCodes AddFriend(int otherClientId) => REFUSED;
    public ServerResponseCodes MutePlayer(int otherClientId, string? playerMessage) => REFUSED;
}
