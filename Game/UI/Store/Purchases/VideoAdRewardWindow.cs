// Shell: the window itself.
namespace Game.UI;

/// <summary>Tells what a watched advertisement has paid.</summary>
public sealed class VideoAdRewardWindow : PlainWindow
{
    public GameAds.Type AdType { get; set; }
}
