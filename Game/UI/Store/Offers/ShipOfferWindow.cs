/*
 * Fills an offer's panel from its slot state and leaves two steps to subclasses: FindShip picks
 * the ship, and ShowDetails adds what they show of it. UpdateContent calls both, but ShowDetails
 * only for a ship that has HeroData. The timer is left to the slot widget, and hiding the window
 * destroys the ship's model.
 */
namespace Game.UI;

/// <summary>An offer's panel beside the ship that it is about.</summary>
public abstract class ShipOfferWindow : OfferWindowBase
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private UILabel m_shipDesc = null!;
    [Serialize] private IAPStoreOfferSlotWidget m_slot = null!;
    [Serialize] private ShipModelWidget m_shipModel = null!;

    protected override void UpdateContent(IAPStoreOfferSlotState state)
    {
        IAPStoreOfferSlot offer = state.SlotData!;
        m_slot.IsTriggered = IsTriggered;
        m_slot.SetContent(state);
        m_title.text = OfferSale.GetTitle(offer);

        string description = "";
        if (FindShip(offer) is { HeroData: { } design } ship)
        {
            m_shipModel.LoadModel(ship);
            m_shipModel.SetEnabled(true);
            description = design.Desc;
            ShowDetails(ship, design);
        }

        // Only null falls back to the design's text; with no ship either, the label ends up empty.
        m_shipDesc.text = offer.BannerName.FindStringForCurrentLanguage() ?? description;
    }

    protected override void UpdateTimer() => m_slot.SetTimer();

    protected override void OnHide()
    {
        base.OnHide();
        m_shipModel.DestroyModel();
    }

    protected abstract HeroInstance? FindShip(IAPStoreOfferSlot offer);

    protected virtual void ShowDetails(HeroInstance ship, HeroData design) { }
}
