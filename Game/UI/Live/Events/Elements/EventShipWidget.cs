namespace Game.UI;

/// <summary>The ship that the event's chest is about.</summary>
public sealed class EventShipWidget : EventWindowElement
{
    [Serialize] private ShipWidget shipWidget = null!;

    public void SetData()
    {
        HeroInstance? ship = FindShip(Containers.Instance.FindCurrentConfig(ContainerPosition.Event));
        shipWidget.obj.SetActive(ship is not null);
        if (ship is not null)
            shipWidget.SetContent(ship);
    }

    protected override void UpdateViewFrom(GameplayEvent data) => SetData();

    protected override void OnAfterWindowShowInternal() => SetData();

    private static HeroInstance? FindShip(ContainerConfig? config)
    {
        if (config is null)
            return null;

        ItemData? main = ItemData.Get(config.PremiumItemId) ?? ItemData.Get(config.ItemId);
        return main switch
        {
            HeroTicketData ticket => HeroInstance.Create(ticket),
            { IsBlueprint: true, AssociatedShip: { } design } => HeroInstance.Create(design.Id, level: 1),
            _ => null,
        };
    }
}
