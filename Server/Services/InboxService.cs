namespace Server;

/// <summary>The three streams that a player reads, and what a player posts.</summary>
public sealed class InboxService : Service
{
    private InboxStream Own => InboxStream.Of(Caller.ClientId);

    public Reply<int> GetReceivedIndex() => State.Inbox.HeadOf(Own);

    /// <summary>Only a private counter that is ahead is refused: the client can repair that one, but not the other two.</summary>
    public Reply<EventsPack> GetEvents(int lastPrivateReceived, int lastCommonRecieved, int lastPlatformRecieved)
    {
        if (lastPrivateReceived > State.Inbox.HeadOf(Own))
            return REFUSED;

        var pack = new EventsPack
        {
            PrivateEvents = State.Inbox.After(Own, lastPrivateReceived),
            CommonEvents = State.Inbox.After(InboxStream.Common, lastCommonRecieved),
            PlatformEvents = State.Inbox.After(InboxStream.Of(Caller.Platform), lastPlatformRecieved),
        };
        return pack.PrivateEvents.Count + pack.CommonEvents.Count + pack.PlatformEvents.Count > 0 ? pack : NO_DATA;
    }

    /// <summary>
    /// Takes every post that it can read, once. A kind that it doesn't know arrives as null: the call then ends as corrupt,
    /// so that the client keeps its posts instead of believing them delivered.
    /// </summary>
    public ServerResponseCodes PostEvents(List<EventDataBase?>? events) => State.Database.Transaction(() =>
    {
        foreach (EventDataBase post in events?.OfType<EventDataBase>() ?? [])
            Take(post);
        if (events?.Contains(null) != true)
            return OK;

        State.Log.Write($"Client {Caller.ClientId} has posted an event of an unknown kind");
        return ServerResponseCodes.DataCorruption;
    });

    // Only letters go on to a stream. All else is filed: a purchase, say, would be applied twice if it came back.
    private void Take(EventDataBase post)
    {
        post.GenerateId();
        (post.SenderId, post.PostTime) = (Caller.ClientId, State.Now);
        if (State.Inbox.Accept(post, keep: post is not PlayerMessage) && post is PlayerMessage && State.Accounts.Find(post.ReceiverId) != null)
            State.Inbox.Append(InboxStream.Of(post.ReceiverId), post);
    }
}
