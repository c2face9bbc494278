/*
 * Counts opened chests and decides when a quest about them is on show. CheckCondition takes an
 * opening event and, through GetContainerPosition, compares its chest with the one asked for.
 * IsQuestDisplayed works apart from that count and looks at the drop events that are running.
 */
namespace Game.Data;

/// <summary>The chests of the containers page, as quests name them.</summary>
public enum ContainerType { Left = 0, Right = 1, Event = 2, Skin = 3 }

/// <summary>Opened chests.</summary>
public sealed partial class OpenContainerCondition : BaseCondition
{
    [Member(11), Key("anyChest")] public bool AnyContainer { get; set; } = true;
    [Member(12), Key("chestType")] public ContainerType ContainerType { get; set; }

    /// <summary>Shows the quest only while an event puts something into chests.</summary>
    [Member(13), Key("np")] public bool IsEvent { get; set; }

    /// <summary>Shows the quest while the gold chest is cheaper.</summary>
    [Member(14), Key("discoutn")] public bool ForDiscount { get; set; }

    public override string DefaultIcon => @"questicones\quest_crate_icon";

    public ContainerPosition GetContainerPosition() => ContainerType switch
    {
        ContainerType.Event => ContainerPosition.Event,
        ContainerType.Skin => ContainerPosition.Skin,
        ContainerType.Left => ContainerPosition.Left,
        _ => ContainerPosition.Right,
    };

    /// <summary>
    /// Returns Times instead of going through Once, so a single event with Times 10 counts as 10.
    /// </summary>
    public override long CheckCondition(GameEventBase? e) =>
        e is ContainerOpenedEvent opened && (AnyContainer || opened.ChestPosition == GetContainerPosition()) ? opened.Times : 0;

    public override bool IsQuestDisplayed()
    {
        if (AnyContainer)
            return true;

        bool isDiscounted = GameplayEvents.GetActiveEvents(EventType.ContainerItemDrop, EventActivity.Container2)
            .Exists(running => running.TryGet("discount", EventActivity.Container2, out int discount) && discount > 0);
        if (ForDiscount && isDiscounted)
            return true;
        if (ContainerType != ContainerType.Event)
            return true;

        // Only an event chest gets here, and not when a wanted discount is running. With IsEvent
        // false, a single running drop event hides the quest, as does ForDiscount or a discount.
        bool hasDrops = GameplayEvents.GetActiveEvents(EventType.ContainerItemDrop, EventActivity.Any).Count > 0;
        return IsEvent ? hasDrops : !ForDiscount && !isDiscounted && !hasDrops;
    }
}
