// Shell: the window itself.
namespace Game.UI;

/// <summary>Announces an event.</summary>
public sealed class GenericEventNotificationWindow : PlainWindow;
