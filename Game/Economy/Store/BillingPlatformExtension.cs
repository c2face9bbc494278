using System.Globalization;

namespace Game.Economy;

public static class BillingPlatformExtension
{
    /// <summary>The parameter with which the web store learns where the purchase was begun.</summary>
    public const string XSOLLA_STANDALONE_CUSTOM_PARAM_PURCHASE_PLATFORM = "purchasePlatform";

    /// <summary>Makes the ids of services that number their payments alike unique.</summary>
    public static string BuildTransactionKey(this BillingPlatform platform, string transactionId) => platform switch
    {
        BillingPlatform.Xsolla => "xsolla_",
        BillingPlatform.XsollaStandalone => "xsolla_standalone_",
        BillingPlatform.Telegram => "tg_",
        BillingPlatform.Gateline => "gtln_",
        _ => "",
    } + transactionId;

    public static string BuildTransactionKey(this BillingPlatform platform, int transactionId) =>
        platform.BuildTransactionKey(transactionId.ToString(CultureInfo.InvariantCulture));

    /// <summary>Whether payments are made outside the game, which learns of them from the server.</summary>
    public static bool IsRemotePlatform(this BillingPlatform platform) =>
        platform is BillingPlatform.Xsolla or BillingPlatform.Telegram or BillingPlatform.Gateline;
}
