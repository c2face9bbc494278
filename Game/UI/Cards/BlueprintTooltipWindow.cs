/*
 * Fills the tooltip from Item, which has to be set before OnFill runs. OnInit wires the search
 * button and the ship's card once, while OnFill decides for each item whether there is a ship to
 * show. Both the search and a tooltip opened from the ship's card hide this window.
 */
namespace Game.UI;

/// <summary>Explains a ship's blueprint, beside its card, and shows the ship.</summary>
public sealed class BlueprintTooltipWindow : TooltipWindowBase
{
    [Serialize] private ItemWidget m_blueprint = null!;
    [Serialize] private ShipWidgetPlayer m_ship = null!;
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UILabel m_desc = null!;

    /// <summary>Leads to where the blueprint can be had; hidden for now.</summary>
    [Serialize] private UIButton2? m_searchButton;

    public CurrencyData? Item { get; set; }

    protected override void OnInit()
    {
        base.OnInit();
        m_searchButton?.OnAction = Search;
        m_ship.OnTooltipOpen = Hide;
        m_ship.ShowName = false;
        m_ship.ShowUpgradeNotification = false;
    }

    protected override void OnShow() => m_searchButton?.obj.SetActive(false);

    protected override void OnFill()
    {
        if (Item is not { } item)
            return;

        m_name.text = item.Name;
        m_desc.text = item.Desc;
        m_blueprint.SetContent(item.Id, 1);
        // An item that is no blueprint, or has no associated ship, gives null, and the ship's card
        // is hidden.
        HeroInstance? ship = item is { IsBlueprint: true, AssociatedShip: { } design } ? HeroInstance.Create(design.Id, 1) : null;
        m_ship.obj.SetActive(ship is not null);
        if (ship is not null)
            m_ship.SetContent(ship);
    }

    [Sample]
    private static void Typical(BlueprintTooltipWindow window) => window.Item = SampleFleets.Ship(6).HeroData?.Blueprint;

    private void Search()
    {
        OnSearchOpened?.Invoke();
        // Without a ship no menu opens, but the event above has been raised and the window still
        // hides.
        if (Item?.AssociatedShip is { } design && HeroInstance.Create(design.Id, 1) is { } ship)
            UIHelper.OpenShipSearchShortcutMenu(ship, onStart: null, showName: false);
        Hide();
    }
}
