// Shell: the window itself.
namespace Game.UI;

/// <summary>Shows rewards that were collected all at once.</summary>
public sealed class TakeAllRewardWindow : PlainWindow;
