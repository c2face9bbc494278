// Shell: captions, pictures and everything else that the store shows of its goods; so far only what conditions ask about.
namespace Game.UI;

/// <summary>Packs on some shelves come back every day or every week.</summary>
public enum VipStoreSubCategoryTypes { Default = 0, DailySpecialPacks = 1, WeeklySpecialPacks = 2 }

/// <summary>The tree of tabs, sub-tabs and goods that the VIP store shows.</summary>
public sealed class VipStoreData
{
    /// <summary>The first of the goods that a slot of the real-money store sells, hidden ones included.</summary>
    public static Category.SubCategory.Gift? GetGiftById(int slotId) => VIPStore.ItemCategoriesData
        .SelectMany(category => category.SubCategories)
        .SelectMany(subCategory => subCategory.Gifts)
        .FirstOrDefault(gift => gift.SlotId == slotId);

    public sealed class Category
    {
        public SubCategory[] SubCategories { get; set; } = [];

        public sealed class SubCategory
        {
            public Gift[] Gifts { get; set; } = [];

            public sealed class Gift
            {
                /// <summary>The slot of the real-money store that sells it.</summary>
                public int SlotId { get; set; }

                /// <summary>When the player can have it. It may name a limit: <c>t_purchaseCount &lt; 3</c>.</summary>
                public string CustomCondition { get; set; } = "";
            }
        }
    }
}
