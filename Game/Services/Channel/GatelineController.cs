// Shell: login and real purchases; every purchase is refused so far.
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

    /// <summary>Who settles a purchase, given the product and the store slot.</summary>
    public static Func<IAPProduct, int, CheckoutResult> Checkout { get; set; } = (_, _) => new CheckoutResult(CheckoutResultType.Failure);

    public static void InitiatePurchase(IAPProduct product, int slotId, Action<CheckoutResult>? onComplete)
    {
        CheckoutResult result = Checkout(product, slotId);
        onComplete?.Invoke(result);
    }

    /// <summary>Tells the channel the player's name and level.</summary>
    public static void UpdateRole()
    {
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
