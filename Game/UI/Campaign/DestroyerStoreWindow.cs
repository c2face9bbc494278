// Shell: the window itself.
namespace Game.UI;

/// <summary>Sells what the destroyer needs.</summary>
public sealed class DestroyerStoreWindow : PlainWindow
{
    public DestroyerStoreWindow() => m_zLayer = 10;
}
