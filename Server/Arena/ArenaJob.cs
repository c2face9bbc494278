namespace Server;

/// <summary>Pays the arena's places at the end of a season.</summary>
public sealed class ArenaJob(ServerState state) : Job(state)
{
    public override int NextTime(int now) => State.Get<ArenaStore>().NextPayment ?? now + DAY;

    public override void Run() => State.Get<ArenaStore>().PayDue();
}
