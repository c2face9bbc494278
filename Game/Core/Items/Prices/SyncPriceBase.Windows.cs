namespace Game.Core;

public abstract partial class SyncPriceBase
{
    /// <summary>Charges a player who can pay, and shows the store to any other.</summary>
    public bool ChargeOrOpenStore()
    {
        if (CanCharge())
            return Charge().ResultType == CheckoutResultType.Success;

        VIPStore.Open();
        return false;
    }
}
