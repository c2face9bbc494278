namespace Game.UI;

/// <summary>Buying an avatar or a frame, and finding out where else to get it.</summary>
public static class PickActions
{
    private const CurrencyType CURRENCY = CurrencyType.Gold;

    private static PlayerData Player => PlayerData.Current;

    public static ResourcePrice GetPrice(ItemData item, CurrencyType currency = CURRENCY) => new(currency, item.SellingPrice);

    /// <summary>Asks before the gold is spent.</summary>
    public static void ShowConfirmationWindow(ItemData item, Action onBought)
    {
        var pack = new ItemPackWithPrice(item.Id, item.SellingCount, GetPrice(item));
        ModalWindowManager.Instance.AddModalTask<StoreConfirmationWindow>(window =>
        {
            window.Slot = new StoreSlotState(0, pack);
            window.OnAccept = () =>
            {
                if (BuyItem(item, CURRENCY))
                    onBought();
            };
        });
    }

    /// <summary>Leads to the places that give the item, or says in the given words that there are none.</summary>
    /// <param name="item">What is wanted.</param>
    /// <param name="notFoundText">Ready for a label.</param>
    /// <param name="onShortcut">Closes what stands in the way of the place.</param>
    public static void ShowSearchWindow(ItemData item, string notFoundText, Action onShortcut)
    {
        List<UIHelper.ShipSearchShortcut> shortcuts = UIHelper.GetSearchShortcuts(
            onShortcut,
            id => id == item.Id,
            () => WindowStack.Create().Push<ItemSearchWindow>(window => window.Look("SearchItems_Title", ItemData.Get(item.Id))),
            showMinCampaignLevel: false);
        if (shortcuts.Count > 0)
            ModalWindowManager.Instance.AddModalTask(ShortcutMenuWindow.CreateTask(shortcuts));
        else
            ModalWindowManager.Instance.AddModalTask<MessageWindow>(window => window.Text = notFoundText);
    }

    /// <summary>The words for an avatar or a frame that no place gives: a title may bring it.</summary>
    public static string GetNotFoundText(string kind, string whereToGet, PlayerTitleData? title) =>
        !string.IsNullOrEmpty(whereToGet) ? whereToGet
        : title is null ? TextStorage.GetText($"NotFound{kind}")
        : TextStorage.GetText($"NotFoundTitle{kind}", title.Name);

    public static bool BuyItem(ItemData item, CurrencyType currency)
    {
        if (!UIHelper.CheckPriceAndShowOffer(GetPrice(item, currency)))
            return false;

        var pack = new SecureItemPack(item.Id);
        if (!BuyItemPack(pack, currency))
        {
            Notice.Queue("purchase_not_enough_resources");
            return false;
        }

        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ShopPurchase);
        ModalWindowManager.Instance.AddModalTask(new PurchaseNotificationWindowTask([pack]));
        return true;
    }

    /// <returns>Whether the pack is paid, and the player's.</returns>
    public static bool BuyItemPack(SecureItemPack? pack, CurrencyType currency)
    {
        if (pack?.ItemData is not { } item
            || new ResourcePrice(currency, pack.Count * item.SellingPrice).Charge().ResultType != CheckoutResultType.Success)
            return false;

        Player.Inventory.AddRange([pack]);
        DataSync.CommitAll();
        return true;
    }
}
