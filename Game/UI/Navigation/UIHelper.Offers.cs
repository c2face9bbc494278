namespace Game.UI;

// Whoever lacks something is shown the way to get it, and nothing is charged.
public static partial class UIHelper
{
    private const string NOT_ENOUGH = "purchase_not_enough_resources";

    /// <summary>Whether the price can be paid now; if not, the way to what is missing opens.</summary>
    public static bool CheckPriceAndShowOffer(PriceBase price) => price.CanCharge() || ShowOffer(price as ResourcePrice);

    /// <summary>Opens the way to more of the price's currency. Always false, so that it can end a check.</summary>
    public static bool ShowOffer(ResourcePrice? resourcePrice)
    {
        CurrencyType? currency = resourcePrice?.GetResource();
        switch (currency)
        {
            case null:
                Notice.Queue(NOT_ENOUGH);
                break;
            case CurrencyType.Silver:
                ShowSilverOffer(resourcePrice!.Count);
                break;
            case CurrencyType.Gold:
                ModalWindowManager.Instance.AddModalTask<GoldOfferWindow>(window => window.Price = resourcePrice!.Count);
                break;
            case CurrencyType.CrusadeCurrency:
                AskToGo("purchase_crusade_curr_offer", resourcePrice!, GoToCrusade);
                break;
            case CurrencyType.ArenaCurrency:
                AskToGo("purchase_arena_curr_offer", resourcePrice!, () => BackTo<ArenaWindow>());
                break;
            case CurrencyType.GrandArenaCurrency:
                var context = new GrandArenaWindow.Context();
                AskToGo("purchase_grand_arena_curr_offer", resourcePrice!,
                    () => BackTo<GrandArenaWindow>(window => window.CurrentContext = context));
                break;
            case { } other when other == ItemHelper.GetCurrentDynamicCurrency():
                WindowStack.Create().Push<StoreWindow>(window => window.StoreState = PlayerData.Current.EventStoreState);
                new WindowTask<MessageWindow>(window =>
                {
                    window.MessageKey = NOT_ENOUGH;
                    window.Text = TextStorage.GetText("purchase_event_curr_offer",
                        CurrencyData.Get(CurrencyStorage.GetResourceId(other))?.Name, Lacking(resourcePrice!));
                }).Run();
                break;
            case { } other:
                ShowItemOffer(CurrencyStorage.GetResourceId(other), resourcePrice);
                break;
        }

        return false;
    }

    public static void ShowSilverOffer(int price) => ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
    {
        dialog.MessageKey = "purchase_silver_offer";
        dialog.CancelKey = "Button_Cancel";
        dialog.AcceptKey = "purchase_silver_exchanger";
        dialog.SetParams(Lacking(new ResourcePrice(CurrencyType.Silver, price)));
        dialog.OnAcceptClick = () => StatusPanel.PushPopupWindowTask(new WindowTask<ExchangerWindow>());
    });

    /// <summary>Lists where any of the items can be had.</summary>
    /// <param name="showedItemId">The one that the search in the campaign shows.</param>
    /// <param name="showMinCampaignLevel">Says from which level on the campaign drops them.</param>
    public static void ShowItemOffer(int showedItemId, bool showMinCampaignLevel, int[] ids) =>
        ShowItemOffer(showedItemId, ids.Contains, isSearchByCondition: true, showMinCampaignLevel, resourcePrice: null);

    /// <param name="notEnough">Changes nothing: the offer is the same for who only wants more.</param>
    public static void ShowStaminaOffer(bool notEnough)
    {
        EpisodeStates.Instance.UpdateCurrentDate();
        StatusPanel.PushPopupWindowTask(new WindowTask<StaminaPurchaseWindow>());
    }

    public static void ShowNotEnoughRaidTickets() => ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
    {
        dialog.MessageKey = PlayerData.Current.VIPLevel > 0 ? "BriefingWindow_notEnoughRaidTickets"
            : "BriefingWindow_notEnoughRaidTickets_vip0";
        dialog.AcceptText = GetNextVipLevelText();
        dialog.OnAcceptClick = VIPStore.Open;
    });

    public static void ShowExchangerOutOfStockMessage() => ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
    {
        dialog.MessageKey = "ExchangerWindow_OutOfStock";
        dialog.CancelKey = "Button_Cancel";
        dialog.AcceptText = GetNextVipLevelText();
        dialog.OnAcceptClick = VIPStore.Open;
    });

    /// <summary>Names the next VIP level, or the highest for who has reached it.</summary>
    public static string GetNextVipLevelText() =>
        TextStorage.GetText("PurchaseConf_IncreaseVip", Math.Min(PlayerData.Current.VIPLevel + 1, GameParamsStorage.Player.MaxVIPLevel));

    private static void ShowItemOffer(int itemId, ResourcePrice? resourcePrice) =>
        ShowItemOffer(itemId, id => id == itemId, isSearchByCondition: false, showMinCampaignLevel: false, resourcePrice);

    private static void ShowItemOffer(
        int showedItemId, Predicate<int> condition, bool isSearchByCondition, bool showMinCampaignLevel, ResourcePrice? resourcePrice)
    {
        List<ShipSearchShortcut> shortcuts = GetSearchShortcuts(
            HideShortcutMenu,
            condition,
            () => WindowStack.Create().Push<ItemSearchWindow>(search => search.Look(
                "SearchItems_Title", ItemData.Get(showedItemId), isSearchByCondition ? condition : null)),
            showMinCampaignLevel);
        if (shortcuts.Count == 0)
            TellOfItem(showedItemId);
        else
            ShortcutMenuWindow.CreateTask(shortcuts, price: resourcePrice).Run();
    }

    /// <summary>No page sells or pays it: what the item says of itself tells who carries it.</summary>
    private static void TellOfItem(int itemId) => ModalWindowManager.Instance.AddModalTask<MessageWindow>(message =>
    {
        message.MessageKey = NOT_ENOUGH;
        message.IsRefusal = true;
        if (CurrencyData.Get(itemId) is { Desc.Length: > 0 } currency)
            message.Text = $"{TextStorage.GetText(NOT_ENOUGH)}\n\n"
                + TextStorage.GetText("Common_NamedValue", currency.Name, currency.Desc);
    });

    private static int Lacking(ResourcePrice price) => price.Count - PlayerData.Current.Inventory.GetResource(price.GetResource());

    private static void AskToGo(string key, ResourcePrice price, Action go) =>
        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = key;
            dialog.CancelKey = "Button_Cancel";
            dialog.AcceptKey = "Button_Go";
            dialog.OnAcceptClick = go;
            dialog.SetParams(Lacking(price));
        });

    private static void GoToCrusade()
    {
        if (GameCore.Instance?.GameState == GameState.CrusadeMap)
            WindowStack.Instance?.Pop();
        else
            GameStateTransitionTask.Start(GameState.CrusadeMap);
    }

    /// <summary>Whoever came from that page goes back to it instead of opening it twice.</summary>
    private static void BackTo<T>(Action<T>? onShow = null) where T : Window
    {
        if (WindowStack.Create().GetPrevWindowType() == typeof(T))
            WindowStack.Create().Pop();
        else
            WindowStack.Create().Push(onShow);
    }
}
