// Shell: the window itself.
namespace Game.UI;

/// <summary>Offers a product that gives what the player lacks just now.</summary>
public sealed class IAPContextPurchaseWindow : PlainWindow
{
    /// <summary>Which items to offer.</summary>
    public Predicate<int>? Condition { get; set; }
}
