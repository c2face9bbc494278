namespace Game.UI;

/// <summary>The offer of an event, on the whole page.</summary>
public sealed class IAPStoreEventOfferWindow : OfferWindowBase
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private IAPStoreOfferSlotWidget m_slot = null!;
    [Serialize] private ShipModelWidget m_shipModel = null!;
    [Serialize] private UILabel m_shipDesc = null!;
    [Serialize] private UILabel m_offerLimit = null!;

    protected override void UpdateContent(IAPStoreOfferSlotState state)
    {
        IAPStoreOfferSlot offer = state.SlotData!;
        m_slot.IsTriggered = IsTriggered;
        m_slot.SetContent(state);
        m_title.text = OfferSale.GetTitle(offer);
        OfferSale.ShowLimit(m_offerLimit, state);

        string description = "";
        if (OfferSale.FindShip(offer) is { } ticket && HeroInstance.Create(ticket) is { HeroData: { } design } ship)
        {
            m_shipModel.LoadModel(ship);
            m_shipModel.SetEnabled(true);
            description = design.Desc;
        }

        m_shipDesc.text = offer.BannerName.localizedStrings.Count > 0 ? offer.BannerName.GetStringForCurrentLanguage() : description;
    }

    protected override void UpdateTimer() => m_slot.SetTimer();

    protected override void OnHide()
    {
        base.OnHide();
        m_shipModel.DestroyModel();
    }

    [Sample]
    private static void EmberNight(IAPStoreEventOfferWindow window) => window.ShowSample(IAPStoreOfferType.EventFullScreen);
}
