/*
 * Runs state machines written as XML. Make clones a template and returns its machine; a test then
 * sets variables, raises events and lets time pass before it looks at the state and the variables.
 */
namespace Tests;

public sealed class StateMachineTests : EngineTest
{
    [Test]
    public void AStageWaitsForStartAndForAllItsActionsThenBranchesOnAVariable()
    {
        StateMachine machine = Make("""
            <variable name="pause" value="0.1"/>
            <state name="wait"><Wait seconds="$pause"/><Wait seconds="0.2"/><on event="Finished" to="choose"/></state>
            <state name="choose"><Compare a="$wins" b="9" less="Few" greater="Many"/>
              <on event="Few" to="wait"/><on event="Many" to="done"/></state>
            <state name="done"><SetVariable variable="result" value="42"/></state>
            """);
        machine.Set("pause", 0.5f);
        machine.Set("wins", 10);
        // The machine has not been started, so this second must not count towards the waits;
        // otherwise they would be over by the first check.
        Seconds(1);
        machine.Raise("Start");
        machine.Raise("Unknown");
        // The waits of 0.5 and 0.2 seconds run side by side. After 0.4 the longer one still holds
        // the state; by 0.6 it is over, and 10 against 9 leads through Many to done. One after the
        // other they would take 0.7.
        Seconds(0.4f);
        Assert.That(machine.state, Is.EqualTo("wait"));
        Seconds(0.2f);
        Assert.That((machine.state, machine.Get<int>("result")), Is.EqualTo(("done", 42)));
    }

    [Test]
    public void AnActionMayDestroyItsOwnMachine()
    {
        StateMachine machine = Make("""<state name="a"><DestroyOwnMachine/>""" +
            """<SetVariable variable="after" value="1"/><on to="a"/></state>""");
        machine.Raise("Start");
        Frames();
        Assert.That((machine.exists, machine.Get<int>("after"), machine.Get<int>("exits")), Is.EqualTo((false, 0, 1)));
    }

    private static StateMachine Make(string states) =>
        EngineObject.Clone(Templates.FromXml($"<object><StateMachine>{states}</StateMachine></object>")).Get<StateMachine>()!;

    /// <summary>
    /// The template finds this class by its name, so the element in the XML has to be renamed with
    /// it.
    /// </summary>
    private sealed class DestroyOwnMachine : StateAction
    {
        public override void OnEnter()
        {
            // Finish is called on a machine that is already gone: the next action must not run,
            // and OnExit must run once, not twice.
            EngineObject.DestroyNow(machine.obj);
            Finish();
        }

        public override void OnExit() => machine.Set("exits", machine.Get<int>("exits") + 1);
    }
}
