namespace Game.Core;

/// <summary>A pack on sale. Nothing on sale is free: without a real price it costs <see cref="DEFAULT_SILVER"/> silver.</summary>
public sealed class ItemPackWithPrice : SecureItemPack
{
    public const int DEFAULT_SILVER = 100;

    public ItemPackWithPrice()
    {
    }

    public ItemPackWithPrice(int id, int count, SyncPriceBase? price) : base(id, count) =>
        Price = price is null or FreePrice ? new ResourcePrice(CurrencyType.Silver, DEFAULT_SILVER) : price;

    [Member(1), Key("price")] public SyncPriceBase Price { get; set; } = new FreePrice();
}
