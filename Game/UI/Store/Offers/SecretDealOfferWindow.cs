namespace Game.UI;

/// <summary>Keys for the furnaces, and what else somebody has put beside them. It is rolled once, and sold as it was shown.</summary>
public sealed class SecretDealOfferWindow : OfferWindowBase
{
    [Serialize] private ItemWidget m_mainItem = null!;
    [Serialize] private List<ItemWidget> m_items = [];
    [Serialize] private PriceWidget m_price = null!;
    [Serialize] private UILabel m_timer = null!, m_vip = null!, m_keysCount = null!;

    /// <summary>The keys that the player has.</summary>
    [Serialize] private UILabel m_eventCurrency = null!;
    [Serialize] private UIButton2 m_closeButton = null!, m_buyButton = null!;

    // The event's own button rests while the deal is being paid.
    public static Action? OnPurchaseStarted { get; set; }
    public static Action? OnPurchaseComplete { get; set; }
    public static Action? OnPurchaseFail { get; set; }

    /// <summary>The player has pressed the button: the pager closes.</summary>
    public static Action? OnClose { get; set; }

    private static int KeyId => CurrencyStorage.Const.InfernoKeyId;

    /// <summary>Chooses what the deal holds, if that hasn't been done for this player.</summary>
    public static void GenerateItems(IAPStoreOfferSlotState state)
    {
        if (state.IntelOfferItems is not null || state.SlotData is not { } offer)
            return;

        List<SecureItemPack> items = [];
        if (offer.Item.ItemData is ItemBundleData deal)
        {
            foreach (ItemDropData entry in deal.Items)
            {
                if (ItemBundleData.Get(entry.ItemId) is { } pool)
                    items.AddRange(pool.RollDrop(stackSameItems: false, randomOrder: true)
                        .Select(pack => new SecureItemPack(pack.Id, entry.MinCount)));
                else
                    items.Add(new SecureItemPack(entry.ItemId, entry.MinCount));
            }

            items.Add(new SecureItemPack(CurrencyStorage.Const.VipPointsId, offer.VIPExp));
        }

        state.IntelOfferItems = items;
    }

    public static int GetCurrencyCountInBundle(IAPStoreOfferSlotState state, int currencyId) =>
        state.IntelOfferItems?.Where(pack => pack.Id == currencyId).Sum(pack => pack.Count) ?? 0;

    /// <summary>All but the keys.</summary>
    public static List<SecureItemPack> GetItems(IAPStoreOfferSlotState state) =>
        state.IntelOfferItems?.FindAll(pack => pack.Id != KeyId) ?? [];

    protected override void OnInit()
    {
        base.OnInit();
        m_closeButton.OnAction = () => Close("offers_back");
        m_buyButton.OnAction = Buy;
    }

    protected override void UpdateContent(IAPStoreOfferSlotState state)
    {
        GenerateItems(state);
        IAPStoreOfferSlot offer = state.SlotData!;
        m_price.SetContent(offer.Price);
        m_eventCurrency.text = Figures.Grouped(PlayerData.Current.Inventory.GetResource(CurrencyType.InfernoKey));
        m_vip.SetTextById("StoreOffers_VIPPoints_new",
            offer.VIPExp + GetCurrencyCountInBundle(state, CurrencyStorage.Const.VipPointsId));

        int keys = GetCurrencyCountInBundle(state, KeyId);
        m_keysCount.text = Figures.Grouped(keys);
        m_mainItem.SetContent(KeyId, keys);

        // The line below the cards counts all Patron points; a card of its own would promise some of them twice.
        UIHelper.SetItems(m_items, GetItems(state).FindAll(pack => pack.Id != CurrencyStorage.Const.VipPointsId));
        m_items.ForEach(card => card.OnSearchOpen = m_closeButton.OnAction);
        state.IsNew = false;
        SampleAnimation(Event.Custom1, SampleMethod.FirstFrame);
    }

    protected override void UpdateTimer() => OfferSale.ShowTimer(m_timer, SlotState);

    [Sample]
    private static void Furnaces(SecretDealOfferWindow window) => window.ShowSample(IAPStoreOfferType.SecretDeal);

    private void Close(string action)
    {
        OfferSale.Report(action, SlotData);
        Leave();
    }

    private void Buy()
    {
        if (SlotData is { } offer)
            OfferSale.Buy(offer, OnClose, OnPurchaseStarted, OnPurchaseComplete, OnPurchaseFail);
    }
}
