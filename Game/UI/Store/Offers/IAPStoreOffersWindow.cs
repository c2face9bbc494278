// Shell: the window itself.
namespace Game.UI;

/// <summary>The offers that are open.</summary>
public class IAPStoreOffersWindow : PlainWindow
{
    // The pictures behind offers that name none, by what the banner shows.
    [Serialize] private List<string> m_backgroundsIconsForBlueprintBanner = [];
    [Serialize] private List<string> m_backgroundsIconsForSubscriptionBanner = [];
    [Serialize] private List<string> m_backgroundsIconsForShipBanner = [];
    [Serialize] private List<string> m_backgroundsIconsForDoubleShipBanner = [];
    [Serialize] private List<string> m_backgroundsIconsForEmptyBanner = [];

    public IAPStoreOffersWindow() => m_zLayer = 10;

    public IReadOnlyList<string> BackgroundsIconsForBlueprintBanner => m_backgroundsIconsForBlueprintBanner;
    public IReadOnlyList<string> BackgroundsIconsForSubscriptionBanner => m_backgroundsIconsForSubscriptionBanner;
    public IReadOnlyList<string> BackgroundsIconsForShipBanner => m_backgroundsIconsForShipBanner;
    public IReadOnlyList<string> BackgroundsIconsForDoubleShipBanner => m_backgroundsIconsForDoubleShipBanner;
    public IReadOnlyList<string> BackgroundsIconsForEmptyBanner => m_backgroundsIconsForEmptyBanner;

    /// <summary>The offer to show first; -1 leaves the choice to the window.</summary>
    public int SlotId { get; set; } = -1;

    /// <summary>An offer has opened it, and not the player's button for all offers.</summary>
    public bool IsTriggered { get; set; }

    /// <summary>Opened because the player has run out of module upgrade points.</summary>
    public bool IsTriggeredForFirmwareBoost { get; set; }

    /// <summary>Shows the offers of <see cref="OfferTypeOverriden"/> in place of the usual ones.</summary>
    public bool OverrideOfferType { get; set; }

    public IAPStoreOfferType OfferTypeOverriden { get; set; }

    public bool HasOffersToShow
    {
        get
        {
            IAPStoreState.Instance.TriggerOffers(setupNextOffer: false);
            return IAPStoreState.Instance.GetAvailableOfferCount(OverrideOfferType ? OfferTypeOverriden : IAPStoreOfferType.Old) > 0;
        }
    }
}
