namespace Game.Core;

/// <summary>How to fill as many of a ship's slots as possible: first with what is there, then with what can be made.</summary>
public sealed class EquipPlan
{
    /// <summary>In which the modules are listed, and filled.</summary>
    private static readonly ModuleType[] s_order = [ModuleType.Active, ModuleType.Auto, ModuleType.Protection, ModuleType.Passive];

    private readonly HeroInstance m_ship;
    private readonly Inventory m_inventory;
    private readonly List<Slot> m_slots = [];

    public EquipPlan(HeroInstance ship, Inventory inventory)
    {
        m_ship = ship;
        m_inventory = inventory;
        List<Slot> empty = [.. s_order.SelectMany(EmptySlots)];
        m_slots.AddRange(empty.Where(TryTake));
        m_slots.AddRange(empty.Except(m_slots).ToList().Where(TryCraft));
        m_slots.Sort((one, other) => PlaceOf(one).CompareTo(PlaceOf(other)));
    }

    public IReadOnlyList<Slot> Slots => m_slots;

    /// <summary>What disappears, by item id: equipment, ingredients and silver.</summary>
    public Dictionary<int, int> UsedItems { get; private set; } = [];

    private static int Silver => CurrencyStorage.GetResourceId(CurrencyType.Silver);

    /// <summary>Puts the items in, into the ship itself or for a preview into a copy. Takes nothing from the inventory.</summary>
    public void Equip(HeroInstance ship, bool fakeEquip)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        foreach (Slot slot in m_slots)
        {
            if (ship.GetModule(slot.Type)?.EquipItem(slot.ItemId, slot.Index, fakeEquip) == true && !fakeEquip)
                GameEventManager.SendEvent(new EquipedItemEvent());
        }
    }

    /// <summary>False once the ship or the inventory has changed so that a slot would refuse its item, or one would be short.</summary>
    public bool IsStillValid() => m_slots.TrueForAll(slot => s_order.SelectMany(EmptySlots).Contains(slot)) && IsHeld(UsedItems);

    private static int PlaceOf(Slot slot) => Array.IndexOf(s_order, slot.Type) * ModuleBase.SLOT_COUNT + slot.Index;

    private IEnumerable<Slot> EmptySlots(ModuleType type)
    {
        if (m_ship.GetModule(type) is not { } module || (type == ModuleType.Passive && !m_ship.IsPassiveAvailable))
            yield break;

        for (int i = 0; i < ModuleBase.SLOT_COUNT; i++)
        {
            if (!module.IsItemEquiped(i) && module.RankData?.GetEquipData(i) is { } item && module.Level >= item.RequiredLevel)
                yield return new Slot(type, i, item.Id);
        }
    }

    private bool TryTake(Slot slot)
    {
        int reserved = UsedItems.GetValueOrDefault(slot.ItemId);
        if (reserved >= m_inventory.GetCount(slot.ItemId))
            return false;

        UsedItems[slot.ItemId] = reserved + 1;
        return true;
    }

    /// <summary>The item is never made: its slot gets it at once, and the ingredients and the silver count as used.</summary>
    private bool TryCraft(Slot slot)
    {
        if (!m_inventory.CanCraft(slot.ItemId))
            return false;

        var used = new Dictionary<int, int>(UsedItems);
        if (Craft.GetMakeCost(slot.ItemId, m_inventory, withDependencies: true, used) is { Count: > 0 } price)
            used[Silver] = used.GetValueOrDefault(Silver) + price.Count;
        if (!IsHeld(used))
            return false;

        UsedItems = used;
        return true;
    }

    private bool IsHeld(Dictionary<int, int> items) => items.All(item => m_inventory.GetCount(item.Key) >= item.Value);

    public readonly record struct Slot(ModuleType Type, int Index, int ItemId);
}
