// Shell: the window itself.
namespace Game.UI;

/// <summary>What a subscription gives, and its terms.</summary>
public sealed class SubscriptionInfoWindow : PlainWindow;
