/*
 * Holds one row of the recipe table, and its static lookups pass on to CraftStorage, either by the
 * recipe's own id or by the id of the item made.
 */
namespace Game.Core;

/// <summary>A recipe: what one craft consumes, costs and makes.</summary>
public sealed class CraftData : IStorageData
{
    [Member(1)] private int m_id = -1;
    [Member(2)] private int m_itemId = ItemStorage.INVALID_ID;
    [Member(3)] private int m_count = 1;
    [Member(4)] private int m_cost;
    [Member(5)] private List<ItemPack> m_ingredients = [new(ItemStorage.INVALID_ID)];

    public int Id => m_id;
    public int ItemId => m_itemId;
    public int Count => m_count;
    /// <summary>
    /// Built anew on each read and always in silver. It is the price of one craft: Craft multiplies
    /// it, so 3 crafts at 50 cost 150.
    /// </summary>
    public ResourcePrice Cost => new(CurrencyType.Silver, m_cost);

    /// <summary>An id may occur more than once.</summary>
    public IReadOnlyList<ItemPack> Ingredients => m_ingredients;

    public ItemData? ItemData => ItemData.Get(m_itemId);
    public string Name => ItemData?.Name ?? "";

    public static CraftData? Get(int id) => CraftStorage.Instance.Get(id);

    public static bool Exist(int id) => CraftStorage.Instance.Contains(id);

    public static CraftData? GetByItemId(int itemId) => CraftStorage.Instance.GetByItemId(itemId);
}
