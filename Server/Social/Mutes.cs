namespace Server;

/// <summary>Who may not speak in the chat, and until when. The game never ends a mute by itself, so it is told of the end too.</summary>
public sealed class Mutes(ServerState state) : Store(state)
{
    /// <param name="till">In Unix seconds; 0 lifts a mute.</param>
    public void Set(int clientId, int till) => Database.Transaction(() =>
    {
        int changed = State.Accounts.Mute(clientId, till);
        if (changed > 0)
        {
            bool isOver = till <= State.Now;
            State.Inbox.Append(InboxStream.Of(clientId), new ChatMutedUpdateEvent { MutedTill = isOver ? 0 : till, RemoveMute = isOver });
        }

        return changed;
    });

    public void EndDue() => State.Accounts.MutedUntil(State.Now).ForEach(clientId => Set(clientId, 0));
}
