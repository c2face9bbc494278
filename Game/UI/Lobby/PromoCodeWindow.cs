// Shell: the window itself.
namespace Game.UI;

/// <summary>Takes a promotional code.</summary>
public sealed class PromoCodeWindow : PlainWindow;
