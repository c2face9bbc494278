// Shell: the window itself.
namespace Game.UI;

/// <summary>The shops that take the game's own currencies.</summary>
public sealed class GeneralStoreWindow : PlainWindow
{
    public GeneralStoreWindow() => m_zLayer = 10;

    public StoreState? StoreState { get; set; }
}
