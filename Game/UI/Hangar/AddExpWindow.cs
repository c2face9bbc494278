// Shell: the window itself.
namespace Game.UI;

/// <summary>Spends logbooks on a ship.</summary>
public sealed class AddExpWindow : PlainWindow
{
    public AddExpWindow() => m_zLayer = 10;

    /// <summary>The one to begin with.</summary>
    public HeroInstance? Ship { get; set; }

    /// <summary>Where the game goes when the window closes.</summary>
    public GameState ChangeGameStateOnHide { get; set; }
}
