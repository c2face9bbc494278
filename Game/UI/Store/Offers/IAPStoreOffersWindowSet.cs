// Shell: the window itself.
namespace Game.UI;

/// <summary>Offers that are sold as a set.</summary>
public sealed class IAPStoreOffersWindowSet : PlainWindow
{
    public IAPStoreOffersWindowSet() => m_zLayer = 10;
}
