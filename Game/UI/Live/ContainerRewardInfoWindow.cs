// Shell: the window itself.
namespace Game.UI;

/// <summary>What a container among an event's rewards may hold.</summary>
public sealed class ContainerRewardInfoWindow : PlainWindow;
