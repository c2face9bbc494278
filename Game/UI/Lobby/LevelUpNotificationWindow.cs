// Shell: the window itself.
namespace Game.UI;

/// <summary>Says that the player has reached a new level.</summary>
public sealed class LevelUpNotificationWindow : PlainWindow;
