/*
 * Shows one store slot's gold, bonuses, Patron level and price, and passes the wish to buy back to
 * the opener. SetContent only stores the state and the callbacks; OnFill reads them later, so
 * SetContent has to come first. The buy button and the Next input share one handler, which closes
 * the window, checks the price and then calls OnPurchase.
 */
namespace Game.UI;

/// <summary>
/// What a pack holds: its gold in all parts, or the plates of a destroyer's pack, and the Patron level that it leads to.
/// </summary>
public sealed class IAPStoreDetailsWindow : Window
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private UILabel m_currentVip = null!, m_predictionVip = null!, m_vipPoints = null!;
    [Serialize] private UILabel m_baseGold = null!, m_bonusGold = null!, m_firstTimeBonusGold = null!, m_totalGold = null!;
    [Serialize] private UILabel m_subscriptionText = null!, m_subscriptionGold = null!;

    // Rows that appear only when they have something to say.
    [Serialize] private SceneObject m_bonusParent = null!, m_firstTimeBonusParent = null!, m_subscriptionParent = null!;
    [Serialize] private SceneObject m_totalParent = null!, m_predictionParent = null!;
    [Serialize] private UIButton2 m_buyButton = null!;
    [Serialize] private PriceWidget m_price = null!;

    /// <summary>
    /// Null means that the slot may be bought; anything else hides the buy button. Hiding the
    /// window resets it, while SlotState and the callbacks stay.
    /// </summary>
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
            // The window closes even if the price can't be charged. SlotState and OnPurchase
            // outlast the hiding, so the lines below can still read them.
            Hide();
            // Comparing with true makes a missing state or slot count as a refusal.
            if (SlotState?.SlotData?.Price.CanCharge() == true)
                OnPurchase?.Invoke();
        });
    }

    protected override void OnFill()
    {
        // Without a slot the labels and rows keep what they last showed.
        if (SlotState is not { SlotData: { } slot } state)
            return;

        // The bonus row adds the slot's own bonus and the VIP bonus; the first-time bonus has a
        // row to itself.
        int bonus = state.GetBonusGold() + state.GetVIPBonusGold(), firstBonus = state.GetFirstBonusGold();
        bool isSubscription = slot.SlotType == IAPStoreSlotType.Subscription;
        m_title.text = slot.GetName();
        m_vipPoints.text = Figures.Grouped(slot.VIPExp);
        int vipLevel = PlayerData.Current.VIPLevel, nextVipLevel = state.GetVIPLevelPrediction();
        m_currentVip.SetTextById("Common_VIP", vipLevel);
        m_predictionVip.SetTextById("Common_VIP", nextVipLevel);
        // A pack that leads from level 3 to level 4 shows the prediction; one that leaves the
        // player at 3 hides it.
        m_predictionParent.SetActive(nextVipLevel != vipLevel);
        m_baseGold.text = Amount(state.GetBaseGold(), slot.Item);

        // Nobody can name the sum of what never ends.
        bool isLifetime = isSubscription && slot.SubscriptionDays >= SubscriptionState.LIFETIME_DAYS;
        // A lifetime subscription puts its duration where the sum would stand. The row still
        // depends on the total gold below, so with a total of 0 the duration is hidden too.
        m_totalGold.text = isLifetime ? IAPStoreSubscrWidget.DurationOf(slot.SubscriptionDays) : Gold(state.GetTotalGold());
        m_totalParent.SetActive(state.GetTotalGold() > 0);
        // The row also appears without bonus gold if the bonus item is a currency: with 0 gold and
        // 50 of that currency, Amount writes 50 and its symbol. Any gold above 0 takes precedence
        // over the item.
        m_bonusParent.SetActive(bonus > 0 || IsCurrency(slot.BonusItem, out _));
        m_bonusGold.text = Amount(bonus, slot.BonusItem);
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

    [Sample]
    private static void Plates(IAPStoreDetailsWindow window) =>
        Fill(window, GeneralData.Current.IAPStore.DestroyerSlots.First(slot => !slot.BonusItem.IsEmpty));

    /// <summary>
    /// First throws if the store data has no slot of this type, so the sample depends on that data.
    /// </summary>
    private static void Fill(IAPStoreDetailsWindow window, IAPStoreSlotType type) =>
        Fill(window, GeneralData.Current.IAPStore.Slots.First(slot => slot.SlotType == type));

    private static void Fill(IAPStoreDetailsWindow window, IAPStoreRegularSlot slot) =>
        window.SetContent(IAPStoreState.Instance.GetRegularState(slot.SlotId, true)!, null, null, null);

    /// <summary>The gold, or the currency that the pack brings where it brings no gold.</summary>
    private static string Amount(int gold, SecureItemPack item) => gold == 0 && IsCurrency(item, out CurrencyType currency)
        ? Figures.Text($"{item.Count}[Symbol_{currency}]")
        : Gold(gold);

    /// <summary>
    /// The lookup has to come first, because it assigns the out parameter on every path. An empty
    /// pack doesn't count, even if its id belongs to a currency.
    /// </summary>
    private static bool IsCurrency(SecureItemPack item, out CurrencyType currency) =>
        CurrencyStorage.GetResourceType(item.Id, out currency) && !item.IsEmpty;

    private static string Gold(int count) => Figures.Text($"{count}[Symbol_Gold]");
}
