namespace Game.Data;

/// <summary>The slots that a store has from a player's level on, until the next set begins.</summary>
public sealed class StoreSlotsSet
{
    [Member(1), Key("playerMinLvl")] public int PlayerMinLevel { get; set; } = 1;
    [Member(2), Key("slots")] public List<StoreSlot> Slots { get; set; } = [];
}
