using Builder;

namespace Tests;

public sealed class TutorialScriptCheckTests : EngineTest
{
    [Test]
    public void DeadEndsAndUnknownThingsAreReported()
    {
        GameContent.Load();
        var report = new ContentReport();
        Tag script = Tag.Parse("""
            <object><StateMachine>
              <state name="a"><FocusMissionNode missionId="1"/><on to="b"/></state>
              <state name="b"><IsGameState state="Lobby" onTrue="Yes"/><on to="a"/></state>
              <state name="c"><NextTutorialStage/></state>
            </StateMachine></object>
            """, "script.xml", report)!;

        TutorialScriptCheck.Check(script, report);

        Assert.That(report.lines, Is.EqualTo(new[]
        {
            "script.xml(2): error: there is no mission 1",
            "script.xml(3): error: the state \"b\" has no way out",
            "script.xml(4): error: no transition leads to the state \"c\"",
        }));
    }
}
