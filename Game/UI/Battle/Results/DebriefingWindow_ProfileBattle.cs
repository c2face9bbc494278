namespace Game.UI;

/// <summary>The end of a battle against the fleet in another player's profile, which pays nothing.</summary>
public sealed class DebriefingWindow_ProfileBattle : DebriefingWindow
{
    protected override void Fill() => ShowDeck(HeroDeckType.PlayerProfileDefenseBattle);

    [Sample]
    private static void Won(DebriefingWindow_ProfileBattle window) => window.BattleResult = Fight(BattleEndType.Victory);

    [Sample]
    private static void Lost(DebriefingWindow_ProfileBattle window) => window.BattleResult = Fight(BattleEndType.Defeat);

    private static BattleResult Fight(BattleEndType end)
    {
        SampleModes.FillDeck(HeroDeckType.PlayerProfileDefenseBattle);
        return SampleBattles.Result(BattleType.ProfileDefense, end);
    }
}
