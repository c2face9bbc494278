namespace Server;

/// <summary>Lets the ladder move on while nobody is asking.</summary>
public sealed class GrandArenaJob(ServerState state) : Job(state)
{
    private const int HOUR = 3600;

    public override int NextTime(int now) => Math.Min(State.Get<GrandArenaStore>().SettledUntil + HOUR, now - now % DAY + DAY);

    public override void Run() => State.Get<GrandArenaStore>().Settle();
}
