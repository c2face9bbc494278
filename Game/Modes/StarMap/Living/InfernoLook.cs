namespace Game.Modes;

/// <summary>How the battle with the pirates of the inferno looks.</summary>
public sealed class InfernoLook : BattleLook
{
    public override ResultWindow AfterVictory(BattleResult result) => ResultWindow.Of<InfernoVictoryDebriefingWindow>();
}
