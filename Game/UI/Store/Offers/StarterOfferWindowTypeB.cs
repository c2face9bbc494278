/*
 * Takes the ship from the ticket that is the offer's banner item, and fills one module widget with
 * its active ability and one with its passive.
 */
namespace Game.UI;

/// <summary>An offer around a ship: the ship itself, its abilities, and the offer's panel.</summary>
public class StarterOfferWindowTypeB : ShipOfferWindow
{
    [Serialize] private ModuleWidgetBase m_activeModule = null!, m_passiveModule = null!;

    /// <summary>
    /// Null for a banner item that is no hero ticket; UpdateContent then loads no model and skips
    /// ShowDetails.
    /// </summary>
    protected override HeroInstance? FindShip(IAPStoreOfferSlot offer) =>
        ItemHelper.GetCurrentItemData(offer.BannerItemId) is HeroTicketData ticket ? HeroInstance.Create(ticket.HeroId, 1) : null;

    protected override void ShowDetails(HeroInstance ship, HeroData design)
    {
        m_activeModule.SetContent(ship, ModuleType.Active);
        m_passiveModule.SetContent(ship, ModuleType.Passive);
    }

    [Sample]
    private static void NewShip(StarterOfferWindowTypeB window) => window.ShowSample(IAPStoreOfferType.New);
}
