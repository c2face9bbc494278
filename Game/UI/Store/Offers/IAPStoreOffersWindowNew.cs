// Shell: the window itself.
namespace Game.UI;

/// <summary>The offers that are open, in the newer layout.</summary>
public sealed class IAPStoreOffersWindowNew : PlainWindow
{
    public IAPStoreOffersWindowNew() => m_zLayer = 10;

    /// <summary>Which kind of offer it shows.</summary>
    public IAPStoreOfferType ViewType { get; set; }

    /// <inheritdoc cref="IAPStoreOffersWindow.SlotId"/>
    public int SlotId { get; set; } = -1;

    /// <inheritdoc cref="IAPStoreOffersWindow.IsTriggered"/>
    public bool IsTriggered { get; set; }

    /// <summary>Whether the player has asked for it.</summary>
    public TaskBase.TriggerSourceType TriggerSourceType { get; set; }
}
