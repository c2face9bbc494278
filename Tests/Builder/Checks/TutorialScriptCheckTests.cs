/*
 * Checks two rules for tutorial scripts against loaded game content. The first test parses a
 * script with one fault or more in nearly every state and expects the exact list of messages from
 * TutorialScriptCheck. The second picks a real mission whose star bars a ship type and asks
 * LessonStarsCheck whether a lesson orders such a ship.
 */
using Builder;

namespace Tests;

[Category("Content")]
public sealed class TutorialScriptCheckTests : EngineTest
{
    [Test]
    public void DeadEndsAndUnknownThingsAreReported()
    {
        GameContent.Load();
        var report = new ContentReport();
        Tag script = Tag.Parse("""
            <object><StateMachine>
              <state name="a"><LookAround/><on event="LobbyWindow" to="b"/><on event="LobyWindow" to="d"/></state>
              <state name="b"><IsGameState state="Lobby" onTrue="Yes"/><on to="a"/></state>
              <state name="c"><NextTutorialStage/></state>
              <state name="d"><FocusMissionNode missionId="1"/><LookAround/><on event="Elsewhere" to="e"/></state>
              <state name="e"><FocusMissionNode/><on to="a"/></state>
              <state name="f"><FocusUIWidget/><on to="f"/></state>
            </StateMachine></object>
            """, "script.xml", report)!;

        TutorialScriptCheck.Check(script, report);

        // The comparison is ordered, so messages have to follow the lines of the script, and a
        // state with two faults gives two messages.
        Assert.That(report.lines, Is.EqualTo(new[]
        {
            "script.xml(2): error: there is no page \"LobyWindow\"",
            "script.xml(3): error: the state \"b\" has no way out",
            "script.xml(4): error: no transition leads to the state \"c\"",
            "script.xml(5): error: there is no mission 1",
            "script.xml(6): error: from the state \"e\" a disobedient player never gets to one with LookAround",
            "script.xml(7): error: no transition leads to the state \"f\"",
            "script.xml(7): error: from the state \"f\" a disobedient player never gets to one with LookAround",
        }));
    }

    [TestCase(15658, 1, TestName = "ALessonOrdersTheTankThatAStarBars")]
    [TestCase(11614, 0, TestName = "ALessonOrdersAnotherShip")]
    public void StarsAllowWhatTheLessonBeforeThemOrders(int ship, int faults)
    {
        GameContent.Load();
        // First throws if no mission has such a star on Normal, so a change to the missions can
        // break this test without any change to the check.
        MissionData mission = MissionStorage.Instance.Items.First(
            mission => mission.GetStarsConditionData(MissionDifficulty.Normal).Conditions
            .Any(star => star is DontUseShipTypeConditionState { Role.Name: "Tank" }));
        Tag script = Tag.Parse($"<object><state><IsInDeck heroId=\"{ship}\"/></state></object>", "script.xml", new ContentReport())!;
        List<string> found = [];

        // The check hands its messages to a callback, here the list's Add, so they can be counted
        // without a report.
        LessonStarsCheck.Check(script, mission, found.Add);

        Assert.That(found, Has.Count.EqualTo(faults));
    }
}
