// Shell: the window itself.
namespace Game.UI;

/// <summary>The VIP levels and the way to the next.</summary>
public sealed class VipLevelWindow : PlainWindow
{
    public VipLevelWindow() => m_zLayer = 10;
}
