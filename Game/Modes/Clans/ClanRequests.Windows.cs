namespace Game.Modes;

/// <summary>Gives blueprints to a member who has asked for them. The server takes no more than are still wanted.</summary>
public sealed class GiveBlueprintsRequest(int receiverId, string senderName, int blueprintId, int blueprintCount)
    : NotedRequestTask<BlueprintsGivenMessage>
{
    protected override void Request() => ClanServiceProxy.RemoteInstance.GiveBlueprints(
        receiverId, senderName, blueprintId, blueprintCount, (_, code) => FinishRequest(code));

    protected override void OnCompleted()
    {
        if (IsSuccess)
            EventManager.SendPresentSend(receiverId, blueprintId, blueprintCount);
        else
            Notice.Queue("Common_RequestFailed");
        base.OnCompleted();
    }
}
