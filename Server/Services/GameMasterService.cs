namespace Server;

/// <summary>What players with perks may do to others. An administrator gives the perks.</summary>
public sealed class GameMasterService : Service
{
    public ServerResponseCodes ReportPlayer(int reportedClientId, GameMasterReportReason reason, string? comment, string? chatMessage)
    {
        if (!Has(GameMasterPerks.Reporting) || !IsPlayer(reportedClientId))
            return REFUSED;

        State.Get<PlayerReports>().Add(Caller.ClientId, reportedClientId, reason, comment, chatMessage);
        return OK;
    }

    /// <summary>Makes friends without asking.</summary>
    public ServerResponseCodes AddFriend(int otherClientId) =>
        Has(GameMasterPerks.AddingFriends) && State.Get<Friends>().Join(Caller.ClientId, otherClientId) ? OK : REFUSED;

    /// <summary>For an hour, and all that he has said is covered.</summary>
    public ServerResponseCodes MutePlayer(int otherClientId, string? playerMessage)
    {
        if (!Has(GameMasterPerks.Mute) || !IsPlayer(otherClientId))
            return REFUSED;

        return State.Database.Transaction(() =>
        {
            State.Get<PlayerReports>().Add(Caller.ClientId, otherClientId, GameMasterReportReason.FoulLanguage, "muted", playerMessage);
            State.Get<Mutes>().Set(otherClientId, State.Now + HOUR);
            State.Get<ChatRooms>().Blank(otherClientId);
            return OK;
        });
    }

    /// <summary>Simulated players have no account, and are treated like any other.</summary>
    private bool IsPlayer(int clientId) => Population.IsSimulated(clientId) || State.Accounts.Find(clientId) != null;

    private bool Has(GameMasterPerks perk) => State.Accounts.Find(Caller.ClientId)?.Perks.HasFlag(perk) == true;
}
