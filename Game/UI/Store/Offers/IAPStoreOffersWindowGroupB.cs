namespace Game.UI;

/// <summary>The same window for the second test group, so that it can have another template.</summary>
public sealed class IAPStoreOffersWindowGroupB : IAPStoreOffersWindow;
