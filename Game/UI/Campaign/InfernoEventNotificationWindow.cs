// Shell: the window itself.
namespace Game.UI;

/// <summary>Announces the inferno event.</summary>
public sealed class InfernoEventNotificationWindow : PlainWindow;
