namespace Game.UI;

/// <summary>The store in which the player has bought last: whoever closes the mail or the pop-up with the goods returns to it.</summary>
public static class UIState
{
    static UIState() => AccountScope.OnEnd(static () =>
    {
        LastIAPPurchaseWindowType = IAPWindowTypes.None;
        LastVipStoreCategoryIndex = 0;
        LastVipStoreSubCategoryIndex = 0;
        LastVipStoreSlotId = 0;
    });

    public enum IAPWindowTypes { None = 0, DailySpecialPacks = 1, FirstPurchaseDailyRewards = 2, VipStore = 3 }

    public static IAPWindowTypes LastIAPPurchaseWindowType { get; set; }
    public static int LastVipStoreCategoryIndex { get; set; }
    public static int LastVipStoreSubCategoryIndex { get; set; }

    /// <summary>What was last bought there without real money: a pop-up hands it over, not the page of mails.</summary>
    public static int LastVipStoreSlotId { get; set; }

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
