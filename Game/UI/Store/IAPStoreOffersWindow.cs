// Shell: the window itself.
namespace Game.UI;

/// <summary>The offers that are open.</summary>
public sealed class IAPStoreOffersWindow : PlainWindow
{
    public IAPStoreOffersWindow() => m_zLayer = 10;
}
