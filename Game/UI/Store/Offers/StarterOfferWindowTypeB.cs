namespace Game.UI;

/// <summary>An offer around a ship: the ship itself, its abilities, and the offer's panel.</summary>
public class StarterOfferWindowTypeB : OfferWindowBase
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private UILabel m_shipDesc = null!;
    [Serialize] private IAPStoreOfferSlotWidget m_slot = null!;
    [Serialize] private ShipModelWidget m_shipModel = null!;
    [Serialize] private ModuleWidgetBase m_activeModule = null!, m_passiveModule = null!;

    protected override void UpdateContent(IAPStoreOfferSlotState state)
    {
        IAPStoreOfferSlot offer = state.SlotData!;
        m_slot.IsTriggered = IsTriggered;
        m_slot.SetContent(state);
        m_title.text = OfferSale.GetTitle(offer);

        string description = "";
        if (ItemHelper.GetCurrentItemData(offer.BannerItemId) is HeroTicketData ticket && HeroInstance.Create(ticket.HeroId, 1) is { HeroData: { } design } ship)
        {
            m_shipModel.LoadModel(ship);
            m_shipModel.SetEnabled(true);
            m_activeModule.SetContent(ship, ModuleType.Active);
            m_passiveModule.SetContent(ship, ModuleType.Passive);
            description = design.Desc;
            ShowRatings(design);
        }

        m_shipDesc.text = offer.BannerName.localizedStrings.Count > 0 ? offer.BannerName.GetStringForCurrentLanguage() : description;
    }

    protected override void UpdateTimer() => m_slot.SetTimer();

    protected override void OnHide()
    {
        base.OnHide();
        m_shipModel.DestroyModel();
    }

    protected virtual void ShowRatings(HeroData design) { }

    [Sample]
    private static void NewShip(StarterOfferWindowTypeB window) => window.ShowSample(IAPStoreOfferType.New);
}
