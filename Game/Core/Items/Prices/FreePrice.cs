/*
 * Settles at once without touching the inventory: the charge succeeds and its result carries this
 * same object as the price.
 */
namespace Game.Core;

/// <summary>Costs nothing.</summary>
public sealed class FreePrice : SyncPriceBase
{
    public override FreePrice Clone() => new();

    public override bool CanCharge() => true;

    public override CheckoutResult Charge() => new(CheckoutResultType.Success) { Price = this };

    public override string GetPriceString(int discount = 0) => TextStorage.GetText("Price_Free");
}
