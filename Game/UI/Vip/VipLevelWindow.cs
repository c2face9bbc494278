// Shell: the window itself.
namespace Game.UI;

/// <summary>The VIP levels and the way to the next.</summary>
public sealed class VipLevelWindow : PlainWindow
{
    public VipLevelWindow() => m_zLayer = 10;

    public enum DescType { Default = 0, Raid = 1, Store = 2 }

    public void SetContent(DescType type, int currentLevel, int requiredLevel) { }
}
