// Shell: the window itself.
namespace Game.UI;

/// <summary>One ship and its modules.</summary>
public sealed class ShipWindow : PlainWindow
{
    public ShipWindow() => m_zLayer = 10;

    public CContext? Context { get; set; }

    /// <param name="ChangeGameStateOnHide">Where the game goes when the window closes.</param>
    public sealed record CContext(IList<HeroInstance> AllShips, HeroInstance Ship, GameState ChangeGameStateOnHide)
    {
        public HeroInstance Ship { get; set; } = Ship;
        public ModuleWidget.Mode ModuleMode { get; set; }
    }
}
