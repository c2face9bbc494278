/*
 * Sells the first gold pack and shows a card for each day's gift. OnFill hands the days to the
 * cards and finds the slot to sell; a routine started in OnShow then repeats UpdateState each
 * second until OnHide. Buy closes the window and queues the purchase. A claimed gift comes back
 * through OnClaimed to Present, which shows the items and passes Open along as the way back here.
 */
namespace Game.UI;

/// <summary>The first purchase of gold, and the gifts that follow it day by day.</summary>
public sealed class FirstPurchaseDailyRewardsWindow : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private UIButton2 m_closeButton = null!, m_purchaseButton = null!;
    [Serialize] private UILabel m_purchaseButtonText = null!;

    /// <summary>From day 0 on, which the purchase itself brings.</summary>
    [Serialize] private List<FirstPurchaseDailyRewardItem> m_rewardItems = [];

    private IAPSlotBase? m_purchaseSlot;

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    /// <summary>
    /// The keys are put together at run time by KeyOf, so they are listed here, one for each
    /// configured bundle.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> DayKeys => GeneralData.Current.RemoteConfig.FirstGoldPurchaseRewardBundleItemIDs
        .Select((_, day) => FirstPurchaseDailyRewardItem.KeyOf(day));

    public static void Open()
    {
        if (UICore.Instance.GetWindow<FirstPurchaseDailyRewardsWindow>() is { obj.active: true } shown)
        {
            // Repeats both steps by hand, since a window that is already active isn't pushed
            // again: OnShow clears the purchase marker and restarts the routine, OnFill reloads
            // cards and slot.
            shown.OnShow();
            shown.OnFill();
            return;
        }

        WindowStack.Create().Push<FirstPurchaseDailyRewardsWindow>();
    }

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        m_purchaseButton.OnAction = Buy;
        m_rewardItems.ForEach(card => card.OnClaimed = Present);
    }

    protected override void OnShow()
    {
        UIState.LastIAPPurchaseWindowType = UIState.IAPWindowTypes.None;

        // It may be open already.
        StopRoutines();
        StartRoutine(Refresh());
    }

    protected override void OnFill()
    {
        int days = GeneralData.Current.RemoteConfig.FirstGoldPurchaseRewardBundleItemIDs.Length;
        foreach ((int day, FirstPurchaseDailyRewardItem card) in m_rewardItems.Index())
        {
            // The number of configured bundles decides how many cards show: with three bundles,
            // days 0 to 2 are filled and later cards hidden.
            card.obj.SetActive(day < days);
            if (day < days)
                card.Init(day);
        }

        m_purchaseSlot = GeneralData.Current.IAPStore.GetSlotBySlotId(GeneralData.Current.RemoteConfig.FirstGoldPurchaseSlotID);
        m_purchaseButtonText.text = m_purchaseSlot?.Price.GetPriceString() ?? "";
        UpdateState();
    }

    protected override void OnHide() => StopRoutines();

    [Sample]
    private static void Before(FirstPurchaseDailyRewardsWindow window) => PlayerData.Current.FirstGoldPurchaseRewardsState.Reset();

    [Sample]
    private static void TheNextDay(FirstPurchaseDailyRewardsWindow window)
    {
        const int DAY = 24 * 3600;
        PlayerData.Current.FirstGoldPurchaseRewardsState.Reset();
        // Sets the purchase exactly 24 hours back, so the sample shows the state one day after it.
        PlayerData.Current.FirstGoldPurchaseRewardsState.FirstGoldPurchaseTimestamp = TimeManager.CurrentTime - DAY;
    }

    /// <summary>The next gift is due while the player looks on.</summary>
    private IEnumerator Refresh()
    {
        while (true)
        {
            yield return Wait.RealSeconds(1);
            UpdateState();
        }
    }

    private void UpdateState()
    {
        foreach (FirstPurchaseDailyRewardItem card in m_rewardItems.Where(card => card.obj.active))
            card.OnRefresh();
        // A purchase time of 0 means that no first purchase was made. Once it is recorded the
        // button disappears at the next update, and only the gifts remain.
        m_purchaseButton.obj.SetActive(PlayerData.Current.FirstGoldPurchaseRewardsState.FirstGoldPurchaseTimestamp == 0);
        m_purchaseButton.isEnabled = m_purchaseSlot is not null;
    }

    private void Buy()
    {
        // Disabled at once so that a second tap can't queue another purchase.
        m_purchaseButton.isEnabled = false;
        if (m_purchaseSlot is not { } slot)
            return;

        Close();
        new SlotPurchase(slot)
        {
            OnPaid = () =>
            {
                // Only a price in real money names this window as the last place of purchase; the
                // marker was cleared in OnShow.
                if (slot.Price is IAPPrice)
                    UIState.LastIAPPurchaseWindowType = UIState.IAPWindowTypes.FirstPurchaseDailyRewards;
            },
        }.Queue();
    }

    /// <summary>The items are in the inventory already.</summary>
    private void Present(List<SecureItemPack> items)
    {
        // Gets Open as a callback, because this window closes right after and has to be opened
        // anew for the remaining gifts.
        PaidRewards.Show(items, Open);
        Close();
    }
}
