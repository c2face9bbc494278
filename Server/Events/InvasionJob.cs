namespace Server;

/// <summary>Pays the days of a raid. They begin at each player's own midnight, so it looks as often as a time zone may have one.</summary>
public sealed class InvasionJob(ServerState state) : Job(state)
{
    private const int QUARTER = 15 * 60;

    private bool m_hasRun;

    /// <summary>At once after a start: a local server seldom runs for long.</summary>
    public override int NextTime(int now) => m_hasRun ? now - now % QUARTER + QUARTER : now;

    public override void Run()
    {
        m_hasRun = true;
        State.Get<InvasionRewards>().PayDue();
    }
}
