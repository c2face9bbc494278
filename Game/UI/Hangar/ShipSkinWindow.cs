// Shell: the window itself.
namespace Game.UI;

/// <summary>The skins of a ship.</summary>
public sealed class ShipSkinWindow : PlainWindow
{
    public ShipSkinWindow() => m_zLayer = 10;
}
