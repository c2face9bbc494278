/*
 * Writes the silver and the player experience of a won battle as plain figures instead of reward
 * cards, and gives the base window the victory's location and analytics names.
 */
namespace Game.UI;

/// <summary>The victory in a battle that belongs to no mode.</summary>
public sealed class VictoryDebriefingWindow : DebriefingWindow
{
    [Serialize] private SceneObject m_silverRewardParent = null!;
    [Serialize] private UILabel m_silverReward = null!;
    [Serialize] private UILabel m_expReward = null!;

    public override UILocation AttachedLocation => UILocation.DebriefVictory;
    protected override string ContinueAction => "debriefing_win_continue";
    protected override string StatisticsAction => "debriefing_win_statistics";

    protected override void Fill()
    {
        BattleReward? reward = BattleResult?.Reward;
        // Without a reward the silver part is hidden. The labels are still written, but a null
        // figure adds no text, so only the plus sign is left.
        m_silverRewardParent.SetActive(reward is not null);
        m_silverReward.text = Figures.Text($"+{reward?.GetSilver()}");
        m_expReward.text = Figures.Text($"+{reward?.PlayerExperience}");
    }

    [Sample]
    private static void Won(VictoryDebriefingWindow window) => window.BattleResult = SampleBattles.Result(BattleType.Custom, paid: false);
}
