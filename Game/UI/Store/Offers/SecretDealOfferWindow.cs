// Shell: the window itself.
namespace Game.UI;

/// <summary>The offer of a secret deal.</summary>
public sealed class SecretDealOfferWindow : PlainWindow;
