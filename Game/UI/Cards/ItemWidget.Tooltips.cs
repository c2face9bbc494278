namespace Game.UI;

// What a tap opens.
public partial class ItemWidget
{
    /// <summary>The one piece of equipment that ships can't wear; its own text speaks of slots.</summary>
    private const int UNWEARABLE_ID = 28249;

    [Serialize] private bool m_tooltipOnClick = true;
    [Serialize] private bool m_stickTooltip = true;

    /// <summary>A ship's ticket shows the ship as a model.</summary>
    [Serialize] private bool m_showShipPreview;

    /// <summary>A tap was taken, whatever it has opened.</summary>
    public Action? OnTooltipOpen { get; set; }

    /// <summary>Gets the task of a skin's preview before it runs.</summary>
    public Action<WindowTask>? OnTooltipTaskOpen { get; set; }

    /// <summary>The tooltip leads on to a search: whoever shows this card should make way.</summary>
    public Action? OnSearchOpen { get; set; }

    /// <summary>What the card stands for besides its item, since it looks the same. A tap explains all of it.</summary>
    public IReadOnlyList<ItemData> Alike { get; set; } = [];

    protected bool TooltipOnClick => m_tooltipOnClick;
    protected Transform? Anchor => m_stickTooltip ? transform : null;

    protected virtual void OnClick()
    {
        if (!m_tooltipOnClick || IsLocked)
            return;

        EventManager.SendNewPlayerAction("item_widget_click");
        if (GetItemData() is not { } item || item is HeroTicketData { HeroData: null })
            return;

        if (item is HeroSkinData skin)
        {
            OnTooltipOpen?.Invoke();
            PreviewSkin(skin);
            return;
        }

        if (ShipWidget.CanShowTooltip())
            Explain(item);
        OnTooltipOpen?.Invoke();
    }

    private void PreviewSkin(HeroSkinData skin)
    {
        if (HeroInstance.Create(skin.HeroId, 1) is not { } ship)
            return;

        ship.SkinIndex = skin.SkinIndex;
        WindowTask task = ShipSkinWindow.CreateShipPreviewTask(ship, showGoTo: false);
        OnTooltipTaskOpen?.Invoke(task);
        task.Run();
    }

    private void Explain(ItemData item)
    {
        switch (item)
        {
            case EquipmentData equipment:
                Open<ItemTooltipWindow>(tooltip =>
                {
                    tooltip.Item = equipment;
                    tooltip.AlternativeDescription =
                        equipment.Id == UNWEARABLE_ID
                            ? TextStorage.GetText($"ItemsEquipment_{UNWEARABLE_ID}_AlternativeDescription") : null;
                });
                break;
            case CurrencyData { IsBlueprint: true } blueprint:
                Open<BlueprintTooltipWindow>(tooltip => tooltip.Item = blueprint);
                break;
            case HeroTicketData ticket when m_showShipPreview:
                PreviewShip(ticket);
                break;
            case HeroTicketData ticket:
                new WindowTask<ShipTooltipWindow>(tooltip =>
                {
                    tooltip.Ship = HeroInstance.Create(ticket);
                    tooltip.ShowExp = false;
                    tooltip.OnSearchOpened = OnSearchOpen;
                }).Run();
                break;
            default:
                Open<CurrencyTooltipWindow>(tooltip =>
                {
                    tooltip.Item = item;
                    tooltip.Alike = Alike;
                });
                break;
        }
    }

    private void Open<TTooltip>(Action<TTooltip> fill) where TTooltip : TooltipWindowBase => new WindowTask<TTooltip>(tooltip =>
    {
        fill(tooltip);
        tooltip.StickTo = Anchor;
        tooltip.OnSearchOpened = OnSearchOpen;
    }).Run();

    private static void PreviewShip(HeroTicketData ticket)
    {
        var ship = HeroInstance.Create(ticket);
        if (GameCore.Instance?.GameState is not (GameState.Containers or GameState.EventContainers or GameState.SkinContainers))
            ShipCollectedWindow.ShowShipPreview(ship, isInFleet: false);
        else if (!UICore.Instance.WindowIsActive<ShipCollectedWindow>())
            ShipCollectedWindow.ShowShipAsTooltip(PlayerData.WorkingCopy?.HeroCollection.TryGet(ticket.HeroId) ?? ship);
    }
}
