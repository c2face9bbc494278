/*
 * Shows a subscription and starts its purchase. Item clones this look and calls OnInit once for
 * what stays fixed; then, about once a second while the card is shown, OnUpdate reads the slot,
 * its state and the running subscription afresh. A slot that does not fit makes OnUpdate hide the
 * whole card through ParentItem. A tap runs Buy, which hands the slot and the button to VIPStore.
 */
using AwardType = Game.Data.VipStoreData.Category.SubCategory.Gift.AwardType;

namespace Game.UI.Vip;

/// <summary>A subscription's card.</summary>
public sealed class CardSettings : BaseSettings
{
    [Serialize] private Label _titleTextArea = null!;
    [Serialize] private CurrencyView _dailyAward = null!, _totalAward = null!;

    /// <summary>Behind the total, or in its place where there is no end to it.</summary>
    [Serialize] private Label m_totalNote = null!;
    [Serialize] private SceneObject _subscribedRoot = null!;
    [Serialize] private UILabel _subscribedTimer = null!;
    [Serialize] private SceneObject _redLabelRoot = null!;
    [Serialize] private Label _redLabel = null!;

    /// <summary>Copied for each thing that comes at once.</summary>
    [Serialize] private CurrencyView _instanceAwardDefault = null!;
    [Serialize] private UIButton2 _buyButton = null!;
    [Serialize] private Widget? _backgroundCardImage;
    [Serialize] private string _timerKey = "TMP_vip_store_card_active_timer";

    private IAPStoreRegularSlot? Subscription => Slot as IAPStoreRegularSlot;

    public override bool Suits(AwardType award) => award == AwardType.Subscribe;

    public override bool OnInit(Item parentItem, VipStoreData vipStoreData, VipStoreData.Category.SubCategory.Gift data)
    {
        // The base call must come first: it sets Slot, which Subscription casts. Any slot that is
        // not a regular one ends here, before the button gets its action.
        if (!base.OnInit(parentItem, vipStoreData, data) || Subscription is not { } slot)
            return false;

        _buyButton.OnAction = Buy;
        _dailyAward.Set(slot.Item.Count, CurrencyType.Gold);
        _backgroundCardImage?.color = VipStoreData.CreateColor(data.ExtraColor);
        _instanceAwardDefault.obj.SetActive(false);
        // Only what is above zero gets a copy: a bonus of 300 with no VIP points gives one view,
        // and two zeros leave just the hidden model.
        if (slot.BonusItem.Count > 0)
            CardTemplates.Copy(_instanceAwardDefault).Set(slot.BonusItem.Count, CurrencyType.Gold);
        if (slot.VIPExp > 0)
            CardTemplates.Copy(_instanceAwardDefault).Set(slot.VIPExp, CurrencyType.VipPoints);
        return true;
    }

    public override void OnUpdate()
    {
        if (PlayerData.WorkingCopy is null)
            return;

        // No slot, a slot of another kind and a one-time purchase all fail this pattern.
        if (Subscription is not { OneTimePurchase: false } slot)
        {
            ParentItem.Hide();
            return;
        }

        _titleTextArea.text = slot.GetName();
        string discount = slot.DiscountStr.FindStringForCurrentLanguage()?.Trim() ?? "";
        _redLabelRoot.SetActive(discount.Length > 0);
        _redLabel.text = discount;
        // At or above the lifetime threshold a total has no meaning, so the note gives the
        // duration instead.
        bool isLifetime = slot.SubscriptionDays >= SubscriptionState.LIFETIME_DAYS;
        _totalAward.obj.SetActive(!isLifetime);
        m_totalNote.text = isLifetime ? IAPStoreSubscrWidget.DurationOf(slot.SubscriptionDays) : TextStorage.GetText("VIPStore_InAll");

        // With what is paid at once, as everywhere else.
        _totalAward.Set(IAPStoreSubscrWidget.Fitting((State as IAPStoreRegularSlotState)?.GetTotalGold() ?? 0), CurrencyType.Gold);

        // A condition that holds lets the player buy the same again.
        SubscriptionState? running = SubscriptionStates.Instance.GetActiveStateByStoreSlotId(slot.SlotId);
        // Without a running subscription the condition is not read and the button shows. With one,
        // an empty or failing condition means taken, and one that holds brings the button back.
        bool isTaken = running is not null && (Gift!.CustomCondition.Length == 0 || !StoreConditions.Holds(Gift.CustomCondition));
        _subscribedRoot.SetActive(isTaken);
        _buyButton.obj.SetActive(!isTaken);

        // What has been paid for and lies in the mail would be paid for twice.
        _buyButton.isEnabled = State is { IsAsyncPending: false } && !IAPStoreState.Instance.IsPurchaseWaiting(slot.SlotId);
        if (running is { IsLifetime: true })
            Localizer.Localize(_subscribedTimer, "TMP_vip_store_card_lifetime_duration");
        else
            Localizer.Localize(_subscribedTimer, _timerKey, running?.DaysLeft);
        // The base OnInit switched the price off, so it first appears with this refresh.
        SetPrice();
    }

    public void Buy() => Buy(_buyButton);

    public override void Buy(UIButton2? button)
    {
        ReportTap();
        VIPStore.StartPurchase(Slot, button);
    }
}
