// Shell: the window itself.
namespace Game.UI;

/// <summary>Sells the resource that the player lacks just now.</summary>
public sealed class ResourceContextPurchaseWindow : PlainWindow;
