namespace Server;

/// <summary>Clears what has expired in the inbox streams for everybody.</summary>
public sealed class ExpiryJob(ServerState state) : Job(state)
{
    public override int NextTime(int now) => now - now % DAY + DAY;

    public override void Run() => State.Inbox.DeleteExpired();
}
