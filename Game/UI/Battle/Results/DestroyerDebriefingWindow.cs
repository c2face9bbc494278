/*
 * Shows how many waves a run completed and what it paid. WavesCompleted comes from outside and
 * also decides whether the end is celebrated, so it must be set before the page is filled.
 */
namespace Game.UI;

/// <summary>The end of a destroyer's run: how many waves it stood, and what they paid.</summary>
public sealed class DestroyerDebriefingWindow : DebriefingWindow
{
    [Serialize] private UILabel m_completedWavesLabel = null!;

    public int WavesCompleted { get; set; }

    /// <summary>
    /// Anything but a victory gets the neutral title instead of the base one.
    /// </summary>
    protected override string Title => IsVictory ? base.Title : TextStorage.GetText("Debriefing_BattleOver");
    /// <summary>
    /// A lost run is celebrated as well once a single wave is completed; with 0 it is not.
    /// </summary>
    protected override bool IsCelebrated => WavesCompleted > 0;
    protected override bool OffersRecording => false;

    protected override void Fill()
    {
        m_completedWavesLabel.SetTextById("DestroyerDebriefingWindow_WavesCompleted", WavesCompleted);
        ShowRewards(RewardItems);
    }

    [Sample]
    private static void Lost(DestroyerDebriefingWindow window)
    {
        window.BattleResult = SampleBattles.Result(BattleType.Destroyer, BattleEndType.Defeat, waves: 20);
        window.WavesCompleted = window.BattleResult.BattleInstance!.DefenderIndex;
    }
}
