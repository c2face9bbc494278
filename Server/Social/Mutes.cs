namespace Server;

/// <summary>
/// Who may not speak in the common room, and until when. The game never ends a mute by itself, so it is told of the end too.
/// </summary>
public sealed class Mutes : Store
{
    /// <summary>Real players' mutes stand in their accounts, which simulated ones don't have.</summary>
    public Mutes(ServerState state) : base(state) =>
        Database.Migrate("simulated_mutes", "CREATE TABLE simulated_mutes (client_id INTEGER PRIMARY KEY, till INTEGER NOT NULL)");

    /// <param name="till">In Unix seconds; 0 lifts a mute.</param>
    public void Set(int clientId, int till) => Database.Transaction(() =>
    {
        if (Population.IsSimulated(clientId))
            return Database.Execute("INSERT OR REPLACE INTO simulated_mutes VALUES ($1, $2)", clientId, till);

        int changed = State.Accounts.Mute(clientId, till);
        if (changed > 0)
        {
            bool isOver = till <= State.Now;
            State.Inbox.Append(InboxStream.Of(clientId), new ChatMutedUpdateEvent { MutedTill = isOver ? 0 : till, RemoveMute = isOver });
        }

        return changed;
    });

    public bool IsMuted(int clientId, int time) => time < (Population.IsSimulated(clientId)
        ? Database.Number("SELECT till FROM simulated_mutes WHERE client_id = $1", clientId)
        : State.Accounts.Find(clientId)?.MutedTill ?? 0);

    public void EndDue() => State.Accounts.MutedUntil(State.Now).ForEach(clientId => Set(clientId, 0));
}
