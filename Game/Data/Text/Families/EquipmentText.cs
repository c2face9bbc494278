namespace Game.Data;

/// <summary>The texts of a piece of equipment.</summary>
public sealed class EquipmentText : ItemText<EquipmentText>;

/// <summary>The family of lines <c>itemsEquipment_ID_FIELD_INDEX</c>.</summary>
public sealed class EquipmentTextStorage()
    : IntKeyTextStorage<EquipmentText>(StorageType.Items_Equipment, "items/equipment.txt", "itemsEquipment", "Items/Equipment/");
