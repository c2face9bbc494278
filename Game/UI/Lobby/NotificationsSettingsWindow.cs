// Shell: the window itself.
namespace Game.UI;

/// <summary>The choice of what the game may remind the player of.</summary>
public sealed class NotificationsSettingsWindow : PlainWindow;
