// Shell: members and table.
namespace Game.Core;

/// <summary>The design record of one kind of item.</summary>
public sealed class EquipmentData : ItemData
{
    public static new EquipmentData? Get(int id) => ItemData.Get(id) as EquipmentData;
}
