using System.Text;

namespace Game.UI;

/// <content>
/// What is on the shelves, and whether the player can have it. All of this answers without the window, which may never have been opened:
/// the lobby counts free gifts, and quests look for the tab that sells an offer.
/// </content>
public sealed partial class VIPStore
{
    private static readonly Dictionary<int, VipStoreSubCategoryTypes> s_subcategoryTypeBySlotIds = [];

    // The bytes that the tabs were read from: they are large, and come again with every configuration.
    private static byte[]? s_decodedConfig;

    /// <summary>The tabs in force.</summary>
    public static VipStoreData.Category[] ItemCategoriesData { get; set; } = [];

    private static IAPStoreData StoreConfig => GeneralData.Current.IAPStore;

    /// <summary>Reads the tabs that the server sends; those of the game stand in for damaged ones.</summary>
    public static void UpdateCategories()
    {
        byte[] config = GeneralData.Current.VipStoreConfig;
        if (s_decodedConfig is null || !config.AsSpan().SequenceEqual(s_decodedConfig))
        {
            ItemCategoriesData = Decode(config) ?? VipStoreData.Load()?.Categories ?? [];
            s_decodedConfig = config;
        }

        s_subcategoryTypeBySlotIds.Clear();
        foreach ((_, VipStoreData.Category.SubCategory shelf, VipStoreData.Category.SubCategory.Gift gift) in AllGifts())
        {
            if (StoreConfig.GetSlotBySlotId(gift.SlotId) is not IAPStoreSlot slot)
                continue;

            s_subcategoryTypeBySlotIds.TryAdd(gift.SlotId, shelf.Type);
            foreach ((VipStoreData.Category.SubCategory.Gift.Item shown,
                SecureItemPack award) in gift.ItemsAward.Zip(SlotChecker.GetAwards(slot)))
            {
                shown.Id = award.Id;
                shown.Count = award.Count;
            }
        }
    }

    /// <summary>Also gives every slot on the shelves its state. At the start, and after each new configuration.</summary>
    public static void UpdateStates()
    {
        UpdateCategories();
        foreach ((_, _, VipStoreData.Category.SubCategory.Gift gift) in AllGifts())
        {
            // While the currency stays the same, what has been gained of it counts.
            if (IAPStoreState.Instance.GetState(gift.SlotId, true) is IAPStoreOfferSlotState offer
                && offer.RequiredCurrency != gift.ExtraRequiredCurrencyType)
            {
                offer.RequiredCurrency = gift.ExtraRequiredCurrencyType;
                offer.RequiredCurrencyValue = gift.ExtraRequiredItems;
            }
        }
    }

    /// <summary>The kind of shelf on which a slot of the real-money store stands.</summary>
    public static VipStoreSubCategoryTypes GetSubcategoryTypeBySlotID(int slotId) => s_subcategoryTypeBySlotIds.GetValueOrDefault(slotId);

    /// <summary>Finds the tab and the sub-tab that sell a slot now, as positions among those that aren't hidden.</summary>
    public static bool CanOpenOffer(int offerId, out int category, out int subCategory)
    {
        category = -1;
        subCategory = -1;
        if (IAPStoreState.Instance.GetState(offerId, true) is not { SlotDataBase: { } slot } state
            || (SlotChecker.TryGetCondition(slot, out bool isShown) && !isShown)
            || state is IAPStoreOfferSlotState { HasExpired: true, SlotData.IsTimeLimited: true })
        {
            return false;
        }

        foreach ((int tab, VipStoreData.Category known) in ItemCategoriesData.Where(entry => !entry.Hide).Index())
        {
            foreach ((int shelf, VipStoreData.Category.SubCategory inner) in known.SubCategories.Where(entry => !entry.Hide).Index())
            {
                if (!StoreConditions.HoldsOrIsEmpty(known.ShowCondition) || !StoreConditions.HoldsOrIsEmpty(inner.ShowCondition)
                    || !Array.Exists(inner.Gifts, gift => !gift.Hide && gift.SlotId == offerId
                        && StoreConditions.HoldsOrIsEmpty(gift.CustomCondition)))
                {
                    continue;
                }

                category = tab;
                subCategory = shelf;
                return true;
            }
        }

        return false;
    }

    /// <summary>How many goods can be taken without paying.</summary>
    public static int GetAvailableFreeItemsCount() => ItemCategoriesData.Sum(GetAvailableFreeItemsCount);

    public static int GetAvailableFreeItemsCount(VipStoreData.Category category) =>
        category.Hide ? 0 : category.SubCategories.Sum(GetAvailableFreeItemsCount);

    public static int GetAvailableFreeItemsCount(VipStoreData.Category.SubCategory subCategory) =>
        subCategory.Hide ? 0 : subCategory.Gifts.Count(IsAvailableForFree);

    /// <summary>A gift must say when it can be had: without a condition it would count for ever.</summary>
    public static bool IsAvailableForFree(VipStoreData.Category.SubCategory.Gift gift) =>
        gift.PriceType == VipStoreData.Category.SubCategory.Gift.PriceTypes.PriceReal
        && StoreConfig.GetSlotBySlotId(gift.SlotId) is { Price: FreePrice }
        && StoreConditions.Holds(gift.CustomCondition);

    /// <returns>Null if the server has sent nothing, or nothing that can be read.</returns>
    private static VipStoreData.Category[]? Decode(byte[] config)
    {
        if (config.Length == 0)
            return null;

        try
        {
            return VipStoreData.FromByteArray<VipStoreData.Category[]>(Convert.FromBase64String(Encoding.Latin1.GetString(config)));
        }
        catch (Exception fault)
        {
            KzLog.Error($"The VIP store's goods can't be read, so the built-in ones are sold: {fault}");
            return null;
        }
    }

    private static IEnumerable<(VipStoreData.Category, VipStoreData.Category.SubCategory,
        VipStoreData.Category.SubCategory.Gift)> AllGifts() =>
        from category in ItemCategoriesData
        from subCategory in category.SubCategories
        from gift in subCategory.Gifts
        select (category, subCategory, gift);
}
