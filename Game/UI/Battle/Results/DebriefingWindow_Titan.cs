namespace Game.UI;

/// <summary>The end of a try against the titan.</summary>
public sealed class DebriefingWindow_Titan : BossDebriefingWindow
{
    protected override Unit? FindBoss(BattleInstance battle) => battle.Defender.GetUnit(TitanState.TitanBattlePos);

    [Sample]
    private static void Survived(DebriefingWindow_Titan window) =>
        window.BattleResult = SampleBattles.Result(BattleType.Titan, BattleEndType.Defeat);
}
