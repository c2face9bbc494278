// Shell: the window itself.
namespace Game.UI;

/// <summary>What a product holds.</summary>
public sealed class IAPStoreDetailsWindow : PlainWindow;
