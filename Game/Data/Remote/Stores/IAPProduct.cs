namespace Game.Data;

/// <summary>A product sold for real money.</summary>
public sealed class IAPProduct
{
    [Member(1), Key("srvId")] public int ServerProductId { get; set; }
    [Member(2), Key("storeId")] public string? StoreProductId { get; set; }
    [Member(3), Key("storeTier")] public int StoreTier { get; set; }

    /// <summary>The price in whole US dollars. It counts towards what the player has paid in all.</summary>
    [Member(4), Key("usdValue")] public int UsdValue { get; set; }

    [Member(5), Key("storeTitle")] public LocalizedString StoreTitle { get; set; } = new();
    [Member(8), Key("storeDescription")] public LocalizedString StoreDescription { get; set; } = new();

    // What the product costs in stores with currencies of their own.
    [Member(6), Key("vkGolosValue")] public int VkGolosValue { get; set; }
    [Member(7), Key("vkPhotoUrl")] public string? VkPhotoUrl { get; set; }
    [Member(9), Key("okCurrencyValue")] public int OkCurrencyValue { get; set; }
    [Member(10), Key("yaYanValue")] public int YaYanValue { get; set; }
}
