/*
 * Runs a single action of a script in a battle staged beforehand, and tells by the script's state
 * whether the action has finished: Finished leads from the first state to the second, and an
 * action that still waits stays in the first.
 */
namespace Tests;

/// <summary>What a lesson's script does in a battle that it has not begun itself.</summary>
public sealed class BattleActionTests : SceneTest
{
    [TestCase("<StartBattle><enemyArmy><item enemyUnits='15658'/></enemyArmy></StartBattle>", ExpectedResult = "first",
        TestName = "It can't begin another, and doesn't take this one for its own")]
    [TestCase("<SetPredefinedAbility/>", ExpectedResult = "second", TestName = "Without a player it waits for nobody")]
    public string TheScriptWaitsOrGoesOn(string action)
    {
        Stage("Plumbline", "Snag");
        StateMachine script = EngineObject.Clone(Templates.FromXml($"""
            <object><StateMachine>
              <state name="first">{action}<on event="Finished" to="second"/></state>
              <state name="second"/>
            </StateMachine></object>
            """)).Get<StateMachine>()!;
        script.Raise("Start");
        // Start and a possible Finished are handled before the state is read.
        Frames(3);
        TakeLogged(LogKind.Warning);
        return script.state;
    }
}
