// Shell: the window itself.
namespace Game.UI;

/// <summary>The offers that are open, for the second test group.</summary>
public sealed class IAPStoreOffersWindowGroupB : PlainWindow
{
    public IAPStoreOffersWindowGroupB() => m_zLayer = 10;
}
