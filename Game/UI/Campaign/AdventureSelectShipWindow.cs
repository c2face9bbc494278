// Shell: the window itself.
namespace Game.UI;

/// <summary>The choice of a ship for a space adventure.</summary>
public sealed class AdventureSelectShipWindow : PlainWindow
{
    public AdventureSelectShipWindow() => m_zLayer = 10;
}
