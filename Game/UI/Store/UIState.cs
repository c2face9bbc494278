namespace Game.UI;

/// <summary>The store in which the last real money was spent: whoever closes the mail with the goods returns to it.</summary>
public static class UIState
{
    static UIState() => AccountScope.OnEnd(static () =>
    {
        LastIAPPurchaseWindowType = IAPWindowTypes.None;
        LastVipStoreCategoryIndex = 0;
        LastVipStoreSubCategoryIndex = 0;
    });

    public enum IAPWindowTypes { None = 0, DailySpecialPacks = 1, FirstPurchaseDailyRewards = 2, VipStore = 3 }

    public static IAPWindowTypes LastIAPPurchaseWindowType { get; set; }
    public static int LastVipStoreCategoryIndex { get; set; }
    public static int LastVipStoreSubCategoryIndex { get; set; }

    public static void ReopenLastPurchaseWindow()
    {
        switch (LastIAPPurchaseWindowType)
        {
            case IAPWindowTypes.DailySpecialPacks:
                DailySpecialPacksWindow.Open();
                break;
            case IAPWindowTypes.FirstPurchaseDailyRewards:
                FirstPurchaseDailyRewardsWindow.Open();
                break;
            case IAPWindowTypes.VipStore:
                VIPStore.Open(LastVipStoreCategoryIndex, LastVipStoreSubCategoryIndex);
                break;
        }
    }
}
