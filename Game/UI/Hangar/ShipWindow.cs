// Shell: the window itself.
namespace Game.UI;

/// <summary>One ship and its modules.</summary>
public sealed class ShipWindow : PlainWindow
{
    public ShipWindow() => m_zLayer = 10;
}
