namespace Game.UI;

/// <summary>The same window for the second test group, so that it can have another template.</summary>
public sealed class IAPStoreOffersWindowGroupB : IAPStoreOffersWindow
{
    [Sample] private static void Ship(IAPStoreOffersWindowGroupB window) => ShowSample(window, 301);
    [Sample] private static void Rewards(IAPStoreOffersWindowGroupB window) => ShowSample(window, 302);
    [Sample] private static void TwoShips(IAPStoreOffersWindowGroupB window) => ShowSample(window, 305);
}
