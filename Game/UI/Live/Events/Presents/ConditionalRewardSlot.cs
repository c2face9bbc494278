/*
 * Draws a banner present whose state comes from two sources: RewardsState says whether the banner
 * on its side is claimed, and the slot data says whether the condition is met. The inherited
 * Construct stores the data through ConstructInternal and then refreshes the look from
 * CurrentSlotState. A tap only raises OnSlotClaim; paying is left to the listener.
 */
namespace Game.UI;

/// <summary>A present beside the others, for whoever meets its condition. Until then a tap says what that is.</summary>
public sealed class ConditionalRewardSlot : RewardSlotView
{
    [Serialize] private UILabel m_rewardCaption = null!, m_requirementsLabel = null!;
    [Serialize] private Sprite m_rewardFrame = null!, m_lockSprite = null!;
    [Serialize] private NotificationWidget m_readyNotificationWidget = null!;
    [Serialize] private List<SceneObject> m_disableOnUnlock = [];
    [Serialize] private bool isLeftBanner;

    public IConditionalSlotData? ConditionalSlotData { get; private set; }
    public bool IsLeftBanner => isLeftBanner;
    public UILabel RewardCaption => m_rewardCaption;
    public Sprite RewardFrame => m_rewardFrame;
    public bool CurrentBannerClaimed => isLeftBanner ? RewardsState.LeftBannerClaimed : RewardsState.RightBannerClaimed;
    /// <summary>
    /// Wider than in the base class: a locked slot must take taps too, or its condition could not
    /// be looked up.
    /// </summary>
    public override bool ColliderEnabled => !CurrentBannerClaimed;

    /// <summary>
    /// Claimed is tested first, so a taken banner stays taken even while its condition still holds.
    /// </summary>
    public override RewardSlotState CurrentSlotState => CurrentBannerClaimed ? RewardSlotState.HasClaimed
        : ConditionalSlotData is { HasUnlocked: true } ? RewardSlotState.ReadyToBeClaimed
        : RewardSlotState.Open;

    public override void UpdateRelativeToCurrentState()
    {
        base.UpdateRelativeToCurrentState();
        m_readyNotificationWidget.SetValue(CurrentSlotState == RewardSlotState.ReadyToBeClaimed ? 1 : 0);
    }

    protected override void ConstructInternal(IRewardSlotData data)
    {
        // Other data leaves the slot with the condition and labels it had before.
        if (data is not IConditionalSlotData conditional)
            return;

        ConditionalSlotData = conditional;
        bool isUnlocked = conditional.HasUnlocked;
        m_requirementsLabel.text = conditional.UnlockRequirementText;
        m_disableOnUnlock.ForEach(part => part.SetActive(!isUnlocked));
        m_lockSprite.obj.SetActive(!isUnlocked);
    }
}
