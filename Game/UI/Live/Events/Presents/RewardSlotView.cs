/*
 * Base for the present slots: it holds the shared look and the tap, while subclasses supply the
 * state and the content. Construct is the entry point and must run before the slot shows anything
 * useful; later changes need only UpdateRelativeToCurrentState. A tap runs OnClick, which by
 * default raises OnSlotClaim, and the owner does the claiming.
 */
namespace Game.UI;

public enum RewardSlotState { Open = 0, ReadyToBeClaimed = 1, HasClaimed = 2 }

/// <summary>A place for a present: still shut, ready, or taken.</summary>
public abstract class RewardSlotView : Form
{
    private static readonly Dictionary<RewardSlotState, float> s_alphaValues = new()
    {
        [RewardSlotState.HasClaimed] = 0, [RewardSlotState.Open] = 1, [RewardSlotState.ReadyToBeClaimed] = 1,
    };

    [Serialize] private Form? slotForm;
    [Serialize] private Sprite m_claimedCheckmark = null!;
    [Serialize] private UIButton2 m_button = null!;
    [Serialize] private Color m_claimedColor;

    public Action<RewardSlotView>? OnSlotClaim { get; set; }
    public IRewardSlotData? CurrentData { get; set; }
    public abstract RewardSlotState CurrentSlotState { get; }
    public virtual bool ColliderEnabled => CurrentSlotState == RewardSlotState.ReadyToBeClaimed;

    protected static DailyNewbiesRewardsState RewardsState => PlayerData.Current.DailyNewbiesRewardState;

    public void Construct(IRewardSlotData data)
    {
        // The order matters: CurrentSlotState may depend on what ConstructInternal stores, so the
        // look is refreshed last.
        CurrentData = data;
        ConstructInternal(data);
        UpdateRelativeToCurrentState();
    }

    public virtual void UpdateRelativeToCurrentState()
    {
        // Read once for the whole look. The form that is coloured is slotForm if one is assigned,
        // otherwise the slot itself.
        RewardSlotState state = CurrentSlotState;
        (slotForm ?? this).Saturate = s_alphaValues.GetValueOrDefault(state, 1);
        (slotForm ?? this).Color = state == RewardSlotState.HasClaimed ? m_claimedColor : Color.white;
        m_claimedCheckmark.obj.SetActive(state == RewardSlotState.HasClaimed);
        // Switches the whole button object, so a slot that takes no taps shows no button either.
        m_button.obj.SetActive(ColliderEnabled);
    }

    protected virtual void ConstructInternal(IRewardSlotData data) { }

    protected virtual void OnClick() => TriggerClaim();

    protected virtual void TriggerClaim() => OnSlotClaim?.Invoke(this);

    protected override void OnInit() => m_button.OnAction = OnClick;
}
