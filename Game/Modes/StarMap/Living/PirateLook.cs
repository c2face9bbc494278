namespace Game.Modes;

/// <summary>How a battle with pirates looks.</summary>
public sealed class PirateLook : BattleLook
{
    public override ResultWindow AfterVictory(BattleResult result) =>
        ResultWindow.PlainVictory(showPlayerExperience: true).AfterBossDeath(result);
}
