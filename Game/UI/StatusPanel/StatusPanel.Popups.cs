namespace Game.UI;

// The pages that replace one another instead of piling up.
public sealed partial class StatusPanel
{
    private static readonly HashSet<Type> s_popupWindows =
    [
        typeof(GoldStoreWindow), typeof(ExchangerWindow), typeof(QuestsWindow), typeof(StoreWindow), typeof(VipPrivilegesWindow),
        typeof(IAPStoreOffersWindow), typeof(IAPStoreOffersWindowGroupB), typeof(AchievementsWindow), typeof(RaidResultWindow),
        typeof(CrusadeRaidResultWindow), typeof(ChallengeWindow), typeof(StaminaPurchaseWindow), typeof(PromoCodeWindow),
            typeof(FriendWindow),
        typeof(LeaderboardsWindow), typeof(RulesWindow), typeof(InventoryWindow), typeof(ResourceContextPurchaseWindow),
        typeof(WebStorePromoOfferWindow), typeof(SubscriptionInfoWindow),
    ];

    /// <summary>Opens a page in the place of the one that was opened so before. Only the pages listed here open this way.</summary>
    public static void PushPopupWindowTask(WindowTask task)
    {
        if (!s_popupWindows.Contains(task.WindowType))
        {
            KzLog.Error($"{task.WindowType.Name} doesn't open this way: add it to {nameof(s_popupWindows)}, or call WindowStack.Push");
            return;
        }

        var stack = WindowStack.Create();
        stack.RemoveAll(open => s_popupWindows.Contains(open.WindowType));
        stack.Push(task);
    }

    public static void PushIapStoreWindowTask() => VIPStore.Open();
}
