// Shell: the window itself.
namespace Game.UI;

/// <summary>Says where an item can be found.</summary>
public sealed class ItemSearchWindow : PlainWindow
{
    public ItemSearchWindow() => m_zLayer = 10;
}
