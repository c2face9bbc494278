/*
 * Counts what the player gathers on the star map and in space adventures. Loot from the star map
 * arrives as CampaignMapLootCollectedEvent, while the other conditions all read the
 * SpaceAdventureCompletedEvent of a run and differ in what they ask of it. Ship, item and amount
 * filters use -1 to mean that the filter is off; the loot type and the end trigger have no such
 * value and must match exactly.
 */
using CollectableTypes = Game.Data.SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType;

namespace Game.Data;

/// <summary>What <see cref="CollectCampaignMapLootCondition"/> adds up.</summary>
public enum LootCountWay { CountPickupEvent = 0, CountRewardItems = 1 }

/// <summary>Loot of one type from the star map.</summary>
public sealed partial class CollectCampaignMapLootCondition : BaseCondition
{
    /// <summary>
    /// Compared with the whole text of LootCountItemIds. Inside a longer list, such as "-1;11456",
    /// it is no wildcard but an ordinary id to look up.
    /// </summary>
    private const string ANY_ITEM = "-1";

    [Member(1), Key("loot_type")] public LootData.LootType LootType { get; set; }
    [Member(2), Key("loot_count_way")] public LootCountWay LootCountWay { get; set; }

    /// <summary>Item ids such as "11456;11490".</summary>
    [Member(3), Key("loot_count_items")] public string LootCountItemIds { get; set; } = ANY_ITEM;

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e)
    {
        if (e is not CampaignMapLootCollectedEvent collected || collected.LootType != LootType)
            return 0;

        switch (LootCountWay)
        {
            // A pickup counts once, whatever it held, even if it held nothing.
            case LootCountWay.CountPickupEvent:
                return 1;
            case LootCountWay.CountRewardItems when LootCountItemIds == ANY_ITEM:
                // Counts are widened to long before adding, because Sum over int throws on
                // overflow.
                return collected.ReceivedLoot.Sum(pack => (long)pack.Count);
            case LootCountWay.CountRewardItems:
                // Each listed id adds the count of the first pack that has it, or 0 if none does.
                // With "11456;11490" and a pickup of 3 of 11456 and 5 of another item, the answer
                // is 3.
                return IdList.Parse(LootCountItemIds).Sum(id => (long)(collected.ReceivedLoot.Find(pack => pack.Id == id)?.Count ?? 0));
            // A way of counting without a case of its own is logged and adds nothing, so a new
            // LootCountWay value needs a case here.
            default:
                KzLog.Error("Add new type!");
                return 0;
        }
    }
}

/// <summary>Space adventures that end in one way.</summary>
public sealed class ReachSpaceMapExitWithShipCondition : BaseCondition
{
    private const int ANY_SHIP = -1;

    [Member(1), Key("end_trigger")] public SpaceAdventureEndTrigger EndTrigger { get; set; }
    [Member(2), Key("ship_id")] public int ShipId { get; set; } = ANY_SHIP;

    /// <summary>Asks for a ship without a scratch.</summary>
    [Member(3), Key("full_ship_condition")] public bool FullHPCondition { get; set; }

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e) => Once(
        e is SpaceAdventureCompletedEvent run && run.EndTrigger == EndTrigger && (ShipId == ANY_SHIP || ShipId == run.ShipId) &&
        (!FullHPCondition || run.ShipHealthInfo.IsFull));
}

/// <summary>What one space adventure brings home.</summary>
public sealed class CollectItemsOnSpaceMapCondition : BaseCondition
{
    private const int ANY = -1;

    [Member(1), Key("collectable_type")] public CollectableTypes CollectableType { get; set; }

    /// <summary>Counts a dropped item instead of the things of a type.</summary>
    [Member(2), Key("item_id")] public int ItemId { get; set; } = ANY;

    /// <summary>What a run has to bring to count once; with -1 everything that it brings counts.</summary>
    [Member(3), Key("amount")] public int Amount { get; set; }

    [Member(4), Key("ship_id")] public int ShipId { get; set; } = ANY;
    [Member(5), Key("count_only_max_value")] public bool CountOnlyMaxValue { get; set; }

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e)
    {
        if (e is not SpaceAdventureCompletedEvent run || (ShipId != ANY && ShipId != run.ShipId))
            return 0;

        // TryGetValue leaves count at 0 when the run has no entry for the type. Only None gets
        // past that, which lets a quest ask for an item alone; with any other type the entry must
        // exist even when ItemId is set.
        bool hasType = run.ItemsOfGroupCollected.TryGetValue(CollectableType, out int count);
        if (CollectableType != CollectableTypes.None && !hasType)
            return 0;
        // The item's count replaces the type's count, and is 0 if the item did not drop.
        if (ItemId != ANY)
            count = run.DroppedItemsCollected.GetValueOrDefault(ItemId)?.Count ?? 0;
        // If a run brings 12, an Amount of 10 adds 1, an Amount of 15 adds 0 and an Amount of -1
        // adds 12. An Amount of 0 is met even by a run that brings nothing, provided it passed the
        // checks above.
        return Amount == ANY ? count : Once(count >= Amount);
    }
}

/// <summary>Space adventures that earn enough points.</summary>
public sealed class SpaceMapReceiveGoalPoints : BaseCondition
{
    private const int ANY_SHIP = -1;

    [Member(1), Key("ship_id")] public int ShipId { get; set; } = ANY_SHIP;
    [Member(2), Key("points_amount")] public int PointsAmount { get; set; }

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    /// <summary>
    /// The limit is inclusive and applies to a single run: with 500 asked for, 500 points count,
    /// but two runs of 300 do not.
    /// </summary>
    public override long CheckCondition(GameEventBase? e) => Once(
        e is SpaceAdventureCompletedEvent run && (ShipId == ANY_SHIP || ShipId == run.ShipId) && run.GoalPointsGained >= PointsAmount);
}
