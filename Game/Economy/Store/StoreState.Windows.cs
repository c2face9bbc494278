namespace Game.Economy;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
public sealed partial class StoreState
{
    /// <summary>The skin shop's own window has no room to show them.</summary>
    private static void ShowSkinParts(List<SecureItemPack> items) =>
        ModalWindowManager.Instance.AddModalTask(new PurchaseNotificationWindowTask(items), ModalWindowManager.s_exceptBattlePredicate);
}
