/*
 * Turns an item id into a ship and lets the base card draw it. SetContent stores the item and
 * UpdateContent looks the ship up anew on each call, reaching the base only if ShipOf finds one.
 */
namespace Game.UI;

/// <summary>The card of the ship that a blueprint builds or a ticket grants.</summary>
public class BlueprintWidget : ShipWidget
{
    public IItemPack? Item { get; set; }

    public void SetContent(IItemPack item)
    {
        Item = item;
        UpdateContent();
    }

    public override void UpdateContent()
    {
        ShowExp = false;
        if (Item is null || ShipOf(Item.Id) is not { } ship)
            return;

        Ship = ship;
        base.UpdateContent();
    }

    private static HeroInstance? ShipOf(int itemId)
    {
        // The order of the cases matters: other currencies are caught first and blueprints with a
        // ship second, so the third case is left with blueprints that have none. Tickets follow
        // the same pattern.
        switch (ItemData.Get(itemId))
        {
            case CurrencyData { IsBlueprint: false }:
                KzLog.Error($"Currency data with id {itemId} is not a blueprint");
                return null;
            case CurrencyData blueprint when blueprint.AssociatedShip is { } design:
                return HeroInstance.Create(design.Id, 1);
            case CurrencyData:
                KzLog.Error($"Can't find hero data for blueprint {itemId}");
                return null;
            case HeroTicketData ticket when HeroInstance.Create(ticket) is { } ship:
                return ship;
            case HeroTicketData:
                KzLog.Error($"Hero is not set for ticket {itemId}");
                return null;
            default:
                return null;
        }
    }
}
