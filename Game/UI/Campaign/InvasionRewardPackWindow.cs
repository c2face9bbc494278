// Shell: the window itself.
namespace Game.UI;

/// <summary>The rewards of an invasion.</summary>
public sealed class InvasionRewardPackWindow : PlainWindow;
