/*
 * Carries the results of missions, map loot, pirate fights and space adventures to the handlers of
 * the event bus. Most take their data in the constructor and can't be reassigned; the space
 * adventure event has setters, which must be used before sending, because handlers run during the
 * send.
 */
namespace Game.Foundation;

/// <summary>A mission is won or raided.</summary>
public sealed class MissionCompletedEvent(MissionData mission, MissionDifficulty difficulty, bool isRaid, int prevStars, int stars)
    : GameEventBase
{
    public MissionData Mission { get; } = mission;
    public MissionDifficulty Difficulty { get; } = difficulty;
    public bool IsRaid { get; } = isRaid;
    public int PrevStars { get; } = prevStars;
    public int Stars { get; } = stars;
}

/// <summary>Loot is picked up on the star map.</summary>
public sealed class CampaignMapLootCollectedEvent(LootData.LootType lootType, List<SecureItemPack> receivedLoot) : GameEventBase
{
    public LootData.LootType LootType { get; } = lootType;
    /// <summary>
    /// The sender's own list, not a copy: later changes to it show here.
    /// </summary>
    public List<SecureItemPack> ReceivedLoot { get; } = receivedLoot;
}

/// <summary>A fight with a pirate has been settled.</summary>
public sealed class PirateKilledEvent(KillUnitsEvent killUnitsEvent) : GameEventBase
{
    public KillUnitsEvent KillUnitsEvent { get; } = killUnitsEvent;
}

/// <summary>A space adventure ends.</summary>
public sealed class SpaceAdventureCompletedEvent : GameEventBase
{
    public SpaceAdventureEndTrigger EndTrigger { get; set; }
    public int ShipId { get; set; }
    public SpaceShipHealthInfo ShipHealthInfo { get; set; }
    /// <summary>
    /// Starts empty rather than null, so a listener can walk it even when the sender sets nothing.
    /// </summary>
    public Dictionary<SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType, int> ItemsOfGroupCollected { get; set; } = [];
    public Dictionary<int, SecureItemPack> DroppedItemsCollected { get; set; } = [];
    public int GoalPointsGained { get; set; }
}
