// Shell: the window itself.
namespace Game.UI;

/// <summary>The offer of an event.</summary>
public sealed class IAPStoreEventOfferWindow : PlainWindow;
