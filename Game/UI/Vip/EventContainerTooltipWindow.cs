// Shell: the window itself.
namespace Game.UI;

/// <summary>Explains the container of an event.</summary>
public sealed class EventContainerTooltipWindow : PlainWindow;
