// Shell: the window itself.
namespace Game.UI;

/// <summary>Says that the reward of the day is waiting.</summary>
public sealed class DailyRewardNotifWindow : PlainWindow;
