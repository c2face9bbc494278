namespace Game.Net;

/// <summary>
/// A request by which the server takes or counts something for good. Its answer may get lost, so the server also puts a note into the
/// player's inbox, and only that changes his record: it is saved together with the fact that it was read, and so takes effect once,
/// however the call or the game ends.
/// </summary>
/// <typeparam name="T">The note. When it has come, the request has succeeded, whatever became of the answer.</typeparam>
public abstract class NotedRequestTask<T> : RemoteCallRequestTask where T : EventDataBase
{
    protected override IEnumerator Routine()
    {
        bool hasCome = false;
        InboxManager.OnHandled += Look;
        try
        {
            yield return base.Routine();
            if (!hasCome)
                yield return InboxManager.CatchUp();
        }
        finally
        {
            InboxManager.OnHandled -= Look;
        }

        if (!hasCome)
            yield break;

        DataSync.CommitAll();
        ResponseCode = ServerResponseCodes.OK;
        Result = RequestTaskResult.Success;

        void Look(EventDataBase note) => hasCome |= note is T;
    }
}
