namespace Game.UI;

/// <summary>What a pack holds: its gold in all parts, and the Patron level that it leads to.</summary>
public sealed class IAPStoreDetailsWindow : Window
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private UILabel m_currentVip = null!, m_predictionVip = null!, m_vipPoints = null!;
    [Serialize] private UILabel m_baseGold = null!, m_bonusGold = null!, m_firstTimeBonusGold = null!, m_totalGold = null!;
    [Serialize] private UILabel m_subscriptionText = null!, m_subscriptionGold = null!;

    // Rows that appear only when they have something to say.
    [Serialize] private SceneObject m_bonusParent = null!, m_firstTimeBonusParent = null!, m_subscriptionParent = null!;
    [Serialize] private UIButton2 m_buyButton = null!;
    [Serialize] private PriceWidget m_price = null!;

    private SubscriptionState? m_subscriptionState;

    public IAPStoreRegularSlotState? SlotState { get; private set; }
    public Action? OnPurchase { get; private set; }
    public Action? OnPurchaseComplete { get; private set; }

    public override UILocation AttachedLocation => UILocation.IAPDetails;

    /// <param name="subscrState">The player's running subscription of this slot, which he can't buy again.</param>
    public void SetContent(IAPStoreRegularSlotState state, SubscriptionState? subscrState, Action? onPurchase,
        Action? onPurchaseComplete)
    {
        SlotState = state;
        m_subscriptionState = subscrState;
        OnPurchase = onPurchase;
        OnPurchaseComplete = onPurchaseComplete;
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Hide);
        OnBackgroundClick(Hide);
        m_buyButton.OnAction = () => TriggerInput(InputEvent.Next);
        BindInputEvent(InputEvent.Next, () =>
        {
            Hide();
            if (SlotState?.SlotData?.Price.CanCharge() == true)
                OnPurchase?.Invoke();
        });
    }

    protected override void OnFill()
    {
        if (SlotState is not { SlotData: { } slot } state)
            return;

        int bonus = state.GetBonusGold() + state.GetVIPBonusGold(), firstBonus = state.GetFirstBonusGold();
        bool isSubscription = slot.SlotType == IAPStoreSlotType.Subscription;
        m_title.text = slot.GetName();
        m_vipPoints.text = Figures.Grouped(slot.VIPExp);
        m_currentVip.SetTextById("Common_VIP", PlayerData.Current.VIPLevel);
        m_predictionVip.SetTextById("Common_VIP", state.GetVIPLevelPrediction());
        m_baseGold.text = Gold(state.GetBaseGold());

        // Nobody can name the sum of what never ends.
        bool isLifetime = isSubscription && slot.SubscriptionDays >= SubscriptionState.LIFETIME_DAYS;
        m_totalGold.text = isLifetime ? IAPStoreSubscrWidget.DurationOf(slot.SubscriptionDays) : Gold(state.GetTotalGold());
        m_bonusParent.SetActive(bonus > 0);
        m_bonusGold.text = Gold(bonus);
        m_firstTimeBonusParent.SetActive(firstBonus > 0);
        m_firstTimeBonusGold.text = Gold(firstBonus);
        m_subscriptionParent.SetActive(isSubscription);
        m_subscriptionGold.text = Gold(state.GetSubscriptionGold());
        m_subscriptionText.SetTextById("IAPStoreDetailsWindow_Subscription", IAPStoreSubscrWidget.DurationOf(slot.SubscriptionDays));
        m_buyButton.obj.SetActive(m_subscriptionState is null);
        m_price.SetContent(slot.Price);
    }

    protected override void OnHide() => m_subscriptionState = null;

    [Sample]
    private static void Pack(IAPStoreDetailsWindow window) => Fill(window, IAPStoreSlotType.Normal);

    [Sample]
    private static void Subscription(IAPStoreDetailsWindow window) => Fill(window, IAPStoreSlotType.Subscription);

    private static void Fill(IAPStoreDetailsWindow window, IAPStoreSlotType type)
    {
        int slotId = GeneralData.Current.IAPStore.Slots.First(slot => slot.SlotType == type).SlotId;
        window.SetContent(IAPStoreState.Instance.GetRegularState(slotId, true)!, null, null, null);
    }

    private static string Gold(int count) => Figures.Text($"{count}[Symbol_Gold]");
}
