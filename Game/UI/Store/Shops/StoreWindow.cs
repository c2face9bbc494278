// Shell: the window itself.
namespace Game.UI;

/// <summary>A store that takes one of the game's currencies.</summary>
public sealed class StoreWindow : PlainWindow
{
    public StoreWindow() => m_zLayer = 10;

    public StoreState? StoreState { get; set; }
}
