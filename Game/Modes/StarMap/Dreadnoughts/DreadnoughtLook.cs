namespace Game.Modes;

/// <summary>How the battle against a dreadnought looks.</summary>
public sealed class DreadnoughtLook : BattleLook
{
    public override ResultWindow AfterVictory(BattleResult result) => ResultWindow.PlainVictory(showPlayerExperience: false);
}
