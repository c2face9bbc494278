namespace Game.UI;

/// <summary>What a sale window shows, and what its buttons do.</summary>
public sealed class VipStorePurchaseDataWrapper
{
    public List<ItemPack> Items { get; set; } = [];
    public PriceBase CurrentPrice { get; set; } = new FreePrice();
    public PriceBase? OldPrice { get; set; }

    /// <summary>In percent.</summary>
    public int DiscountValue { get; set; }

    /// <summary>The timer that ends the sale; empty for none.</summary>
    public string? TimerId { get; set; }

    public Action OnPurchaseIntent { get; set; } = () => { };
    public Action? OnCloseIntent { get; set; } = () => { };

    /// <param name="withTimer">The window tells how long the offer lasts, if it is limited.</param>
    public static VipStorePurchaseDataWrapper Create(IAPStoreOfferSlot offerSlot, bool withTimer)
    {
        List<ItemPack> items = ItemHelper.ConvertSecureItemPacksToItemPacks(ItemHelper.Process(offerSlot.Item));
        if (offerSlot.GetVipExp() > 0)
            items.Add(new ItemPack(CurrencyStorage.Const.VipPointsId, offerSlot.GetVipExp()));

        return new VipStorePurchaseDataWrapper
        {
            Items = items,
            TimerId = withTimer && offerSlot.IsTimeLimited ? IAPStoreState.Instance.GetOfferState(offerSlot.SlotId, true)?.TimerId : null,
            CurrentPrice = offerSlot.Price,
            DiscountValue = offerSlot.Discount,
            OnPurchaseIntent = () => VIPStore.StartPurchase(offerSlot, null),
            OnCloseIntent = VIPStore.ShowWithUnlock,
        };
    }
}

/// <summary>Opens a sale window over the store once purchases are ready.</summary>
public abstract class VipStoreOpenSellWindowTask<T> : TaskBase where T : VipStoreSaleWindow
{
    public VipStorePurchaseDataWrapper Data { get; init; } = new();

    protected override IEnumerator Routine()
    {
        while (WindowStack.Instance is null)
            yield return null;

        yield return new SpinnerTask(new PreparePurchasesTask());
        new WindowTask<T>(window => window.Data = Data).Run();
    }
}

public sealed class VipStoreOpenShipSellWindowTask : VipStoreOpenSellWindowTask<VipStoreShipPurchaseWindow>
{
    public static TaskBase Open(IAPStoreOfferSlot offerSlot, VipStoreData.Category.SubCategory.Gift gift) =>
        Open(VipStorePurchaseDataWrapper.Create(offerSlot, withTimer: !gift.HideTimer));

    public static TaskBase Open(VipStorePurchaseDataWrapper data) => new VipStoreOpenShipSellWindowTask { Data = data }.Run();
}

public sealed class VipStoreOpenSkinSellWindowTask : VipStoreOpenSellWindowTask<VipStoreSkinPurchaseWindow>
{
    /// <param name="gift">Its wish to hide the countdown holds only for its card.</param>
    public static TaskBase Open(IAPStoreOfferSlot offerSlot, VipStoreData.Category.SubCategory.Gift gift) =>
        Open(VipStorePurchaseDataWrapper.Create(offerSlot, withTimer: true));

    public static TaskBase Open(VipStorePurchaseDataWrapper data) => new VipStoreOpenSkinSellWindowTask { Data = data }.Run();
}
