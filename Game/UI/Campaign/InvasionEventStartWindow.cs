// Shell: the window itself.
namespace Game.UI;

/// <summary>Announces an invasion.</summary>
public sealed class InvasionEventStartWindow : PlainWindow;
