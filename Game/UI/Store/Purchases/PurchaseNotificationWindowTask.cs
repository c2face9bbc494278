/*
 * Opens the purchase window with either a message or a plain list of items, and for a message
 * decides where the player goes afterwards. GetWayBack makes that choice while the task is
 * constructed, and the callback it returns opens the store on completion. A list of items, or a
 * message without a context, gets no way back.
 */
namespace Game.UI;

/// <summary>Shows what one purchase has brought, and then leads back to the store that sold it.</summary>
public sealed class PurchaseNotificationWindowTask : WindowTask<PurchaseNotificationWindow>
{
    /// <summary>
    /// Sets both properties, so that a value left from another task can't show through.
    /// </summary>
    public PurchaseNotificationWindowTask(PurchaseNotificationMessage message) : base(
        window => (window.Message, window.CustomItems) = (message, null))
    {
        Message = message;
        if (message.Context is { SlotId: var slotId })
            OnCompletedCallback = GetWayBack(slotId);
    }

    /// <summary>For what the player has already.</summary>
    public PurchaseNotificationWindowTask(List<SecureItemPack> items) : base(
        window => (window.Message, window.CustomItems) = (null, items)) =>
        CustomItems = items;

    public PurchaseNotificationMessage? Message { get; }
    public List<SecureItemPack>? CustomItems { get; }

    private static Action<TaskBase>? GetWayBack(int slotId)
    {
        // The first match wins: daily packs, then the slot last noted for the VIP store, then a
        // free gift.
        if (GeneralData.Current.RemoteConfig.StandaloneDailySpecialPackSlotIDs.Contains(slotId))
            return _ => DailySpecialPacksWindow.Open();

        if (UIState.LastVipStoreSlotId == slotId)
        {
            // Used up when the task is built, so one noted slot leads back once; the category
            // indices are read only when the callback runs.
            UIState.LastVipStoreSlotId = 0;
            return _ => VIPStore.Open(UIState.LastVipStoreCategoryIndex, UIState.LastVipStoreSubCategoryIndex);
        }

        VipStoreSubCategoryTypes type = VIPStore.GetSubcategoryTypeBySlotID(slotId);
        // A free slot leads back only if it has a subcategory of its own; all else returns null,
        // and no store opens.
        bool isGift = GeneralData.Current.IAPStore.GetSlotBySlotId(slotId) is IAPStoreSlot { Price: FreePrice };
        return isGift && type != VipStoreSubCategoryTypes.Default ? _ => VIPStore.Open(type) : null;
    }
}
