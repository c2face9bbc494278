// Shell: the window itself.
namespace Game.UI;

/// <summary>The offer that follows a defeat.</summary>
public sealed class DefeatOfferWindow : PlainWindow;
