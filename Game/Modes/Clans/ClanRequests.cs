namespace Game.Modes;

/// <summary>
/// Changes who is in a clan and as what. Whoever is refused has seen a page that is no longer right, so it is asked for anew.
/// </summary>
public abstract class MembershipRequest : RemoteCallRequestTask
{
    protected override void OnCompleted()
    {
        if (!IsSuccess)
            ClanDescriptionObserverTask.ForceUpdate();
        base.OnCompleted();
    }
}

/// <summary>Joins an open clan at once, and asks a closed one.</summary>
public sealed class JoinClanRequest(int clanId) : MembershipRequest
{
    protected override void Request() => ClanServiceProxy.RemoteInstance.SendClanRequest(clanId, FinishRequest);
}

public sealed class LeaveClanRequest : MembershipRequest
{
    protected override void Request() => ClanServiceProxy.RemoteInstance.LeaveClan(FinishRequest);
}

public sealed class RemoveClanRequest : MembershipRequest
{
    protected override void Request() => ClanServiceProxy.RemoteInstance.RemoveClan(FinishRequest);
}

public sealed class CreateClanRequest(string name, string message, ClanType clanType) : NotedRequestTask<ClanFoundedMessage>
{
    protected override void Request() => ClanServiceProxy.RemoteInstance.CreateClan(name, message, clanType, FinishRequest);
}

public sealed class UpdateClanParametersRequest(string name, string message, ClanType clanType) : MembershipRequest
{
    protected override void Request() => ClanServiceProxy.RemoteInstance.UpdateClanParameters(name, message, clanType, FinishRequest);
}

public sealed class SetOfficerRequest(int clientId, bool isOfficer) : MembershipRequest
{
    protected override void Request() => ClanServiceProxy.RemoteInstance.SetOfficer(clientId, isOfficer, FinishRequest);
}

public sealed class ChangeLeaderRequest(int clientId) : MembershipRequest
{
    protected override void Request() => ClanServiceProxy.RemoteInstance.ChangeClanLeader(clientId, FinishRequest);
}

public sealed class RemoveFromClanRequest(int clientId) : MembershipRequest
{
    protected override void Request() => ClanServiceProxy.RemoteInstance.RemoveFromClan(clientId, FinishRequest);
}

/// <summary>Answers a player who asks to join.</summary>
public sealed class CompleteClanRequest(int clientId, bool isAccepted) : MembershipRequest
{
    protected override void Request() => ClanServiceProxy.RemoteInstance.CompleteClanRequest(isAccepted, clientId, FinishRequest);

    protected override void OnCompleted()
    {
        if (IsSuccess)
            PlayerData.Current.SettleMail(mail => mail is TextMessage { ClanApplicantId: var applicant } && applicant == clientId);
        base.OnCompleted();
    }
}

/// <summary>Sends another member the gift of the day.</summary>
public sealed class SendClanGiftRequest(int clientId) : RemoteCallRequestTask
{
    protected override void Request() => ClanServiceProxy.RemoteInstance.SendGift(clientId, code =>
    {
        if (code == ServerResponseCodes.OK)
            ClanDescriptionObserverTask.Data?.GiftsSent.Add(clientId);
        else
            ClanDescriptionObserverTask.ForceUpdate(); // It may have been sent all the same.
        FinishRequest(code);
    });
}

/// <summary>Asks the player's clan for the blueprints of a ship.</summary>
public sealed class AskForBlueprintsRequest(int clientId, int blueprintId) : NotedRequestTask<BlueprintsRequestedMessage>
{
    protected override void Request() => ClanServiceProxy.RemoteInstance.RequestBlueprints(
        clientId, blueprintId, TimeManager.CurrentTimeGMT0, FinishRequest);
}
