// Shell: the installation id, login and real purchases; every purchase is refused so far.
namespace Game.Services;

/// <summary>The door to the distribution channel.</summary>
public static class GatelineController
{
    /// <summary>Whether purchases are simulated, within a daily limit.</summary>
    public static bool IsPrivateBetaTestMode => true;

    /// <summary>Who settles a purchase, given the product and the store slot.</summary>
    public static Func<IAPProduct, int, CheckoutResult> Checkout { get; set; } = (_, _) => new CheckoutResult(CheckoutResultType.Failure);

    public static void InitiatePurchase(IAPProduct product, int slotId, Action<CheckoutResult>? onComplete)
    {
        CheckoutResult result = Checkout(product, slotId);
        onComplete?.Invoke(result);
    }

    /// <summary>Tells the channel the player's name and level.</summary>
    public static void UpdateRole()
    {
    }
}
