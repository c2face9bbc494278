namespace Game.Data;

// The store as it is open now, with the tabs that the server has sent.
public sealed partial class VipStoreData
{
    /// <summary>The first of the goods that a slot of the real-money store sells, hidden ones included.</summary>
    public static Category.SubCategory.Gift? GetGiftById(int slotId) => VIPStore.ItemCategoriesData
        .SelectMany(category => category.SubCategories)
        .SelectMany(subCategory => subCategory.Gifts)
        .FirstOrDefault(gift => gift.SlotId == slotId);

    /// <summary>The tab that holds this very record.</summary>
    public static Category? GetCategoryBySubcategory(Category.SubCategory subCategory) =>
        Array.Find(VIPStore.ItemCategoriesData, category => category.SubCategories.Contains(subCategory));
}
