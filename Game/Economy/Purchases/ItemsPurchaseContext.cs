// Shell: handing the goods over, and the store slot's counters.
namespace Game.Economy;

/// <summary>A purchase of items and VIP experience.</summary>
public sealed class ItemsPurchaseContext : PurchaseContextBase
{
    public ItemsPurchaseContext()
    {
    }

    /// <summary>Keeps the list itself.</summary>
    public ItemsPurchaseContext(int vipExp, List<SecureItemPack> items)
    {
        VIPExp = vipExp;
        Items = items;
        StoreSlotId = 0;
    }

    public ItemsPurchaseContext(int vipExp, params SecureItemPack[] items) : this(vipExp, items.ToList())
    {
    }

    /// <summary>After every hand-over.</summary>
    public static event Action? OnPurchaseSuccess;

    [Member(1), Key("items")] public List<SecureItemPack> Items { get; set; } = [];
    [Member(2), Key("vipExp")] public int VIPExp { get; set; }
    [Member(3), Key("storeSlotId")] public int StoreSlotId { get; set; } = -1;

    public override int SlotId => StoreSlotId;

    /// <summary>Opens the bundles among the goods, once: what a window shows is what the player gets.</summary>
    public List<SecureItemPack> GetProcessedItems() => Items = ItemHelper.Process(Items);

    public override bool Complete()
    {
        if (!base.Complete())
            return false;

        OnPurchaseSuccess?.Invoke();
        return true;
    }

    public override void OnSucceededAndPending()
    {
    }

    public override void OnCheckoutSuccess(bool isRealMoney)
    {
    }

    public override void Refund()
    {
    }
}
