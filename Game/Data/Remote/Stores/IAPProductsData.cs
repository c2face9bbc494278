namespace Game.Data;

/// <summary>The catalogue of products that are sold for real money.</summary>
public sealed class IAPProductsData
{
    [Member(1), Key("products")] public List<IAPProduct> Products { get; set; } = [];
}
