// Shell: the window itself.
namespace Game.UI;

/// <summary>The event of the pirate boss.</summary>
public sealed class PirateBossWindow : PlainWindow
{
    public PirateBossWindow() => m_zLayer = 10;
}
