namespace Game.Data;

/// <summary>Whether a slot sells items at once or a share of them every day.</summary>
public enum IAPStoreSlotType { Normal = 0, Subscription = 1 }

/// <summary>What regular slots and offers have in common.</summary>
public abstract class IAPStoreSlot : IAPSlotBase
{
    [Member(1), Key("item")] public SecureItemPack Item { get; set; } = new();
    [Member(3), Key("desc")] public LocalizedString Desc { get; set; } = new();

    /// <summary>In percent, only shown.</summary>
    [Member(11), Key("discount")] public int Discount { get; set; }

    [Member(12), Key("discountStr")] public LocalizedString DiscountStr { get; set; } = new();
    [Member(13), Key("name")] public LocalizedString Name { get; set; } = new();

    /// <summary>The smallest comes first.</summary>
    [Member(14), Key("priority")] public int Priority { get; set; }

    [Member(15), Key("slotType")] public IAPStoreSlotType SlotType { get; set; }
    [Member(16), Key("subscrDays")] public int SubscriptionDays { get; set; } = 7;

    /// <summary>What each day of the subscription brings.</summary>
    [Member(17), Key("subscrItem")] public SecureItemPack SubscriptionItem { get; set; } = new();

    [Member(18), Key("vipExp")] public int VIPExp { get; set; }
    [Member(19), Key("subscrNoAds")] public bool SubscriptionNoAds { get; set; }
    [Member(20), Key("subscrAuto")] public bool SubscriptionAutoRenew { get; set; }
    [Member(21), Key("subscrValentine")] public bool SubscriptionIsValentine { get; set; }
    [Member(22), Key("subscrFirmware")] public bool SubscriptionIsFirmware { get; set; }

    /// <summary>By how many times a firmware subscription raises what promotions raise: 1 doubles it.</summary>
    [Member(23), Key("firmwareBoost")] public int FirmwareBoost { get; set; }

    public override int GetVipExp() => VIPExp;

    public override string GetName() => Name.GetStringForCurrentLanguage();

    /// <param name="bonusItems">What the purchase itself brings, beside the days.</param>
    protected SubscriptionPurchaseContext MakeSubscription(string source, IEnumerable<SecureItemPack> bonusItems) => new()
    {
        Days = SubscriptionDays,
        IsAutoRenew = SubscriptionAutoRenew,
        IsValentine = SubscriptionIsValentine,
        IsFirmware = SubscriptionIsFirmware,
        FirmwareBoost = FirmwareBoost,
        VIPExp = VIPExp,
        StoreSlotId = SlotId,
        PurchaseSource = source,
        Items = ItemHelper.Process(SubscriptionItem),
        BonusItems = ItemHelper.Process(bonusItems),
    };

    /// <summary>Copies everything but the id. The texts are shared, because nobody changes them.</summary>
    public void Clone(IAPStoreSlot target)
    {
        base.Clone(target);
        target.Item = Item.Clone();
        target.Desc = Desc;
        target.Discount = Discount;
        target.DiscountStr = DiscountStr;
        target.Name = Name;
        target.Priority = Priority;
        target.SlotType = SlotType;
        target.SubscriptionDays = SubscriptionDays;
        target.SubscriptionItem = SubscriptionItem.Clone();
        target.VIPExp = VIPExp;
        target.SubscriptionNoAds = SubscriptionNoAds;
        target.SubscriptionAutoRenew = SubscriptionAutoRenew;
        target.SubscriptionIsValentine = SubscriptionIsValentine;
        target.SubscriptionIsFirmware = SubscriptionIsFirmware;
        target.FirmwareBoost = FirmwareBoost;
    }
}
