namespace Game.UI;

/// <summary>One reward, with a mark for what a prize wheel has multiplied.</summary>
public sealed class NonStackableRewardWidget : Component
{
    [Serialize] private BattlepassRewardWidget m_rewardWidget = null!;
    [Serialize] private UILabel m_multiplier = null!;

    public void SetContent(IRewardWithMultiplier reward)
    {
        bool isMultiplied = reward is not GenericReward && reward.MultiplierToDisplay > 0;
        m_rewardWidget.UpdateContent(reward.RewardItem);
        m_multiplier.obj.SetActive(isMultiplied);
        m_multiplier.text = isMultiplied ? Figures.Text($"x{reward.MultiplierToDisplay}") : "";
    }
}
