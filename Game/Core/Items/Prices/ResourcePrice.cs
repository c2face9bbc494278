namespace Game.Core;

/// <summary>An amount of one currency, paid from the player's inventory.</summary>
public sealed class ResourcePrice(CurrencyType resource, int count) : SyncPriceBase
{
    public ResourcePrice() : this(CurrencyType.Silver, 0)
    {
    }

    [Member(1), Key("res")] public CurrencyType Resource { get; set; } = resource;
    [Member(2), Key("count")] public int Count { get; set; } = count;

    /// <summary>The currency to show: the dynamic currency is replaced by what it stands for now.</summary>
    public CurrencyType GetResource() => Resource == CurrencyType.DynamicCurrency ? ItemHelper.GetCurrentDynamicCurrency() : Resource;

    public override ResourcePrice Clone() => new(Resource, Count);

    public override bool CanCharge() => PlayerData.Current.Inventory.GetResource(Resource) >= Count;

    public override CheckoutResult Charge()
    {
        if (!CanCharge())
            return new CheckoutResult(CheckoutResultType.Failure);

        PlayerData.Current.Inventory.ReduceResource(Resource, Count);
        return new CheckoutResult(CheckoutResultType.Success) { Price = this };
    }

    public override string GetPriceString(int discount = 0) => Figures.Text($"{Count}[Symbol_{GetResource()}]");
}
