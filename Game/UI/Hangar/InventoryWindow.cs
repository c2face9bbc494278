// Shell: the window itself.
namespace Game.UI;

/// <summary>The player's items.</summary>
public sealed class InventoryWindow : PlainWindow
{
    public InventoryWindow() => m_zLayer = 10;
}
