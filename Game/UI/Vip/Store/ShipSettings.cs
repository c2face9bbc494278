/*
 * Presents a ship on offer and opens the window that sells it. OnInit resolves the slot to a ship
 * and writes its picture, rank, role and discount. OnUpdate follows what changes: what is still
 * required, the purchases left and the timer, and it hides the card when the offer ends. Buy
 * relies on OnUpdate having run, because it reads the frozen and sold-out states from the scene
 * objects that OnUpdate switches. GiftAwards, at the end, grants a gift's items without a
 * purchase.
 */
using AwardType = Game.Data.VipStoreData.Category.SubCategory.Gift.AwardType;
using PriceTypes = Game.Data.VipStoreData.Category.SubCategory.Gift.PriceTypes;

namespace Game.UI.Vip;

/// <summary>A ship's card. Its tap leads to a window that shows the ship.</summary>
public sealed class ShipSettings : BaseSettings
{
    [Serialize] private Label _titleArea = null!, _descriptionArea = null!;
    [Serialize] private Sprite? _icon, m_roleIcon, m_fractionIcon;
    [Serialize] private ShipRankWidget? m_rank;
    [Serialize] private SceneObject _saleRoot = null!;
    [Serialize] private Label _saleValue = null!;

    /// <summary>What must be gained before the ship can be bought.</summary>
    [Serialize] private SceneObject _freezeRoot = null!;
    [Serialize] private Label _freezeValue = null!;
    [Serialize] private CurrencyView _freezeCurrencyView = null!;
    [Serialize] private SceneObject _timerRoot = null!;
    [Serialize] private UILabel _timerArea = null!;
    [Serialize] private SceneObject _limitRoot = null!, _soldOutRoot = null!;
    [Serialize] private Label _limitCountArea = null!;
    [Serialize] private UIButton2 _tapButton = null!;

    public override bool Suits(AwardType award) => award == AwardType.Ship;

    public override bool OnInit(Item parentItem, VipStoreData vipStoreData, VipStoreData.Category.SubCategory.Gift data)
    {
        // Each test needs the one before it: the base call sets Slot, the slot gives the ship's
        // id, and the id gives the design. The first that fails stops the rest, and the button
        // gets no action.
        if (!base.OnInit(parentItem, vipStoreData, data) || !SlotChecker.TryGetShipId(Slot, out int shipId, out int rank)
            || HeroInstance.Create(HeroTicketData.Get(shipId)!) is not { BaseData: { } design } ship)
        {
            return false;
        }

        _backgroundImage.ShowIfAny(vipStoreData.GetSprite(data.BackgroundIcon));
        m_rank?.SetRank(ship);
        m_roleIcon.ShowIcon(design.Role?.Icon);
        m_fractionIcon?.color = design.Faction?.Color ?? Color.white;
        // A discount of zero counts as none, so the sale mark stays off.
        bool isReduced = SlotChecker.TryGetDiscount(Slot, out int discount) && discount > 0;
        _saleRoot.SetActive(isReduced);
        UIHelper.SetTextByIdIfNotNull(_saleValue, "StoreOffers_Percent", discount);
        _icon.Show(IconsData.GetSpriteById(shipId));
        // Only the kind of currency matters here; the amount is written to _freezeValue by
        // OnUpdate.
        _freezeCurrencyView.Set(0, data.ExtraRequiredCurrencyType);

        // Only a price of a known kind can be paid.
        _tapButton.OnAction = data.PriceType is PriceTypes.PriceAds or PriceTypes.PriceReal
            && Slot!.Price is FreePrice or IAPPrice or ResourcePrice ? Buy : null;
        Dress(_tapButton);
        return true;
    }

    public override void OnUpdate()
    {
        if (!CanRefresh || HideIfOver())
            return;

        // A missing state or one of another kind has no requirement to read, so the card goes.
        if (State is not IAPStoreOfferSlotState state)
        {
            ParentItem.Hide();
            return;
        }

        _tapButton.isEnabled = !state.IsAsyncPending;
        _titleArea.text = Slot!.GetName();
        _descriptionArea.text = SlotChecker.TryGetDescription(Slot, out string description) ? description : "";
        int required = Gift!.ExtraRequiredItems;
        _freezeRoot.SetActive(state.RequiredCurrencyValue > 0);
        // The state holds what is still missing, and the text shows what has been gained: 50
        // required with 20 missing reads 30/50.
        _freezeValue.text = Figures.Text($"{required - state.RequiredCurrencyValue}/{required}");

        bool hasLimit = SlotChecker.TryGetLimit(Slot, out int limit);
        // With a limit of 3 and three purchases none are left, and the card stays, marked as sold
        // out. More purchases than the limit give a negative number, shown as 0. A limit of 0
        // shows the sold-out mark without the count.
        int left = limit - state.PurchaseCount;
        _limitRoot.SetActive(hasLimit && limit > 0);
        _limitCountArea.text = Figures.Grouped(Math.Max(left, 0));
        _soldOutRoot.SetActive(hasLimit && left < 1);

        // This reads the sold-out mark, so it must come after the line that sets it. A sold-out
        // ship shows no timer, and neither does a gift that hides it; in both cases the check for
        // expiry below is skipped too.
        bool isTimed = SlotChecker.TryGetTimer(Slot, out int secondsLeft) && !_soldOutRoot.activeSelf && !Gift.HideTimer;
        _timerRoot.SetActive(isTimed);
        if (isTimed)
        {
            if (secondsLeft < 1)
            {
                ParentItem.Hide();
                return;
            }

            Localizer.Localize(_timerArea, "ChallengeWindow_AvailableUntil", TimeFormatter.GetTimerString(secondsLeft));
        }

        SetPrice();
    }

    public void Buy() => Buy(_tapButton);

    public override void Buy(UIButton2? button)
    {
        // A ship still frozen answers with a message, even when it is also sold out, because this
        // test comes first.
        if (_freezeRoot.activeSelf)
        {
            VIPStore.VipStoreInstance.ShowMessage(
                StoreData.Locales.TryGetValue("FreezeMessage", TextStorage.Language, out string message) ? message
                    : VipStoreInspectorLocalizer.MISSING);
            return;
        }

        if (_soldOutRoot.activeSelf)
            return;

        ReportTap();
        if (Slot is not IAPStoreOfferSlot offer)
            return;

        VIPStore.HideWithLock();
        VipStoreOpenShipSellWindowTask.Open(offer, Gift!);
    }

    /// <summary>Shows an advertisement that pays with all that the card holds.</summary>
    public void ShowAds() => AdsShower.Show(GameAds.Type.VipStore, AddAwards);

    public void AddAwards() => GiftAwards.Add(Gift);
}

/// <summary>What a gift holds, for whoever has earned it without a purchase.</summary>
internal static class GiftAwards
{
    /// <summary>
    /// Without a gift or a working copy of the player's data nothing is added and nothing is shown.
    /// </summary>
    public static void Add(VipStoreData.Category.SubCategory.Gift? gift)
    {
        if (gift is null || PlayerData.WorkingCopy is not { } player)
            return;

        // Items marked as hidden are granted as well. The same list goes to the inventory and to
        // the display, so both agree.
        List<SecureItemPack> items = [.. gift.ItemsAward.Select(item => new SecureItemPack(item.Id, item.Count))];
        player.Inventory.AddRange(items);
        // The commit follows the change to the inventory, so that the new items are part of it,
        // and comes before the rewards are shown.
        DataSync.CommitAll();
        PaidRewards.Show(items);
    }
}
