// Shell: the window itself.
namespace Game.UI;

/// <summary>The rewards for progress through the campaign.</summary>
public sealed class CampaignProgressRewardsWindow : PlainWindow;
