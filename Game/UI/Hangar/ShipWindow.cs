// Shell: the window itself.
namespace Game.UI;

/// <summary>One ship and its modules.</summary>
public sealed class ShipWindow : PlainWindow
{
    public ShipWindow() => m_zLayer = 10;

    public CContext? Context { get; set; }

    public sealed record CContext(IList<HeroInstance> AllShips, HeroInstance Ship, GameState ChangeGameStateOnHide);
}
