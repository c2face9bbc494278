namespace Game.UI;

/// <summary>The end of a try against the event boss, where only the damage counts.</summary>
public sealed class DebriefingWindow_ImmortalBoss : BossDebriefingWindow
{
    protected override string SpentShipKey => "ImmortalBoss_ShipNotAvailable";

    protected override string Write(long damage) => Figures.WithCommas(damage);

    protected override Unit? FindBoss(BattleInstance battle) => battle.Defender.GetUnit(ImmortalEventBossState.BossUnitBattlePos);

    [Sample]
    private static void Survived(DebriefingWindow_ImmortalBoss window) =>
        window.BattleResult = SampleBattles.Result(BattleType.ImmortalBoss, BattleEndType.Defeat);
}
