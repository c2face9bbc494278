/*
 * Pairs each known ingredient of a recipe with the count held. Create builds the list and fills in
 * the counts; they are a snapshot, so Update must run again after the inventory changes.
 */
namespace Game.Core;

/// <summary>A recipe's ingredients with the counts held and needed, as the craft panel shows them.</summary>
public sealed class CraftPreview
{
    private CraftPreview(int itemId, IReadOnlyList<Item> ingredients)
    {
        ItemId = itemId;
        Ingredients = ingredients;
    }

    public int ItemId { get; }
    public IReadOnlyList<Item> Ingredients { get; }

    public static CraftPreview? Create(Inventory? inventory, CraftData? craftData)
    {
        if (inventory == null || craftData?.ItemData == null)
            return null;

        // Ingredients without an item entry are left out here, though Craft still counts them.
        IEnumerable<ItemPack> known = craftData.Ingredients.Where(pack => ItemData.Exist(pack.Id));
        // The spread builds the items once; a lazy query would make new ones at each walk and lose
        // their counts.
        var preview = new CraftPreview(craftData.ItemId, [.. known.Select(pack => new Item(pack.Id, pack.Count))]);
        preview.Update(inventory);
        return preview;
    }

    public void Update(Inventory inventory)
    {
        foreach (Item ingredient in Ingredients)
            ingredient.Update(inventory);
    }

    /// <summary>One ingredient.</summary>
    public sealed class Item(int id, int requiredCount)
    {
        public int Id { get; } = id;
        public int RequiredCount { get; } = requiredCount;
        public int CurrentCount { get; private set; }
        /// <summary>
        /// With 3 required, holding 2 gives false and holding 3 gives true.
        /// </summary>
        public bool IsEnough => CurrentCount >= RequiredCount;

        public void Update(Inventory inventory) => CurrentCount = inventory.GetCount(Id);
    }
}
