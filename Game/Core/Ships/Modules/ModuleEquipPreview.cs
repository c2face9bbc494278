/*
 * Takes a snapshot of one slot's state from the module and the inventory; Item is read live, but
 * the flags change only when Update runs, so call it after either has changed.
 */
namespace Game.Core;

/// <summary>One equipment slot as the equip window shows it.</summary>
public sealed class ModuleEquipPreview
{
    private readonly ModuleBase m_module;

    public ModuleEquipPreview(ModuleBase module, int slotIndex, Inventory inventory)
    {
        m_module = module;
        SlotIndex = slotIndex;
        Update(inventory);
    }

    public int SlotIndex { get; }

    /// <summary>What the module's rank asks for in this slot.</summary>
    public EquipmentData? Item => m_module.RankData?.GetEquipData(SlotIndex);

    public bool Equiped { get; private set; }
    public bool IsLevelMatch { get; private set; }
    public bool InInventory { get; private set; }
    public bool CanCraft { get; private set; }
    public bool CanEquip => IsLevelMatch && (InInventory || CanCraft);

    public void Update(Inventory inventory)
    {
        Equiped = m_module.IsItemEquiped(SlotIndex);
        EquipmentData? wanted = Equiped ? null : Item;
        // A filled slot counts as matched, yet CanEquip stays false because both source flags are
        // false. Without a wanted item the comparison with null is false.
        IsLevelMatch = Equiped || m_module.Level >= wanted?.RequiredLevel;
        InInventory = wanted != null && inventory.GetCount(wanted.Id) > 0;
        CanCraft = wanted != null && !InInventory && inventory.CanCraft(wanted.Id);
    }
}
