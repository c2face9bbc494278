/*
 * Shows the gift of one day and lets the player claim it. Init binds the card to a day and loads
 * its items, while OnRefresh reads claim state from PlayerData and can be repeated alone. A claim
 * goes through the rewards state first, and the items it returns are passed to OnClaimed.
 */
namespace Game.UI;

/// <summary>The gift of one day after the first purchase.</summary>
public sealed class FirstPurchaseDailyRewardItem : Form
{
    [Serialize] private UIButton2 m_claimRewardsButton = null!;

    /// <summary>Names the day, except while the button does.</summary>
    [Serialize] private UILabel m_headerText = null!;
    [Serialize] private UILabel m_claimRewardsButtonText = null!;

    /// <summary>Copied from the first.</summary>
    [Serialize] private List<ItemWidget> m_awardItems = [];

    /// <summary>Lies over a gift that was taken.</summary>
    [Serialize] private SceneObject m_takenMark = null!;

    /// <summary>
    /// Counts from 0, the day of the purchase.
    /// </summary>
    public int RewardsDay { get; private set; }

    /// <summary>Gets what was claimed.</summary>
    public Action<List<SecureItemPack>>? OnClaimed { get; set; }

    private static FirstGoldPurchaseRewardsState State => PlayerData.Current.FirstGoldPurchaseRewardsState;

    /// <summary>
    /// Text keys count from 1: day 0 gives FirstPurchaseDailyRewards_Day1Text.
    /// </summary>
    public static string KeyOf(int day) => $"FirstPurchaseDailyRewards_Day{day + 1}Text";

    public void Init(int day)
    {
        RewardsDay = day;
        List<SecureItemPack> items = State.GetRewardsData(day) ?? [];
        UIHelper.InitWidgets(m_awardItems, items.Count, (index, card) => card.SetContent(items[index]));
        m_headerText.SetTextById(KeyOf(day));
        OnRefresh();
    }

    public void OnRefresh()
    {
        bool canClaim = State.CanClaimRewards(RewardsDay);
        // Day 0 counts as claimed as soon as a purchase time is recorded, even if it isn't in
        // ClaimedRewards.
        bool isClaimed = State.ClaimedRewards.Contains(RewardsDay) || (RewardsDay == 0 && State.FirstGoldPurchaseTimestamp != 0);
        m_claimRewardsButtonText.SetTextById(isClaimed ? "ClaimedReward" : canClaim ? "ClaimReward" : KeyOf(RewardsDay));
        m_headerText.obj.SetActive(isClaimed || canClaim);
        m_takenMark.SetActive(isClaimed);
        m_claimRewardsButton.isEnabled = canClaim;
    }

    protected override void OnInit() => m_claimRewardsButton.OnAction = () =>
    {
        // The claim precedes OnRefresh so that the card shows its result. If nothing was granted,
        // OnClaimed isn't called.
        List<SecureItemPack> items = State.ClaimRewards(RewardsDay) ?? [];
        OnRefresh();
        if (items.Count > 0)
            OnClaimed?.Invoke(items);
    };
}
