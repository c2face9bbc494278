/*
 * Fills one panel from an offer's state and starts its purchase. SetContent stores the state,
 * works out the contents and layout once, and hands them to the steps for texts, price, timer,
 * rewards, Patron points and banners. Several of these read Slot again, so it must be set before
 * them. The buy button goes through OfferSale, and Leave then tells the windows, first by the
 * static OnClose and then by the panel's own callback.
 */
namespace Game.UI;

/// <summary>The panel that presents one offer and sells it. Each window's template takes the parts that it wants.</summary>
public sealed partial class IAPStoreOfferSlotWidget : Form
{
    [Serialize] private UILabel? m_name, m_desc, m_shipDesc, m_blueprintDesc, m_shipLevelLabel;
    [Serialize] private UITexture? m_texBackground;
    [Serialize] private UILabel? m_timer;
    [Serialize] private UIButton2? m_closeButton, m_buyButton;
    [Serialize] private PriceWidget m_singlePrice = null!;

    /// <summary>What a discount shows.</summary>
    [Serialize] private UILabel? m_discountPercent, m_discountPercentNumber, m_discountLabel;

    // One for each banner mode.
    [Serialize] private IAPStoreOfferBanner? m_singleBanner, m_doubleBanner1, m_doubleBanner2, m_blueprintBanner, m_subscriptionBanner;

    // The points for Patron levels, and where they would lead. Two banners leave another place for them.
    [Serialize] private SceneObject? m_defaultVipGroup, m_doubleShipVipGroup;
    [Serialize] private UILabel? m_defaultVipPoints, m_defaultVipPrediction, m_doubleShipVipPoints, m_doubleShipVipPrediction;

    /// <summary>The button of any offer was pressed: its window makes way.</summary>
    public static Action? OnClose { get; set; }

    /// <summary>
    /// Static like OnClose, so one handler serves all panels. It is looked up when a purchase
    /// fails, not when the button is bound.
    /// </summary>
    public static Action? OnPurchaseFail { get; set; }

    /// <summary>
    /// Null until SetContent has received a state with data.
    /// </summary>
    public IAPStoreOfferSlotState? Slot { get; private set; }
    public IAPStoreOfferSlot? SlotData => Slot?.SlotData;

    /// <summary>A purchase has begun.</summary>
    public Action? OnPurchaseComplete { get; set; }

    /// <summary>The offer has come up by itself.</summary>
    public bool IsTriggered { get; set; }

    public void SetContent(IAPStoreOfferSlotState slot)
    {
        // A state without data changes nothing: the panel keeps the offer that it had.
        if (slot.SlotData is not { } offer)
            return;

        Slot = slot;
        var contents = OfferContents.Of(slot);
        bool isBlueprint = contents.Layout == OfferLayout.Blueprint;
        SetTexts(offer, contents.Layout);
        SetPrice(offer);
        SetTimer();
        SetRewards(offer, contents);
        SetVipLevel(offer);
        SetBanners(offer, contents.Layout);
        m_texBackground?.textureName = GetBackground(offer, isBlueprint);
        // The offer counts as seen once it has been put on the panel.
        slot.IsNew = false;
        // Comes last, after the steps above have shown or hidden their parts.
        ApplyAligners();
    }

    public void SetTimer() => OfferSale.ShowTimer(m_timer, Slot);

    protected override void OnInit()
    {
        m_closeButton?.OnAction = () =>
        {
            OfferSale.Report("offers_back", SlotData);

            // The page to leave may lie below the offer's own window.
            WindowStack.Instance?.Pop();
        };
        m_buyButton?.OnAction = () =>
        {
            // Without an offer the press does nothing.
            if (SlotData is { } offer)
                OfferSale.Buy(offer, Leave, onFailed: () => OnPurchaseFail?.Invoke());
        };
    }

    private static string GetBackground(IAPStoreOfferSlot offer, bool isBlueprint)
    {
        // The second path drops the remote folder: "a/remote/b" becomes "a/b". If neither texture
        // exists, the default background is used, so a missing picture does not leave the page
        // without a path.
        string path = offer.GetBackgroundPath(isBlueprint), included = path.Replace("/remote/", "/");
        return UITexture.IsTextureExist(path) ? path
            : UITexture.IsTextureExist(included) ? included
            : IAPStoreOfferSlot.GetDefaultBackgroundPath();
    }

    private static void SetActive(Component? part, bool isShown) => UIHelper.SetActiveIfNotNull(part, isShown);

    /// <summary>
    /// OnClose reaches the subscribers of all panels, while OnPurchaseComplete reaches only whoever
    /// set it on this one.
    /// </summary>
    private void Leave()
    {
        OnClose?.Invoke();
        OnPurchaseComplete?.Invoke();
    }

    private void SetTexts(IAPStoreOfferSlot offer, OfferLayout layout)
    {
        string? description = offer.Desc.FindStringForCurrentLanguage();
        bool isItem = offer.MBannerMode == BannerMode.Item;
        // Items that are not ship tickets give null here, and OfType removes them.
        List<HeroTicketData> ships =
            [.. OfferContents.GetItems(Slot!).Select(item => HeroTicketData.Get(item.Id)).OfType<HeroTicketData>()];
        // The offer's own description wins. Without one, the ship's text stands in, but only in
        // Item mode and with exactly one ship: with two ships the text is empty.
        string shipText = description ?? (isItem && ships is [{ HeroData: { } ship }] ? ship.Desc : "");
        bool isBlueprint = layout == OfferLayout.Blueprint;
        // If the template has no blueprint label, the ship label can still carry the text in Item
        // mode.
        bool usesBlueprintText = isBlueprint && m_blueprintDesc is not null;
        m_name?.text = offer.Name.GetStringForCurrentLanguage();
        m_desc?.text = description ?? "";
        m_shipDesc?.text = shipText;
        m_blueprintDesc?.text = shipText;
        // At most one of the three labels is visible: the general one gives way to Item mode, and
        // to the blueprint and double layouts.
        SetActive(m_desc, !isItem && !isBlueprint && layout != OfferLayout.Double);
        SetActive(m_shipDesc, isItem && !usesBlueprintText);
        SetActive(m_blueprintDesc, usesBlueprintText);
        m_buyButton?.SetLabelText(TextStorage.GetText(offer.Price is FreePrice ? "Button_Claim" : "Button_Buy"));
    }

    private void SetPrice(IAPStoreOfferSlot offer)
    {
        m_singlePrice.SetContent(offer.Price);
        // Only 1 to 99 counts as a discount: 30 is shown, while 0 and 100 hide all three labels.
        bool isReduced = offer.Discount is >= 1 and <= 99;
        SetActive(m_discountPercent, isReduced);
        SetActive(m_discountPercentNumber, isReduced);
        SetActive(m_discountLabel, isReduced);
        if (!isReduced)
            return;

        m_discountPercent?.SetTextById("StoreOffers_DiscountPercent_new", offer.Discount);
        m_discountPercentNumber?.SetTextById("StoreOffers_Percent", offer.Discount);
    }

    private void SetVipLevel(IAPStoreOfferSlot offer)
    {
        int level = PlayerData.Current.VIPLevel, predicted = Slot!.GetVIPLevelPrediction();
        // Two banners use their own group only if the template has it; otherwise the points go to
        // the default group.
        bool isDouble = offer.MBannerMode == BannerMode.DoubleItem && m_doubleShipVipGroup is not null;
        m_defaultVipGroup?.SetActive(offer.VIPExp != 0 && !isDouble);
        m_doubleShipVipGroup?.SetActive(offer.VIPExp != 0 && isDouble);
        if (offer.VIPExp == 0)
            return;

        (UILabel? points, UILabel? prediction) = isDouble ? (m_doubleShipVipPoints, m_doubleShipVipPrediction)
            : (m_defaultVipPoints, m_defaultVipPrediction);
        points?.SetTextById("StoreOffers_VIPPoints_new", offer.VIPExp);
        // The prediction is hidden when the purchase would not change the level: at level 3, a
        // predicted 5 is shown with both numbers, a predicted 3 is not.
        SetActive(prediction, predicted != level);
        prediction?.SetTextById("StoreOffers_VIPPrediction_new", level, predicted);
    }

    private void SetBanners(IAPStoreOfferSlot offer, OfferLayout layout)
    {
        // Banners outside this array are turned off below. The central layout has none, so its
        // array is empty and all five go dark.
        IAPStoreOfferBanner?[] used = layout switch
        {
            OfferLayout.Blueprint => [m_blueprintBanner],
            OfferLayout.Double => [m_doubleBanner1, m_doubleBanner2],
            OfferLayout.Central => [],
            _ => [offer.MBannerMode == BannerMode.Subscription ? m_subscriptionBanner : m_singleBanner],
        };
        foreach (IAPStoreOfferBanner? banner in new[] { m_singleBanner, m_doubleBanner1, m_doubleBanner2, m_blueprintBanner,
            m_subscriptionBanner })
            SetActive(banner, used.Contains(banner));

        List<SecureItemPack> items = OfferContents.GetItems(Slot!);
        Color color = offer.GetBackgroundColor();
        switch (layout)
        {
            case OfferLayout.Blueprint when OfferContents.GetBlueprintItem(items) is { } blueprint:
                // The banner takes its picture from the ship that the blueprint builds, not from
                // the offer's icons. The item must therefore have an associated ship.
                m_blueprintBanner?.SetTexture(blueprint.ItemData!.AssociatedShip!.InternalName, color);
                m_blueprintBanner?.SetItem(blueprint);
                break;
            case OfferLayout.Double:
                m_doubleBanner1?.SetTexture(offer.ContentIcon1, color);
                // The two banners are built from the offer's banner ids, not from its list of
                // rewards.
                m_doubleBanner1?.SetItem(new ItemPack(offer.BannerItemId));
                m_doubleBanner2?.SetTexture(offer.ContentIcon2, color);
                m_doubleBanner2?.SetItem(new ItemPack(offer.BannerItemId2));
                break;
            // Must stand before the plain Side case, which would take subscriptions too.
            case OfferLayout.Side when offer.MBannerMode == BannerMode.Subscription:
                m_subscriptionBanner?.SetTexture(IAPStoreOfferBanner.SUBSCRIPTION_ICON, color);
                // Without a subscription to describe, only the picture remains.
                if (OfferContents.HasSubscription(offer))
                    m_subscriptionBanner?.SetSubscription(offer.SubscriptionDays, offer.SubscriptionItem!);
                else
                    m_subscriptionBanner?.ResetItem();
                break;
            case OfferLayout.Side:
                m_singleBanner?.SetTexture(offer.ContentIcon1, color);
                // The first ship ticket among the rewards is put over the picture, as a new pack
                // made from its id alone. An offer without ships shows just its icon.
                if (items.Find(item => HeroTicketData.Exist(item.Id)) is { } ticket)
                    m_singleBanner?.SetItem(new ItemPack(ticket.Id));
                else
                    m_singleBanner?.ResetItem();
                break;
        }
    }
}
