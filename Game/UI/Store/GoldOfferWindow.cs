// Shell: the window itself.
namespace Game.UI;

/// <summary>An offer of gold.</summary>
public sealed class GoldOfferWindow : PlainWindow;
