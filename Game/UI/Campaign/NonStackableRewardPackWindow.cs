// Shell: the window itself.
namespace Game.UI;

/// <summary>A list of rewards, each on a card of its own.</summary>
public sealed class NonStackableRewardPackWindow : PlainWindow;
