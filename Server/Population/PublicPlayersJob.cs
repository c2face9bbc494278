namespace Server;

/// <summary>After a start, makes anew what others may know of players, where the tables or limits behind it have changed.</summary>
public sealed class PublicPlayersJob(ServerState state) : Job(state)
{
    /// <summary>At once. The jobs behind it wait for them.</summary>
    private const int SOME = 20;

    private bool m_isDone;

    public override int NextTime(int now) => m_isDone ? int.MaxValue : now + 1;

    public override void Run() => m_isDone = !State.Get<PublicPlayers>().Renew(SOME);
}
