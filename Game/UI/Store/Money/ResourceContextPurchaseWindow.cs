// Shell: the window itself.
namespace Game.UI;

/// <summary>Sells the resource that the player lacks just now.</summary>
public sealed class ResourceContextPurchaseWindow : PlainWindow
{
    /// <summary>What to sell. Set before the window shows.</summary>
    public Context? CurrentContext { get; set; }

    /// <param name="ContextSlotId">A context slot of the real-money store.</param>
    public sealed record Context(int ContextSlotId);
}
