namespace Game.Modes;

/// <summary>How the battle for a mine looks.</summary>
public sealed class MineLook : BattleLook
{
    public override ResultWindow AfterVictory(BattleResult result) => ResultWindow.Of<MineDebriefingWindow>();
}
