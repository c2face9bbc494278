// Shell: the window itself.
namespace Game.UI;

/// <summary>The ship graveyard and what can be salvaged there.</summary>
public sealed class ShipGraveyardWindow : PlainWindow
{
    public ShipGraveyardWindow() => m_zLayer = 10;
}
