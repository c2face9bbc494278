namespace Game.UI;

/// <summary>The ship that the event's chest is about.</summary>
public sealed class EventShipWidget : EventWindowElement
{
    [Serialize] private EventContainerShipWidget shipWidget = null!;

    public void SetData()
    {
        if (Containers.Instance.FindCurrentConfig(ContainerPosition.Event) is { } config)
            shipWidget.SetContent(config);
        else
            shipWidget.obj.SetActive(false);
    }

    protected override void UpdateViewFrom(GameplayEvent data) => SetData();

    protected override void OnAfterWindowShowInternal() => SetData();

    // Her model goes with the card.
    protected override void OnWindowHideInternal() => shipWidget.obj.SetActive(false);
}
