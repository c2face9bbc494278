/*
 * Fills the full-page window of an event offer: the base class does the common content, and this
 * class adds the offer's limit and the ship to display.
 */
namespace Game.UI;

/// <summary>The offer of an event, on the whole page.</summary>
public sealed class IAPStoreEventOfferWindow : ShipOfferWindow
{
    [Serialize] private UILabel m_offerLimit = null!;

    protected override void UpdateContent(IAPStoreOfferSlotState state)
    {
        base.UpdateContent(state);
        OfferSale.ShowLimit(m_offerLimit, state);
    }

    /// <summary>
    /// Null when OfferSale finds no ticket in the offer; otherwise a new instance is made from that
    /// ticket.
    /// </summary>
    protected override HeroInstance? FindShip(IAPStoreOfferSlot offer) =>
        OfferSale.FindShip(offer) is { } ticket ? HeroInstance.Create(ticket) : null;

    [Sample]
    private static void EmberNight(IAPStoreEventOfferWindow window) => window.ShowSample(IAPStoreOfferType.EventFullScreen);
}
