namespace Server;

/// <summary>Ends the weeks of the clan bosses, and the phases of the clan war.</summary>
public sealed class ClanJob(ServerState state) : Job(state)
{
    public override int NextTime(int now) =>
        State.Publisher.IsReady ? Math.Min(State.Get<ClanBosses>().NextWeek, WarPhase.At(State, now).End) : now;

    public override void Run()
    {
        // Before anybody has looked for a clan there is none.
        if (!State.Get<ClanFounder>().IsDone)
            return;

        State.Get<ClanBosses>().PlayDue();
        State.Get<ClanWars>().SettleDue();
    }
}
