// Shell: title, description and the prices of other stores.
namespace Game.Data;

/// <summary>A product sold for real money.</summary>
public sealed class IAPProduct
{
    [Member(1), Key("srvId")] public int ServerProductId { get; set; }
    [Member(2), Key("storeId")] public string? StoreProductId { get; set; }
    [Member(3), Key("storeTier")] public int StoreTier { get; set; }
    [Member(4), Key("usdValue")] public int UsdValue { get; set; }
}
