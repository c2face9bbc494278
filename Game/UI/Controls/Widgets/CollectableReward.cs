/*
 * Passes a pack to the reward widget and takes the collected state from the caller, who must call
 * again when that state changes.
 */
namespace Game.UI;

/// <summary>A reward that is dimmed and ticked once it has been collected.</summary>
public sealed class CollectableReward : Component
{
    public static readonly Color CollectedColor = new(0.5f, 0.5f, 0.5f), DefaultColor = Color.white;

    [Serialize] private Form m_rewardForm = null!;
    [Serialize] private BattlepassRewardWidget m_rewardWidget = null!;
    [Serialize] private Sprite? m_collectedSprite;

    public void Initialize(SecureItemPack item, bool hasCollected)
    {
        m_rewardWidget.UpdateContent(item);
        // Tick and colour are set for either state, so a widget reused for an uncollected reward
        // loses both marks.
        UIHelper.SetActiveIfNotNull(m_collectedSprite, hasCollected);
        m_rewardForm.Color = hasCollected ? CollectedColor : DefaultColor;
    }
}
