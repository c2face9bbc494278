namespace Game.UI;

/// <summary>How every offer is bought and reported, whichever window shows it.</summary>
public static class OfferSale
{
    private const string LOBBY = "lobby_offers";

    private static IAPStoreState Store => IAPStoreState.Instance;

    /// <summary>Reports what the player does with an offer; null when there was none to show.</summary>
    public static void Report(string action, IAPStoreOfferSlot? offer)
    {
        (string? storeId, int serverId) = GetProduct(offer);
        EventManager.SendOfferAction(action, storeId, serverId, offer?.SlotId ?? -1);
    }

    /// <summary>Reports that an offer has come up by itself.</summary>
    public static void ReportTriggered(IAPStoreOfferSlot? offer)
    {
        (string? storeId, int serverId) = GetProduct(offer);
        EventManager.SendOfferTriggered(LOBBY, storeId, serverId, offer?.SlotId ?? -1);
    }

    /// <summary>
    /// Buys an offer. While its payment is on its way, the lobby opens no other; when the player declines or the payment fails, it does
    /// again.
    /// </summary>
    /// <param name="close">Closes the offer's own windows, before anything else opens; null leaves them open.</param>
    public static void Buy(IAPStoreOfferSlot offer, Action? close, Action? onStarted = null, Action? onPaid = null, Action? onFailed = null)
    {
        Report("offers_buy", offer);
        if (!offer.Price.CanCharge())
        {
            // Without a store there is nothing to say; without the currency there is a way to more of it.
            if (offer.Price is IAPPrice)
                return;

            close?.Invoke();
            UIHelper.CheckPriceAndShowOffer(offer.Price);
            return;
        }

        Store.IsByuingProcessActive = true;
        close?.Invoke();
        new SlotPurchase(offer)
        {
            OnStarted = onStarted,
            OnPaid = () =>
            {
                // What real money has paid is on its way until its mail arrives.
                if (offer.Price is not IAPPrice)
                    Release();
                onPaid?.Invoke();
            },
            OnFailed = onFailed,
            OnGivenUp = Release,
        }.Queue();
    }

    /// <summary>The first ship ticket in what an offer sells.</summary>
    public static HeroTicketData? FindShip(IAPStoreOfferSlot offer) => offer.Item.ItemData is ItemBundleData bundle
        ? bundle.Items.Select(entry => HeroTicketData.Get(entry.ItemId)).FirstOrDefault(ticket => ticket is not null)
        : null;

    /// <summary>A limit's text, with the number of purchases in it. The server's text may hold any other brace.</summary>
    public static void ShowLimit(UILabel label, IAPStoreOfferSlotState state)
    {
        string text = state.SlotData?.Desc.FindStringForCurrentLanguage() ?? "";
        label.obj.SetActive(text.Length > 0);
        label.text = text.Replace("{0}", Figures.Grouped(state.PurchaseCount));
    }

    /// <summary>How long an offer lasts; nothing for one without an end.</summary>
    public static void ShowTimer(UILabel? label, IAPStoreOfferSlotState? state)
    {
        bool isLimited = state is not null && TimersInfo.TimerExists(state.TimerId);
        label?.obj.SetActive(isLimited);
        if (isLimited)
            label?.SetTextById("StoreOffers_Timer_new",
                TimeFormatter.GetTimerString(TimersInfo.SecondsLeftOnTimer(state!.TimerId) - 1));
    }

    /// <param name="usual">What the title says to everybody else; null for the offer's name.</param>
    /// <returns>A game master sees the offer's name and number.</returns>
    public static string GetTitle(IAPStoreOfferSlot offer, string? usual = null)
    {
        string name = offer.Name.GetStringForCurrentLanguage();
        return GameCore.Instance?.Session?.HasGMPerk(GameMasterPerks.VisibleIds) == true
            ? $"{name}_SlotId: {Figures.Id(offer.SlotId)}"
            : usual ?? name;
    }

    private static void Release()
    {
        Store.IsByuingProcessActive = false;
        IAPStoreState.OnOffersViewed?.Invoke();
    }

    private static (string? StoreId, int ServerId) GetProduct(IAPStoreOfferSlot? offer) =>
        (offer?.Price as IAPPrice)?.GetIAPProduct() is { } product ? (product.StoreProductId, product.ServerProductId) : ("", -1);
}
