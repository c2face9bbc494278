// Shell: the window itself.
namespace Game.UI;

/// <summary>Explains a subscription in short.</summary>
public sealed class SubscriptionTooltipWindow : PlainWindow;
