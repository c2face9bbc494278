// Shell: the window itself.
namespace Game.UI;

/// <summary>The offer for new players, in its second layout.</summary>
public sealed class StarterOfferWindowTypeB : PlainWindow;
