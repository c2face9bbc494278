namespace Game.Core;

/// <summary>One entry of a bundle: what may drop, how likely and how many.</summary>
public sealed class ItemDropData
{
    private static readonly SeededRandom s_random = new(nameof(ItemDropData));

    [Member(1), Key("itemId")] public int ItemId { get; set; } = ItemStorage.INVALID_ID;
    [Member(2), Key("minCount")] public int MinCount { get; set; } = 1;
    [Member(3), Key("maxCount")] public int MaxCount { get; set; } = 1;

    /// <summary>Percent in a chance bundle, weight in a weight bundle.</summary>
    [Member(4), Key("chance")] public int Chance { get; set; } = 100;

    [Member(5), Key("price")] public SyncPriceBase Price { get; set; } = new FreePrice();

    /// <summary>Whether previews show the entry.</summary>
    [Member(6), Key("visible")] public bool Visible { get; set; } = true;

    [Member(7), Key("intg_id")] public string IntelOffersItemId { get; set; } = "";

    public ItemData? ItemData => ItemData.Get(ItemId);
    public bool IsIntelOfferItem => !string.IsNullOrEmpty(IntelOffersItemId);

    public bool RollChance() => Chance >= s_random.Next(1, 101);

    public int RollCount()
    {
        int most = Math.Max(MaxCount, 0);
        int least = Math.Clamp(MinCount, int.MinValue + 1, most);

        // Drawn one lower, so that the exclusive end stays within range for the largest count.
        return s_random.Next(least - 1, most) + 1;
    }

    /// <summary>A copy without the price.</summary>
    public ItemDropData Clone() => new()
    {
        ItemId = ItemId,
        MinCount = MinCount,
        MaxCount = MaxCount,
        Chance = Chance,
        Visible = Visible,
        IntelOffersItemId = IntelOffersItemId,
    };
}
