/*
 * Turns a subscription slot into an advertising card with its price, duration, total gold and
 * instant rewards. SubscriptionCardData derives the figures from the slot and its state, and
 * SubscriptionCardElement hands them to its widgets. SetData must come before a purchase, because
 * the button buys through the slot widget that SetData fills.
 */
namespace Game.UI;

/// <summary>What an advertised subscription comes to.</summary>
public sealed class SubscriptionCardData(IAPStoreRegularSlot slot)
{
    public static IAPStoreData StoreData => GeneralData.Current.IAPStore;

    public IAPStoreRegularSlot Slot { get; } = slot;
    /// <summary>
    /// Looked up once, when the data is created. If there is no state, the total income is 0 and no
    /// bonus gold is listed.
    /// </summary>
    public IAPStoreRegularSlotState? SlotState { get; } = IAPStoreState.Instance.GetRegularState(slot.SlotId, true);
    public int DaysDuration => Slot.SubscriptionDays;
    public int TotalIncome => SlotState?.GetTotalGold() ?? 0;
    public string? Icon => Slot.IconStr;
    public PriceBase Price => Slot.Price;

    /// <summary>What comes with the purchase itself: gold, and Patron points where the slot's gold counts for them.</summary>
    public List<SecureItemPack> InstantBonus
    {
        // A new list is built on each read. The card reads it once for the count and again for
        // each reward by index, so the order and length must not change in between.
        get
        {
            List<SecureItemPack> bonus = [];
            // The pattern fails for a missing state as well as for 0, so gold appears only with a
            // positive amount.
            if (SlotState?.GetTotalBonusGold() is > 0 and var gold)
                bonus.Add(new SecureItemPack(CurrencyStorage.Const.GoldId, gold));
            if (Slot is { VipBonusEnabled: true, VIPExp: > 0 })
                bonus.Add(new SecureItemPack(CurrencyStorage.Const.VipPointsId, Slot.VIPExp));
            return bonus;
        }
    }
}

/// <summary>Advertises a subscription. Its button buys it.</summary>
public sealed class SubscriptionCardElement : Form
{
    public const string StoreOffersDays = "StoreOffers_Days";

    [Serialize] private IAPStoreSlotWidget m_storeSlotWidget = null!;
    [Serialize] private UILabel m_durationDays = null!, m_totalIncomeValue = null!;
    [Serialize] private List<SubscriptionInstantReward> m_instantBonus = [];
    [Serialize] private UIButton2 m_purchase = null!;

    /// <summary>Stands on the button, since the card itself can't be pressed.</summary>
    [Serialize] private PriceWidget m_price = null!;

    private SubscriptionCardData? m_data;

    public void SetData(SubscriptionCardData data)
    {
        // Stored first, because InitWidgets below calls InstantWidgetInit, which reads the rewards
        // from this field.
        m_data = data;
        m_storeSlotWidget.Slot = data.Slot;
        m_storeSlotWidget.StoreData = SubscriptionCardData.StoreData;
        m_storeSlotWidget.UpdateContent();
        m_price.SetContent(data.Price);
        // From LIFETIME_DAYS upward the total is hidden and the duration comes from DurationOf. A
        // shorter one, such as 30 days, shows the total and puts 30 into the StoreOffers_Days
        // text.
        bool isLifetime = data.DaysDuration >= SubscriptionState.LIFETIME_DAYS;
        m_totalIncomeValue.obj.SetActive(!isLifetime);
        m_totalIncomeValue.text = $"{Figures.Grouped(data.TotalIncome)}[Symbol_Goldhighres]";
        m_durationDays.text = isLifetime ? IAPStoreSubscrWidget.DurationOf(data.DaysDuration)
            : TextStorage.GetText(StoreOffersDays, data.DaysDuration);
        UIHelper.InitWidgets(m_instantBonus, data.InstantBonus.Count, InstantWidgetInit, rename: true);
    }

    public void PurchaseAction() => m_storeSlotWidget.TryBuyIAP();

    public void InstantWidgetInit(int index, SubscriptionInstantReward reward) => reward.SetData(m_data!.InstantBonus[index]);

    protected override void OnInit() => m_purchase.OnAction = PurchaseAction;
}

/// <summary>
/// One instant reward: a pack of 50 gives the label "+50" beside the pack's own widget.
/// </summary>
public sealed class SubscriptionInstantReward : Form
{
    [Serialize] private UILabel m_label = null!;
    [Serialize] private BattlepassRewardWidget m_rewardWidget = null!;

    public void SetData(SecureItemPack pack)
    {
        m_label.text = "+" + Figures.Grouped(pack.Count);
        m_rewardWidget.UpdateContent(pack);
    }
}
