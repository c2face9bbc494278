// Shell: the window itself.
namespace Game.UI;

/// <summary>The offer for new players.</summary>
public sealed class StarterOfferWindow : PlainWindow;
