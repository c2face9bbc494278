namespace Server;

/// <summary>Pays the places of each titan season when it is over.</summary>
public sealed class TitanSeasonJob(ServerState state) : Job(state)
{
    /// <summary>Seasons end at midnight, and one that has just begun may have nobody yet.</summary>
    public override int NextTime(int now) => State.Get<TitanStore>().NextEnd is > 0 and var end ? end : now - now % DAY + DAY;

    public override void Run() => State.Get<TitanStore>().PayEnded();
}
