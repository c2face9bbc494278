// Shell: the window itself.
namespace Game.UI;

/// <summary>Shows rewards that the player has just got.</summary>
public sealed class RewardPackWindow : PlainWindow;
