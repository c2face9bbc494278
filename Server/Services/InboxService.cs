namespace Server;

/// <summary>The three streams that a player reads, and what a player posts.</summary>
[WithoutRecord]
public sealed class InboxService : Service
{
    private const int AT_ONCE = 100;

    private InboxStream Own => InboxStream.Of(Caller.ClientId);

    [Early]
    public Reply<int> GetReceivedIndex() => State.Inbox.HeadOf(Own);

    /// <summary>Only a private counter that is ahead is refused: the client can repair that one, but not the other two.</summary>
    [Early]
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
        if ((events ?? []).Count(post => post == null) is > 0 and var unknown)
        {
            State.Log.Write($"Client {Caller.ClientId} has posted events of an unknown kind: {unknown}");
            result = ServerResponseCodes.DataCorruption;
        }

        // A transaction for each would wait for the disk each time, and one for all would keep everybody else waiting.
        List<Exception> faults = [];
        foreach (EventDataBase[] some in (events ?? []).OfType<EventDataBase>().Chunk(AT_ONCE))
        {
            // One that fails again and again doesn't hold up the others.
            if (TryTake(some) != null)
                faults.AddRange(some.Select(post => TryTake(post)).OfType<Exception>());
        }

        if (faults.Count > 0)
        {
            State.Log.Write($"{faults.Count} posts of client {Caller.ClientId} can't be carried out, the first because of {faults[0]}");
            result = ServerResponseCodes.InternalError;
        }

        return result;
    }

    /// <summary>All or none.</summary>
    /// <returns>Null, or why none was taken.</returns>
    private Exception? TryTake(params EventDataBase[] posts)
    {
        try
        {
            return State.Database.Transaction<Exception?>(() =>
            {
                Array.ForEach(posts, Take);
                return null;
            });
        }
        catch (Exception error)
        {
            return error;
        }
    }

    private void Take(EventDataBase post)
    {
        post.GenerateId();
        post.SenderId = Caller.ClientId;

        // Letters stand in the same order for both: as they were written.
        post.PostTime = post is PlayerMessage { PostTime: > 0 and var written } ? Math.Min(written, State.Now) : State.Now;

        // What nobody carries out is filed. It is never sent back: a purchase, say, would be applied twice.
        Action<EventDataBase>? carryOut = State.Posts.Find(post.GetType());
        if (State.Inbox.Accept(post, keep: carryOut == null) && State.Records.Has(Caller.ClientId))
            carryOut?.Invoke(post);
    }
}
