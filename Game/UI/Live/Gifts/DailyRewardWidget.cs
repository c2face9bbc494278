/*
 * Shows one day of the gift calendar as received, today's or still to come. The owner sets
 * RewardIndex, TodayRewardIndex and OnCollect first and then calls UpdateContent, which compares
 * the indexes with the claim count. A tap on today's card is handed to OnCollect; the card itself
 * pays nothing.
 */
namespace Game.UI;

/// <summary>The card of one day. Today's pays when it is tapped.</summary>
public sealed class DailyRewardWidget : Form
{
    [Serialize] private ItemWidget m_item = null!;
    [Serialize] private UILabel m_itemCount = null!, m_vipLevel = null!, m_day = null!;
    [Serialize] private ShipRankWidget m_shipRank = null!;
    [Serialize] private SceneObject? m_receivedMark, m_ground;
    [Serialize] private SceneObject m_todayMark = null!;
    [Serialize] private Color m_receivedColor;

    private Collider? m_collider;

    /// <summary>The day, counted from 0.</summary>
    public int RewardIndex { get; set; }

    public int TodayRewardIndex { get; set; }
    public Action? OnCollect { get; set; }

    private bool IsToday => RewardIndex == TodayRewardIndex;

    public void UpdateContent(DailyReward reward, int claimCount)
    {
        // Both tests are needed. With 4 claims and today's gift taken, today is index 3: card 3
        // fails the second test and card 4, the next gift, fails the first. Before the claim today
        // is 4, and card 4 passes both.
        m_collider?.enabled = IsToday && claimCount == RewardIndex;
        m_todayMark.SetActive(IsToday);
        // The label's parent is switched, so whatever else hangs under it goes too.
        m_vipLevel.transform.parent!.obj.SetActive(reward.VIPLevel > 0);
        m_vipLevel.SetTextById("DailyRewardWindow_Item_Vip", reward.VIPLevel, reward.VIPCoeff);
        m_day.SetTextById("DailyRewardWindow_Item_Day", RewardIndex + 1);

        m_item.SetContent(reward.Item);
        var ticket = reward.Item.ItemData as HeroTicketData;
        // A ship ticket shows the ship's rank in place of a count.
        m_itemCount.obj.SetActive(ticket is null);
        m_shipRank.obj.SetActive(ticket is not null);
        if (ticket is not null && HeroInstance.Create(ticket) is { } ship)
            m_shipRank.SetRank(ship);

        bool isReceived = RewardIndex < claimCount;
        // A card without this mark keeps one look, received or not, so nothing below applies to
        // it.
        if (m_receivedMark is null)
            return;

        (Saturate, Color) = isReceived ? (0, m_receivedColor) : (1, Color.white);
        m_receivedMark.SetActive(isReceived);
        m_ground?.SetActive(!isReceived);
    }

    protected override void OnAwake() => m_collider = Get<Collider>();

    private void OnClick()
    {
        if (IsToday)
            OnCollect?.Invoke();
    }
}
