// Shell: the window itself.
namespace Game.UI;

/// <summary>The store for patrons.</summary>
public sealed class VIPStore : PlainWindow
{
    public VIPStore() => m_zLayer = 10;

    /// <summary>The goods as the server has them now.</summary>
    public static VipStoreData.Category[] ItemCategoriesData { get; set; } = [];

    /// <summary>Closes the store if it is open.</summary>
    public static new void Close() => UICore.Instance?.ActiveWindows.FirstOrDefault(window => window is VIPStore)?.Close();

    public static void Open() => WindowStack.Create().Push<VIPStore>();

    /// <summary>Opens it at the first shelf of this kind.</summary>
    public static void Open(VipStoreSubCategoryTypes subCategoryType) => Open();

    public static void Open(int categoryIndex, int subCategoryIndex) => Open();

    /// <summary>The kind of shelf on which it sells a slot of the real-money store.</summary>
    public static VipStoreSubCategoryTypes GetSubcategoryTypeBySlotID(int slotId) => VipStoreSubCategoryTypes.Default;

    public static bool TryOpenOffer(int offerId) => false;

    public static bool CanOpenOffer(int offerId) => false;

    /// <summary>How many goods can be taken without paying.</summary>
    public static int GetAvailableFreeItemsCount() => 0;
}
