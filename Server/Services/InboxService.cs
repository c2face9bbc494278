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
    /// Takes every post that it can read, once. What goes too far is dropped: after any other answer the client would post all of it again,
    /// for ever. A kind that it doesn't know arrives as null: the call then ends as corrupt,
    /// so that the client keeps its posts instead of believing them delivered.
    /// </summary>
    public ServerResponseCodes PostEvents(List<EventDataBase?>? events)
    {
        ServerResponseCodes result = OK;
        foreach (EventDataBase? post in events ?? [])
        {
            if (post == null)
            {
                State.Log.Write($"Client {Caller.ClientId} has posted an event of an unknown kind");
                result = ServerResponseCodes.DataCorruption;
            }
            else if (!TryTake(post))
            {
                result = ServerResponseCodes.InternalError;
            }
        }

        return result;
    }

    /// <summary>Each in a transaction of its own, so that one that fails again and again doesn't hold up the others.</summary>
    private bool TryTake(EventDataBase post)
    {
        post.GenerateId();
        (post.SenderId, post.PostTime) = (Caller.ClientId, State.Now);
        Action<EventDataBase>? carryOut = State.Posts.Find(post.GetType());
        try
        {
            return State.Database.Transaction(() =>
            {
                // What nobody carries out is filed. It is never sent back: a purchase, say, would be applied twice.
                if (State.Inbox.Accept(post, keep: carryOut == null))
                    carryOut?.Invoke(post);
                return true;
            });
        }
        catch (Exception error)
        {
            State.Log.Write($"{post.GetType().Name} of client {Caller.ClientId} can't be carried out: {error}");
            return false;
        }
    }
}
