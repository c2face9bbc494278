namespace Game.Economy;

/// <summary>What a shop's slot offers until the next refresh.</summary>
public sealed class StoreSlotState(int slotId, ItemPackWithPrice? item)
{
    public StoreSlotState() : this(-1, null)
    {
    }

    [Member(1), Key("id")] public int SlotId { get; set; } = slotId;
    [Member(2), Key("item")] public ItemPackWithPrice? Item { get; set; } = item;
    [Member(3), Key("isSold")] public bool IsSold { get; set; }
}

/// <summary>The special offer of a shop's day.</summary>
public sealed class StorePromoSlotState
{
    /// <summary>When its day begins, in UTC.</summary>
    private const int START_HOUR = 7;

    [Member(1), Key("i")] public List<SecureItemPack> Items { get; set; } = [];
    [Member(2), Key("p")] public SyncPriceBase Price { get; set; } = new ResourcePrice(CurrencyType.Gold, 500);

    /// <summary>The day that it belongs to, in Unix seconds.</summary>
    [Member(3), Key("d"), Moment(nameof(Today))] public int Date { get; set; }

    public static int Today => TimeConverter.ConvertDateTimeToUnixTime(TimeManager.CurrentDateTimeGMT0.AddHours(-START_HOUR).Date);
}
