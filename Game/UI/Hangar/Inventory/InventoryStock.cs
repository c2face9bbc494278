using GroupType = Game.UI.InventoryWindow.GroupType;
using ItemRankType = Game.UI.InventoryRankFilterPanel.ItemRankType;

namespace Game.UI;

/// <summary>What the inventory lists, in which order, and how much of an item it offers to sell.</summary>
public static class InventoryStock
{
    /// <summary>The items of a group. Currencies that can be sold come first, equipment goes by rank; then more before less.</summary>
    public static List<ItemPack> GetItems(Inventory inventory, GroupType group, ItemRankType rank) =>
    [
        .. inventory.GetItems().Distinct()
            .Where(id => ItemData.Get(id) is { ShowInInventory: true } item && (item.Icon.Length > 0 || item.IsSkinPart)
                && Belongs(item, group, rank))
            .Select(id => new ItemPack(id, inventory.GetCount(id)))
            .Where(pack => pack.Count > 0)
            .OrderBy(pack => OrderOf(pack.ItemData!))
            .ThenByDescending(pack => pack.Count)
            .ThenBy(pack => pack.Id),
    ];

    /// <summary>The batches of the small offer, about a tenth in round numbers, and those of the whole stock.</summary>
    public static (int Small, int All) GetOffers(int held, int batchSize)
    {
        if (batchSize < 1)
            return (0, 0);

        int all = held / batchSize, tenth = all * batchSize / 10, unit = 1;
        while (tenth / unit >= 10)
            unit *= 10;
        int small = tenth / unit * unit / batchSize;
        return (small == 0 && all > 0 ? 1 : small, all);
    }

    private static int OrderOf(ItemData item) => item is EquipmentData equipment ? equipment.Rank : item.CanSell ? 0 : 1;

    private static bool Belongs(ItemData item, GroupType group, ItemRankType rank) => group switch
    {
        GroupType.Currency => item is CurrencyData { IsBlueprint: false, IsSkinPart: false },
        GroupType.Blueprints => item is CurrencyData { IsBlueprint: true },
        GroupType.SkinParts => item is CurrencyData { IsSkinPart: true },
        GroupType.Equipment => item is EquipmentData equipment && (rank == ItemRankType.AllEquipment || equipment.Rank == (int)rank),
        _ => false,
    };
}
