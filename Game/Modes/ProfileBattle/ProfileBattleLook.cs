namespace Game.Modes;

/// <summary>How the battle against a profile's defenders looks.</summary>
public sealed class ProfileBattleLook : BattleLook
{
    public override ResultWindow AfterVictory(BattleResult result) => ResultWindow.Of<DebriefingWindow_ProfileBattle>();

    public override ResultWindow AfterDefeat(BattleResult result) => ResultWindow.Of<DebriefingWindow_ProfileBattle>();
}
