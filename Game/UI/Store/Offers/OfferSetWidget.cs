/*
 * Fills the card of one offer in a set and sells that offer. SetContent keeps the slot, then
 * writes texts, price, rewards, ships, banner and avatar; the buy button, bound in OnInit, hands
 * the kept offer to OfferSale.Buy. The gold and silver lights are shared state: SetRewards and
 * SetShipInfo add to them, and ReturnLights clears them before each filling and on disabling. The
 * close and failure callbacks are static and so common to all these widgets, while the paid
 * callback belongs to a single one.
 */
namespace Game.UI;

/// <summary>One offer of a set: its ships, what comes with them, and its price.</summary>
public sealed class OfferSetWidget : Form
{
    private readonly PooledEffects m_goldFx = new(PooledEffects.GOLD), m_silverFx = new(PooledEffects.SILVER);

    [Serialize] private UILabel m_name = null!, m_desc = null!, m_text = null!;
    [Serialize] private ShipWidget m_shipWidget = null!, m_secondShipWidget = null!;
    [Serialize] private List<ItemWidget> m_items = [];
    [Serialize] private IAPStoreOfferBanner? m_singleBanner;
    [Serialize] private ItemWidget? m_avatarItemWidget;
    [Serialize] private SceneObject? m_shipFxParent, m_goldFxTemplate, m_silverFxTemplate;
    [Serialize] private UIButton2 m_buyButton = null!;
    [Serialize] private PriceWidget m_singlePrice = null!;

    /// <summary>The button of one of these offers was pressed. Their window stays open.</summary>
    public static Action? OnClose { get; set; }

    public static Action? OnPurchaseFail { get; set; }

    public IAPStoreOfferSlotState? Slot { get; private set; }
    public IAPStoreOfferSlot? SlotData => Slot?.SlotData;

    /// <summary>The offer was paid.</summary>
    public Action? OnPurchaseComplete { get; set; }

    public void SetContent(IAPStoreOfferSlotState slot)
    {
        // A slot without data is refused before anything changes, so the widget goes on showing
        // and selling its former offer.
        if (slot.SlotData is not { } offer)
            return;

        Slot = slot;
        m_name.text = offer.Name.GetStringForCurrentLanguage();
        OfferSale.ShowLimit(m_desc, slot);
        string? discount = offer.DiscountStr.FindStringForCurrentLanguage();
        m_text.obj.SetActive(discount != null);
        m_text.text = discount ?? "";
        m_buyButton.SetLabelText(TextStorage.GetText(offer.Price is FreePrice ? "Button_Claim" : "Button_Buy"));
        m_singlePrice.SetContent(offer.Price);

        // Has to come before SetRewards and SetShipInfo, which both add lights; otherwise a second
        // filling would add new lights to the old ones.
        ReturnLights();
        SetRewards(slot);
        SetShipInfo(offer);
        m_singleBanner?.SetItem(new ItemPack(offer.BannerItemId));
        ShowAvatar(offer);
        // Being filled in counts as being seen, whether or not the player presses anything.
        slot.IsNew = false;
        ApplyAligners();
    }

    /// <summary>Ships and avatars have cards of their own; here is what remains.</summary>
    internal static List<SecureItemPack> GetItems(IAPStoreOfferSlotState slot)
    {
        IAPStoreOfferSlot offer = slot.SlotData!;
        // An offer of a single item returns that item whatever its kind; the filter below applies
        // to bundles only.
        if (offer.Item.ItemData is not ItemBundleData bundle)
            return offer.Item.ItemData is null ? [] : [offer.Item];

        // Only currencies that are no blueprints pass. Intel entries are left out of the bundle,
        // and the slot's own IntelOfferItems follow unfiltered in their place.
        List<SecureItemPack> items =
        [
            .. bundle.Items.Where(entry => !entry.IsIntelOfferItem && ItemData.Get(entry.ItemId) is CurrencyData { IsBlueprint: false })
                .Select(entry => new SecureItemPack(entry.ItemId, entry.MinCount)),
            .. slot.IntelOfferItems ?? [],
        ];
        if (offer.OfferType is IAPStoreOfferType.New or IAPStoreOfferType.Set)
            items.Add(new SecureItemPack(CurrencyStorage.Const.VipPointsId, offer.VIPExp));
        return items;
    }

    protected override void OnInit() => m_buyButton.OnAction = () =>
    {
        // The callbacks are read at the press, so those assigned after OnInit still count.
        if (SlotData is { } offer)
            OfferSale.Buy(offer, OnClose, onPaid: OnPurchaseComplete, onFailed: OnPurchaseFail);
    };

    protected override void OnDisabled() => ReturnLights();

    private void ReturnLights()
    {
        m_goldFx.Clear();
        m_silverFx.Clear();
    }

    private void SetRewards(IAPStoreOfferSlotState slot)
    {
        List<SecureItemPack> items = GetItems(slot);
        UIHelper.SetItems(m_items, items);
        // Zip stops at the shorter list: with 3 cards and 5 rewards, only the first 3 rewards can
        // get a light.
        foreach ((ItemWidget card, SecureItemPack item) in m_items.Zip(items))
        {
            if (item.Id == CurrencyStorage.Const.GoldId)
                m_goldFx.Add(m_goldFxTemplate, card.transform);
            else if (item.Id == CurrencyStorage.Const.SilverId)
                m_silverFx.Add(m_silverFxTemplate, card.transform);
        }
    }

    /// <summary>The banner names one ship, or a bundle of two.</summary>
    private void SetShipInfo(IAPStoreOfferSlot offer)
    {
        HeroTicketData[] ships = ItemHelper.GetCurrentItemData(offer.BannerItemId) switch
        {
            HeroTicketData ticket => [ticket],
            ItemBundleData bundle =>
                [.. ItemHelper.Process(new SecureItemPack(bundle.Id)).Select(pack => HeroTicketData.Get(pack.Id)).OfType<HeroTicketData>()],
            _ => [],
        };
        // A lone ticket gives one ship and passes, since its id names no bundle. A bundle that
        // yields one or three tickets is logged, and both ship cards stay hidden.
        if (ships.Length != 2 && ItemBundleData.Exist(offer.BannerItemId))
        {
            KzLog.Error($"{offer.BannerItemId} does not contains two ships!");
            ships = [];
        }

        Show(m_shipWidget, ships.ElementAtOrDefault(0));
        Show(m_secondShipWidget, ships.ElementAtOrDefault(1));
        if (ships.Length > 0 && m_shipFxParent is not null)
            m_goldFx.Add(m_goldFxTemplate, m_shipFxParent.transform);

        static void Show(ShipWidget card, HeroTicketData? ticket)
        {
            card.obj.SetActive(ticket is not null);
            if (ticket is not null)
                card.SetContent(HeroInstance.Create(ticket));
        }
    }

    private void ShowAvatar(IAPStoreOfferSlot offer)
    {
        // Of several avatars in a bundle the last one is shown. An offer that isn't a bundle
        // yields null, which hides the card.
        ItemDropData? avatar = (offer.Item.ItemData as ItemBundleData)?.Items.FindLast(entry => ItemData.Get(entry.ItemId) is AvatarData);
        m_avatarItemWidget?.obj.SetActive(avatar is not null);
        if (avatar is not null)
            m_avatarItemWidget?.SetContent(avatar.ItemId, avatar.MinCount);
    }
}
