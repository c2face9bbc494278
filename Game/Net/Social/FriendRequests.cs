/*
 * Wraps the friend calls of SocialServiceProxy.RemoteInstance in tasks: Request starts the call,
 * and the server's answer ends the task through FinishRequest. The calls that change something
 * hand over FinishRequest itself as the callback, while the list request first stores what came.
 * FriendListObserverTask creates that list request and takes its Data.
 */
namespace Game.Net;

public sealed class GetFriendListRequest : SimpleRequestTask
{

    /// <summary>Null until the answer has come, and when it was none.</summary>
    public ClientFriendList? Data { get; private set; }

    protected override void Request() => SocialServiceProxy.RemoteInstance.GetFriendList((friends, code) =>
    {
        // Stored before FinishRequest, so whoever reacts to the end finds it in place. It is
        // stored whatever the code says, so a reader checks IsSuccess as well as Data.
        Data = friends;
        FinishRequest(code == ServerResponseCodes.OK ? RequestTaskResult.Success : RequestTaskResult.Failure);
    });
}

/// <summary>Asks another player to be friends.</summary>
public sealed class SendFriendRequestTask(int clientId) : RemoteCallRequestTask
{
    protected override void Request() => SocialServiceProxy.RemoteInstance.SendFriendRequest(clientId, FinishRequest);
}

public sealed class AcceptFriendRequestTask(int clientId) : RemoteCallRequestTask
{
    protected override void Request() => SocialServiceProxy.RemoteInstance.AcceptFriendRequest(clientId, FinishRequest);
}

public sealed class DeclineFriendRequestTask(int clientId) : RemoteCallRequestTask
{
    protected override void Request() => SocialServiceProxy.RemoteInstance.DeclineFriendRequest(clientId, FinishRequest);
}

public sealed class RemoveFriendTask(int clientId) : RemoteCallRequestTask
{
    protected override void Request() => SocialServiceProxy.RemoteInstance.RemoveFriend(clientId, FinishRequest);
}

/// <summary>Sends a friend the gift of the day.</summary>
public sealed class SendGiftRequest(int clientId) : NotedRequestTask<GiftSentToFriendMessage>
{
    /// <summary>
    /// The event is looked up when the call is made, by the same activity that decides the daily
    /// limit in FriendListBase.GetMaxGiftsCount.
    /// </summary>
    protected override void Request() => SocialServiceProxy.RemoteInstance.SendGift(
        clientId, GameplayEvents.HasEventsWithActivity(EventActivity.ValentinesDayLegacy), FinishRequest);

    protected override void OnCompleted()
    {
        // He may be no friend any more.
        if (!IsSuccess)
            FriendListObserverTask.ForceUpdate();
        base.OnCompleted();
    }
}
