/*
 * Lists running subscriptions and then the slots on sale that the player has no active
 * subscription for. FindSubscriptions gathers the rows into a cache and OnFill draws them, both on
 * opening and when a new day starts. A click on a row's button hides the window and then either
 * queues a free purchase or opens the store.
 */
namespace Game.UI;

/// <summary>Lists the player's subscriptions, those that end soonest first, and then what else there is.</summary>
public sealed class SubscriptionInfoWindow : Window, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private UILabel m_activeSubscriptionsCaption = null!, m_totalIncomeValue = null!;
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private List<SubscriptionInfoElement> m_elements = [];

    /// <summary>
    /// OnFill only reads this list, so FindSubscriptions has to run first whenever the rows may
    /// have changed.
    /// </summary>
    private readonly List<SubscriptionInfoElement.Data> m_slotsCached = [];

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    private static SubscriptionStates States => SubscriptionStates.Instance;

    public void CloseWindow() => Hide();

    /// <summary>For what costs nothing; all else is sold by the store.</summary>
    public void StartPurchase(SubscriptionInfoElement.Data data)
    {
        if (data.Slot is not { } slot)
            return;

        // A fault ends in the log and goes no further; when a row's button led here, the window is
        // already hidden.
        try
        {
            EventManager.SendSpaceLootSubscriptionPurchase(slot);
            new SlotPurchase(slot).Queue();
        }
        catch (Exception fault)
        {
            KzLog.Error($"Error during purchase: {fault}");
        }
    }

    public bool IsCompletedPurchasePending(int storeSlotId) => IAPStoreState.Instance.IsPurchaseWaiting(storeSlotId);

    protected override void OnInit()
    {
        m_closeButton.OnAction = CloseWindow;
        BindInputEvent(InputEvent.ButtonBack, CloseWindow);
        OnBackgroundClick(CloseWindow);
    }

    protected override void OnShow()
    {
        FindSubscriptions();
        m_scroll.ResetPosition();
        Listen(() => DailyLogicTimer.OnDayStart += ShowNewDay, () => DailyLogicTimer.OnDayStart -= ShowNewDay);
    }

    protected override void OnFill()
    {
        m_activeSubscriptionsCaption.SetTextById("SubscriptionInfoWindow_Caption", States.ActiveCount);
        m_totalIncomeValue.text = $"{Figures.Grouped(States.TotalIncomePerDay)}[Symbol_Goldhighres]";
        UIHelper.InitWidgets(m_elements, m_slotsCached.Count, (index, element) =>
        {
            element.OnProcessClick = OnElementProcessClickEvent;
            element.SetData(m_slotsCached[index]);
        }, rename: true);
    }

    private void ShowNewDay()
    {
        FindSubscriptions();
        OnFill();
    }

    private void FindSubscriptions()
    {
        m_slotsCached.Clear();
        // A state whose slot isn't found as a regular slot still gets a row, with a null slot.
        // Sorting covers only these rows, and by DaysLeft: 3, 12 and 40 days appear in that order.
        m_slotsCached.AddRange(States.List
            .Select(state => SubscriptionInfoElement.Data.CreateInstance(
                GeneralData.Current.IAPStore.GetSlotBySlotId(state.IAPStoreSlotId) as IAPStoreRegularSlot, state))
            .OrderBy(entry => entry.SubscriptionState!.DaysLeft));
        // Slots with an active subscription are left out, since their row is already above. The
        // rest follow in the order of OnSale.
        m_slotsCached.AddRange(SubscriptionSlots.OnSale
            .Where(slot => States.GetActiveStateByStoreSlotId(slot.SlotId) is null)
            .Select(slot => SubscriptionInfoElement.Data.CreateInstance(slot, null)));
    }

    private void OnElementProcessClickEvent(SubscriptionInfoElement.Data data)
    {
        Hide();
        // The free path returns early because StartPurchase sends the purchase event itself;
        // falling through would send it twice and open the store as well. A row without a slot
        // sends no event and just opens the store.
        if (data.Slot is { Price: FreePrice })
        {
            StartPurchase(data);
            return;
        }

        if (data.Slot is { } slot)
            EventManager.SendSpaceLootSubscriptionPurchase(slot);
        VIPStore.Open(1, 0);
    }

    [Sample]
    private static void Typical(SubscriptionInfoWindow window) => SampleSubscriptions.Begin(days: 12);
}
