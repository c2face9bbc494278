namespace Game.Data;

/// <summary>The picture of a slot; the bonus packs share theirs with the plain ones.</summary>
public enum StoreIcon
{
    NotDef = 0,
    GoldPack_1 = 1, GoldPack_2 = 2, GoldPack_3 = 3, GoldPack_4 = 4, GoldPack_5 = 5, GoldSubscribe_1 = 6,
    GoldPack_1_Bonus = 7, GoldPack_2_Bonus = 8, GoldPack_3_Bonus = 9, GoldPack_4_Bonus = 10, GoldPack_5_Bonus = 11,
    DestroyerPack_1 = 12, DestroyerPack_2 = 13, DestroyerPack_3 = 14, DestroyerPack_4 = 15, DestroyerPack_5 = 16, DestroyerPack_6 = 17,
}

/// <summary>A pack of gold, a subscription or a destroyer's pack, always on sale while its windows of time are open.</summary>
public sealed class IAPStoreRegularSlot : IAPStoreSlot
{
    private const string DEFAULT_DISCOUNT_COLOR = "FF004F";

    /// <summary>The slot is shown while any of them is open, or always without one.</summary>
    [Member(4), Key("timeLimits")] public List<TimeLimit> TimeLimits { get; set; } = [];

    [Member(6), Key("bonusItem")] public SecureItemPack BonusItem { get; set; } = new();
    [Member(10), Key("oneTimePurchase")] public bool OneTimePurchase { get; set; }
    [Member(12), Key("firstBonusItem")] public SecureItemPack FirstBonusItem { get; set; } = new();
    [Member(13), Key("icn")] public StoreIcon Icon { get; set; }

    /// <summary>Whether the player's VIP level adds gold.</summary>
    [Member(14), Key("vipBonusEnabled")] public bool VipBonusEnabled { get; set; }

    [Member(15), Key("isActive")] public bool IsActive { get; set; } = true;
    [Member(17), Key("infoStr1")] public LocalizedString InfoString1 { get; set; } = new();
    [Member(18), Key("infoStr2")] public LocalizedString InfoString2 { get; set; } = new();
    [Member(21), Key("infoStr3")] public LocalizedString InfoString3 { get; set; } = new();

    /// <summary>RRGGBB.</summary>
    [Member(19), Key("discountCol")] public string DiscountColor { get; set; } = DEFAULT_DISCOUNT_COLOR;

    // Shown instead until the first purchase.
    [Member(16), Key("discountStrFirstTime")] public LocalizedString DiscountStrFirstTime { get; set; } = new();
    [Member(20), Key("discountColFirstTime")] public string DiscountColorFirstTime { get; set; } = DEFAULT_DISCOUNT_COLOR;

    /// <summary>Switched on, and within its windows of time. Whether the player may buy it is another question.</summary>
    public bool IsOnSale => IsActive && (TimeLimits.Count == 0 || TimeLimits.Exists(limit => limit.Check()));

    public bool IsBonusIcon => Icon is >= StoreIcon.GoldPack_1_Bonus and <= StoreIcon.GoldPack_5_Bonus;

    /// <summary>The picture's name; null without one.</summary>
    public string? IconStr => Icon switch
    {
        >= StoreIcon.GoldPack_1 and <= StoreIcon.GoldSubscribe_1 => Numbered("store_item", StoreIcon.GoldPack_1),
        >= StoreIcon.GoldPack_1_Bonus and <= StoreIcon.GoldPack_5_Bonus => Numbered("store_item", StoreIcon.GoldPack_1_Bonus),
        >= StoreIcon.DestroyerPack_1 and <= StoreIcon.DestroyerPack_6 => Numbered("destroyer_store_item", StoreIcon.DestroyerPack_1),
        _ => null,
    };

    public override PurchaseContextBase? GetPurchaseContext()
    {
        IAPStoreRegularSlotState? state = IAPStoreState.Instance.GetRegularState(SlotId, true);
        SecureItemPack[] vipGold =
            state?.GetVIPBonusGold() is > 0 and var gold ? [new(CurrencyStorage.GetResourceId(CurrencyType.Gold), gold)] : [];
        SecureItemPack[] firstBonus = state is null or { IsAsyncPending: false, PurchaseCount: 0 } ? [FirstBonusItem] : [];
        return SlotType switch
        {
            IAPStoreSlotType.Normal =>
                new ItemsPurchaseContext(VIPExp, ItemHelper.Process([.. ItemHelper.Process(Item), .. vipGold, BonusItem, .. firstBonus]))
                {
                    StoreSlotId = SlotId,
                    PurchaseSource = "normal",
                },
            IAPStoreSlotType.Subscription => MakeSubscription("subscription", [Item, BonusItem, .. firstBonus, .. vipGold]),
            _ => null,
        };
    }

    private string Numbered(string name, StoreIcon first) => $"{name}_{Icon - first + 1:00}";
}
