/*
 * Presents the ship of an event's chest, or hides itself when there is none. SetContent finds the
 * ship, keeps it in m_unit for the tooltip, fills the texts, icons and abilities, and has
 * SetupShip choose between picture and model. OnDisabled removes the model and makes the widget
 * transparent, so SetContent must run again before it is seen.
 */
namespace Game.UI;

/// <summary>The ship that an event's chest is about: who it is, and its picture or its model.</summary>
public sealed class EventContainerShipWidget : Form
{
    [Serialize] private UITexture m_shipIconTexture = null!;
    [Serialize] private UIButton2 m_shipButton = null!;
    [Serialize] private UILabel m_shipName = null!;
    [Serialize] private ShipRankWidget m_shipRank = null!;
    [Serialize] private Sprite m_shipRole = null!, m_shipFraction = null!;
    [Serialize] private ModuleWidgetEventContainer m_activeAbility = null!, m_autoAbility = null!;
    [Serialize] private ShipModelWidget shipModelWidget = null!;

    private IUnitInstance? m_unit;

    /// <summary>The configuration's own ship, else the one that the next sure prize brings; null when that is no ship.</summary>
    public static HeroInstance? GetEventContainerPrimalShip(ContainerConfig config)
    {
        // Begins with the sure prize due at the present purchase count, which a running event may
        // replace through the ref argument. The configuration's own item comes last and so wins
        // over both, provided that it exists. Only a ship's ticket gives a result.
        int itemId =
            config.GetPremiumItemId(Containers.Instance.GetState(ContainerPosition.Event, ignoreEvents: false).PurchaseCount), chance = 0;
        GameplayEventHelper.ApplyContainerPremium(EventActivity.Container3, ref itemId, ref chance);
        if (ItemData.Exist(config.PremiumItemId))
            itemId = config.PremiumItemId;
        return HeroTicketData.Get(itemId) is { } ticket ? HeroInstance.Create(ticket) : null;
    }

    /// <summary>By the name that no language changes.</summary>
    public static string GetShipIconPath(string unitName) => $"Incredible_Ship/{unitName}";

    public void SetContent(ContainerConfig config)
    {
        m_unit = GetEventContainerPrimalShip(config);
        obj.SetActive(m_unit is not null);
        if (m_unit is not { BaseData: { } design } ship)
            return;

        // Must follow the check above: SetupShip relies on m_unit and its BaseData being there.
        SetupShip(config);
        m_shipName.text = ship.Name;
        m_shipRank.SetRank(ship);
        m_shipRole.ShowIcon(design.Role?.Icon);
        m_shipFraction.ShowIcon(design.Faction?.Icon);
        m_activeAbility.SetContent(ship, ModuleType.Active);
        m_autoAbility.SetContent(ship, ModuleType.Passive);
        // Undoes the zero that OnDisabled leaves behind.
        Alpha = 1;
    }

    protected override void OnInit() => m_shipButton.OnAction = OpenShipTooltipWindow;

    protected override void OnDisabled()
    {
        // The model widget may already be destroyed when this one is disabled.
        shipModelWidget.Alive()?.DestroyModel();
        Alpha = 0;
    }

    private void SetupShip(ContainerConfig config)
    {
        m_shipIconTexture.obj.SetActive(!config.DisplayShipModel);
        // The picture is used only if the configuration does not ask for the model and the texture
        // can be loaded. A missing picture therefore leads to the model as well.
        if (!config.DisplayShipModel && UITexture.LoadTexture(GetShipIconPath(m_unit!.BaseData!.InternalName)) is { } picture)
        {
            m_shipIconTexture.mainTexture = picture;
            shipModelWidget.SetEnabled(false);
            return;
        }

        m_shipIconTexture.obj.SetActive(false);
        LoadShipModel(config);
    }

    private void LoadShipModel(ContainerConfig config)
    {
        if (HeroTicketData.Get(config.PremiumItemId) is not { } ticket || HeroInstance.Create(ticket.HeroId, 1) is not { } ship)
        {
            // The ship of the chest before may still stand there.
            shipModelWidget.DestroyModel();
            return;
        }

        // Set before Present, so that the model is built with this skin.
        ship.SkinIndex = config.PremiumItemSkinIndex;
        shipModelWidget.Present(ship);
        ApplyShipModelConfig(config);
    }

    private void ApplyShipModelConfig(ContainerConfig config)
    {
        // Without a stand there is nothing to place. The values are local, so they count from the
        // stand's parent.
        if (shipModelWidget.Stand is not { } stand)
            return;

        stand.localScale = config.ShipScale;
        stand.localEulerAngles = config.ShipStartRotation;
        stand.localPosition = config.ShipStartOffset;
    }

    private void OpenShipTooltipWindow()
    {
        // Without a ship a tap does nothing.
        if (m_unit is { } ship)
            new WindowTask<ShipTooltipWindow>(tooltip => tooltip.Ship = ship).Run();
    }
}
