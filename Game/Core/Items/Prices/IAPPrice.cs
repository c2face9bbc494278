/*
 * Resolves a server product id against the loaded configuration and hands the purchase to
 * GatelineController. A charge needs a known product, a pending slot id from the player's record
 * and, in the private beta test mode, room under the simulated limit; otherwise the callback gets
 * a failure at once. The web store is a separate path, which sends the player to a configured link
 * and charges nothing here.
 */
namespace Game.Core;

/// <summary>A product of the real-money store. The store answers later, through the callback.</summary>
public sealed partial class IAPPrice : PriceBase
{
    [Member(1), Key("srvProdId")] public int ServerProductId { get; set; }

    public override bool IsSync => false;

    private static ClientConfig Config => PlayerSession.Config;

    /// <summary>Whether the server sends this player to the web store instead.</summary>
    public static bool IsXSolla() =>
        new Expression(Config.RedirectPurchaseToExternalSourceCondition).EvaluateToBool(ClientExpressionContext.Instance);

    /// <summary>The link with the player's id added; null unless it is an absolute http or https address.</summary>
    public static string? GetWebStoreAddress(string link, int clientId)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out Uri? uri) || (uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps))
            return null;

        // An existing query is kept and extended, and the fragment stays last: with id 7, a link
        // ending in ?a=1#top ends in ?a=1&user-id=7#top. A lone question mark counts as no query.
        string query = uri.Query.Length > 1 ? uri.Query + "&" : "?";
        return $"{uri.GetLeftPart(UriPartial.Path)}{query}user-id={clientId}{uri.Fragment}";
    }

    public override IAPPrice Clone() => this;

    public override bool CanCharge() => true;

    public IAPProduct? GetIAPProduct()
    {
        IAPProduct? product = GeneralData.Current.IAPProductsData.Products.Find(product => product.ServerProductId == ServerProductId);
        if (product == null)
            KzLog.Error($"Couldn't find product for server product id {ServerProductId}");
        return product;
    }

    public int GetTier() => GetIAPProduct()?.StoreTier ?? 0;

    public override string GetPriceString(int discount = 0) =>
        GetIAPProduct() is { } product ? TextStorage.GetText("VipStore_PriceFormat", product.UsdValue) : "";

    /// <summary>The store's own price, which the client never learns.</summary>
    public (decimal Amount, string CurrencyCode) GetPriceAndCurrencyType() => (-1, "Invalid");

    public override void Charge(Action<CheckoutResult>? onComplete)
    {
        // The tests run from left to right and stop at the first that fails, so an unknown product
        // uses up no slot.
        if (GetIAPProduct() is { } product && TryTakePendingSlot(out int slotId) && IsWithinSimulatedLimit(product))
            GatelineController.InitiatePurchase(product, slotId, onComplete);
        else
            onComplete?.Invoke(new CheckoutResult(CheckoutResultType.Failure));
    }

    private static void OpenWebStore()
    {
        EventManager.SendPurchaseRedirectDetailsTriggered();
        string link = Config.RedirectPurchaseToExternalButtonLink.GetStringForCurrentLanguage();
        if (GetWebStoreAddress(link, PlayerSession.ClientId) is { } address)
            App.OpenUrl(address);
        else
            KzLog.Error($"The web store's link \"{link}\" is no http or https address");
    }

    private static bool TryTakePendingSlot(out int slotId)
    {
        List<int> pending = PlayerData.Current.PendingIAPStack;
        slotId = pending.FirstOrDefault();
        // On an empty list the id is 0 by default, and only the failed removal tells that from a
        // real slot 0.
        if (pending.Remove(slotId))
            return true;

        KzLog.Error("Can't get purchase slot id!");
        return false;
    }

    private static bool IsWithinSimulatedLimit(IAPProduct product)
    {
        // Outside the test mode, and for products without a positive price, no limit applies.
        if (!GatelineController.IsPrivateBetaTestMode || product.UsdValue <= 0)
            return true;

        PlayerData player = PlayerData.Current;
        player.InvalidateSimulatedBalance();
        int limit = Config.PrivateBetaTestModeDailySimulatedIAPBalanceLimit;
        // Reaching the limit exactly is allowed: with 90 spent and a limit of 100, a product of 10
        // passes and one of 11 doesn't.
        if ((long)player.SimulatedSpentIAPBalance + product.UsdValue <= limit)
            return true;

        KzLog.Error($"[Private beta test] IAP purchase is not allowed, because simulated balance ({player.SimulatedSpentIAPBalance}) " +
            $"limit ({limit}) will be reached if product with the price {product.UsdValue} is purchased");
        return false;
    }
}
