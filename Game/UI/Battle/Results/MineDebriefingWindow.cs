/*
 * Shows the campaign deck after a mine is won, through the base window's ShowDeck, and turns off
 * both continuing on back and the offer of a recording.
 */
namespace Game.UI;

/// <summary>A mine has been taken.</summary>
[StaysOnBack]
public sealed class MineDebriefingWindow : DebriefingWindow
{
    public override UILocation AttachedLocation => UILocation.DebriefVictory;
    protected override bool ContinuesOnBack => false;
    protected override bool OffersRecording => false;

    protected override void Fill() => ShowDeck(HeroDeckType.Campaign);

    [Sample]
    private static void Won(MineDebriefingWindow window) => window.BattleResult = SampleBattles.Result(BattleType.Mine);
}
