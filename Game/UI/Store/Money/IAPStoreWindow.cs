namespace Game.UI;

/// <summary>Base of the pages that sell for real money: a card for each slot, and the player's Patron level.</summary>
public abstract class IAPStoreWindow : Window
{
    private const float HIGHEST_CARD = 640;

    private static readonly Vector2 s_leastCard = new(290, 396);

    /// <summary>Copied from the first.</summary>
    [Serialize] private List<IAPStoreSlotWidget> m_slots = [];

    /// <summary>The large card of what comes first.</summary>
    [Serialize] private IAPStoreSlotWidget m_bestSlot = null!;
    [Serialize] private Table m_shelf = null!;
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private VipLevelWidget m_vipWidget = null!;
    [Serialize] private UIButton2 m_vipInfoButton = null!;
    [Serialize] private UILabel m_desc = null!;

    /// <summary>What is on sale, in its order.</summary>
    protected abstract List<IAPStoreRegularSlot> Slots { get; }

    protected abstract string StoreDescription { get; }

    protected static IAPStoreData StoreData => GeneralData.Current.IAPStore;

    /// <summary>What is on sale at this time of this day. The smallest priority comes first.</summary>
    protected static List<IAPStoreRegularSlot> SelectSlots(IEnumerable<IAPStoreRegularSlot> slots, Predicate<IAPStoreRegularSlot> match) =>
        [.. slots.Where(slot => slot.IsOnSale && match(slot))
            .OrderBy(slot => slot.Priority)];

    /// <summary>A subscription is bought once: also while its purchase still lies in the mail.</summary>
    protected static bool IsWaiting(IAPStoreRegularSlot slot) =>
        slot.SlotType == IAPStoreSlotType.Subscription && IAPStoreState.Instance.IsPurchaseWaiting(slot.SlotId);

    protected static bool IsBought(IAPStoreRegularSlot slot) =>
        IAPStoreState.Instance.GetRegularState(slot.SlotId, true)?.PurchaseCount > 0;

    /// <summary>For stores of gold, once they are shown: a subscription changes what is on sale.</summary>
    protected void OpenGoldStore()
    {
        Listen(
            () => SubscriptionStates.OnSubscriptionItemChange += OnSubscriptionAdded,
            () => SubscriptionStates.OnSubscriptionItemChange -= OnSubscriptionAdded);

        // Whoever looks for gold may be offered something better.
        IAPStoreState.Instance.TriggerOffers(setupNextOffer: true);
        IAPStoreState.Instance.OnShowPendingOffer();
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, GoBack);
        BindSlots();
    }

    /// <summary>What every store of this kind answers, whatever closes it.</summary>
    protected void BindSlots()
    {
        BindInputEvent(InputEvent.SelectSlot, SelectSlot);
        m_vipInfoButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("iap_store_vip");
            WindowStack.Instance?.Push<VipPrivilegesWindow>();
        };
    }

    protected override void OnShow()
    {
        UpdateContent();
        m_scroll.ResetPosition();
        StartRoutine(Prepare());
        Listen(() => IAPStoreState.OnSetAsyncPending += OnSlotLocked, () => IAPStoreState.OnSetAsyncPending -= OnSlotLocked);
        Listen(() => PlayerData.OnVIPExpChanged += UpdateVIP, () => PlayerData.OnVIPExpChanged -= UpdateVIP);
    }

    protected void UpdateContent()
    {
        List<IAPStoreRegularSlot> slots = Slots;
        m_desc.text = StoreDescription;
        Shelf.Show(m_slots, m_bestSlot, hasLarge: true, slots.Count, m_shelf, s_leastCard, HIGHEST_CARD);
        foreach ((int index, IAPStoreRegularSlot slot) in slots.Index())
        {
            IAPStoreSlotWidget card = m_slots[index];
            card.StoreData = StoreData;
            card.Slot = slot;
            card.OnPurchaseComplete = UpdateSlotsContent;
            card.OnClick = () => TriggerInput(InputEvent.SelectSlot, index);
            card.UpdateContent();
        }
        m_vipWidget.SetContent();
    }

    private void GoBack()
    {
        EventManager.SendNewPlayerAction("iap_store_back");
        Close();
    }

    private void SelectSlot(int index)
    {
        if (index >= m_slots.Count)
            return;

        EventManager.SendNewPlayerAction($"iap_store_buy_{index}");
        m_slots[index].TryBuyIAP();
    }

    private IEnumerator Prepare()
    {
        yield return new SpinnerTask(new PreparePurchasesTask());
        UpdateContent();
    }

    private void UpdateSlotsContent() => m_slots.FindAll(card => card.obj.active).ForEach(card => card.UpdateContent());

    private void UpdateVIP(int beforeLevel, int currentLevel)
    {
        UpdateSlotsContent();
        m_vipWidget.SetContent();
    }

    private void OnSubscriptionAdded(SubscriptionState state) => UpdateContent();

    private void OnSlotLocked(int slotId) => UpdateContent();
}
