namespace Game.Economy;

/// <summary>Charges a price, once. A price that real money pays is answered when the payment service has finished.</summary>
public sealed class ChargeRequest(PriceBase price) : SimpleRequestTask
{
    /// <summary>How the charge has ended.</summary>
    public CheckoutResult ChargeResult { get; private set; } = new(CheckoutResultType.Failure);

    protected override void Request()
    {
        if (price.CanCharge())
            price.Charge(OnCharged);
        else
            FinishRequest(RequestTaskResult.Failure);
    }

    private void OnCharged(CheckoutResult result)
    {
        ChargeResult = result;
        FinishRequest(result.ResultType == CheckoutResultType.Success ? RequestTaskResult.Success : RequestTaskResult.Failure);
    }
}
