// Shell: the window itself.
namespace Game.UI;

/// <summary>Advertises an offer of the web store.</summary>
public sealed class WebStorePromoOfferWindow : PlainWindow;
