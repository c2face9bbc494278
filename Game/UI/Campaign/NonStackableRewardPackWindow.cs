// Shell: the window itself.
namespace Game.UI;

/// <summary>A list of rewards, each on a card of its own.</summary>
public sealed class NonStackableRewardPackWindow : PlainWindow
{
    public List<IRewardWithMultiplier> Rewards { get; set; } = [];

    /// <summary>The player gets them when he takes them, and not before.</summary>
    public bool GiveRewards { get; set; }
}
