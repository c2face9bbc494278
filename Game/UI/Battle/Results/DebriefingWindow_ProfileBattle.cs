namespace Game.UI;

/// <summary>The end of a battle against the fleet in another player's profile, which pays nothing.</summary>
public sealed class DebriefingWindow_ProfileBattle : DebriefingWindow
{
    protected override void Fill() => ShowDeck(HeroDeckType.PlayerProfileDefenseBattle);

    [Sample]
    private static void Won(DebriefingWindow_ProfileBattle window) => window.BattleResult = SampleBattles.Result(BattleType.ProfileDefense);

    [Sample]
    private static void Lost(DebriefingWindow_ProfileBattle window) =>
        window.BattleResult = SampleBattles.Result(BattleType.ProfileDefense, BattleEndType.Defeat);
}
