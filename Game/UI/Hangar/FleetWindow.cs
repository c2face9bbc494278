// Shell: the window itself.
namespace Game.UI;

/// <summary>Lists the player's ships.</summary>
public sealed class FleetWindow : PlainWindow
{
    public FleetWindow() => m_zLayer = 10;
}
