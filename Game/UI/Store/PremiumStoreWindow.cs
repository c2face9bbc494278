// Shell: the window itself.
namespace Game.UI;

/// <summary>Sells the premium currency.</summary>
public sealed class PremiumStoreWindow : PlainWindow
{
    public PremiumStoreWindow() => m_zLayer = 10;
}
