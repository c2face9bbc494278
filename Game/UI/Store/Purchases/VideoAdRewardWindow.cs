// Shell: the window itself.
namespace Game.UI;

/// <summary>Offers a reward for watching an advertisement.</summary>
public sealed class VideoAdRewardWindow : PlainWindow;
