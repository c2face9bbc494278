namespace Server;

/// <summary>Something that is going to happen between players, most often because a simulated one does it.</summary>
/// <param name="Actor">Who does it, or <see cref="Population.NOBODY"/> while it is open who it will be.</param>
/// <param name="Target">The player whom it concerns.</param>
public sealed record Act(string Kind, int Actor, int Target, string Text = "");

/// <summary>
/// What simulated players are going to do, and when. It is stored, so it happens once, also when the server was off at its time.
/// </summary>
public sealed class Acts : Store
{
    private const int AT_ONCE = 100, LONGEST_PLAN = 7 * 24 * 3600;

    private readonly Dictionary<string, Action<Act>> m_handlers = [];

    public Acts(ServerState state) : base(state) => Database.Migrate("acts", """
        CREATE TABLE acts (
            id INTEGER PRIMARY KEY, due INTEGER NOT NULL, kind TEXT NOT NULL, actor INTEGER NOT NULL, target INTEGER NOT NULL,
            text TEXT NOT NULL);
        CREATE INDEX acts_by_due ON acts (due);
        """);

    public override void ForgetFuture() =>
        Database.Execute("UPDATE acts SET due = $1 WHERE due > $2", State.Now, State.Now + LONGEST_PLAN);

    /// <summary>Says how a kind is carried out. It happens in the transaction that crosses the act off.</summary>
    public void On(string kind, Action<Act> carryOut) => m_handlers.Add(kind, carryOut);

    public void Plan(Act act, int inSeconds) => Database.Execute(
        "INSERT INTO acts (due, kind, actor, target, text) VALUES ($1, $2, $3, $4, $5)",
        State.Now + inSeconds, act.Kind, act.Actor, act.Target, act.Text);

    /// <summary>At some moment between two delays, but while the day lasts.</summary>
    public void PlanToday(Act act, int soonest, int latest, int secondsLeft) =>
        Plan(act, Math.Min(Random.Shared.Next(soonest, latest), secondsLeft - 1));

    /// <summary>Whether somebody is going to do this for the player already.</summary>
    public bool IsPlanned(string kind, int actor, int target) =>
        Database.Number("SELECT 1 FROM acts WHERE kind = $1 AND actor = $2 AND target = $3", kind, actor, target) > 0;

    /// <summary>Lets happen what is due.</summary>
    public void RunDue()
    {
        foreach ((int id, Act act) in Database.Query(
            "SELECT id, kind, actor, target, text FROM acts WHERE due <= $1 ORDER BY due LIMIT $2",
            row => (row.GetInt32(0), new Act(row.GetString(1), row.GetInt32(2), row.GetInt32(3), row.GetString(4))), State.Now, AT_ONCE))
        {
            CarryOut(id, act);
        }
    }

    private void CarryOut(int id, Act act)
    {
        try
        {
            Database.Transaction(() =>
            {
                CrossOff(id);
                m_handlers[act.Kind](act);
                State.Population.FindSimulated(act.Actor)?.Appear();
                return 0;
            });
        }
        catch (Exception error)
        {
            State.Log.Write($"{act} is given up: {error}");
            CrossOff(id);
        }
    }

    private void CrossOff(int id) => Database.Execute("DELETE FROM acts WHERE id = $1", id);
}
