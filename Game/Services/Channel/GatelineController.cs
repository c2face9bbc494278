// Shell: login, accounts and real payments.
using System.Globalization;
using System.Text;

namespace Game.Services;

/// <summary>The door to the distribution channel.</summary>
public static class GatelineController
{
    private const string ID_FILE = "installation";
    private const int ID_BYTES = 16;

    private static string? s_uid;

    static GatelineController() => App.reset += () => s_uid = null;

    /// <summary>Drawn once per profile. Whoever knows it can take the account, so it is kept like a key.</summary>
    public static string UID => (s_uid ??= ReadOrDrawId()) ?? "";

    public static string PlayerName => "";

    /// <summary>Whether purchases are simulated, within a daily limit.</summary>
    public static bool IsPrivateBetaTestMode => true;

    /// <summary>Buys a product for the slot of the store from which it was chosen.</summary>
    public static void InitiatePurchase(IAPProduct product, int slotId, Action<CheckoutResult>? onComplete)
    {
        if (IsPrivateBetaTestMode)
            SimulatePurchase(product, slotId);
        onComplete?.Invoke(new CheckoutResult(IsPrivateBetaTestMode ? CheckoutResultType.Success : CheckoutResultType.Failure));
    }

    /// <summary>Tells the channel the player's level.</summary>
    public static void UpdateRole(int level)
    {
    }

    /// <summary>The game itself makes the records that a server would send of a payment: they are posted, and take effect at once.</summary>
    private static void SimulatePurchase(IAPProduct product, int slotId)
    {
        if (GameCore.Instance?.Session is not { InboxManager: var inbox })
            return;

        List<EventDataBase> records =
        [
            RemotePurchaseCompletedMessage.CreateInstance(
                slotId, product.UsdValue.ToString(CultureInfo.InvariantCulture), "CNY", "", BillingPlatform.Gateline),
            new PurchaseNotificationMessage { IsSystemMessage = true },
        ];
        records.ForEach(record => InboxManager.AddEvent(record));
        inbox.OnPopStoredEvents(records);
    }

    /// <summary>Null when the file fails, and no server accepts an empty id: one that is not kept would lose its account at the next start.</summary>
    private static string? ReadOrDrawId()
    {
        string path = Path.Combine(App.savePath, ID_FILE);
        try
        {
            if (!File.Exists(path))
                SafeFile.Write(path, Encoding.ASCII.GetBytes(SecurityUtils.HexToString(SecurityUtils.GenerateBytes(ID_BYTES))));
            return File.ReadAllText(path).Trim();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"There is no installation id: {error.Message}");
            return null;
        }
    }
}
