namespace Server;

/// <summary>Pays the boards of live events, all of which end at midnight.</summary>
public sealed class EventPaymentJob(ServerState state) : Job(state)
{
    /// <summary>The midnight after the last payment, which may lie days back.</summary>
    public override int NextTime(int now)
    {
        int last = State.Get<EventBoards>().PaidUntil;
        return last - last % DAY + DAY;
    }

    public override void Run() => State.Get<EventBoards>().PayDue();
}
