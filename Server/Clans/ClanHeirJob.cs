namespace Server;

/// <summary>Looks after clans without a leader at each start, and then at midnight.</summary>
public sealed class ClanHeirJob(ServerState state) : Job(state)
{
    private int m_day;

    public override int NextTime(int now) => now / DAY == m_day ? (m_day + 1) * DAY : now;

    public override void Run()
    {
        int today = State.Now / DAY;
        State.Get<ClanHeirs>().FollowAbsent();
        m_day = today;
    }
}
