/*
 * Works out how an offer's banner looks: whether its content pictures exist, which background lies
 * behind them and which colour goes with it. The background path comes either from the offer's own
 * BackgroundIcon or from a list that the offers window holds, chosen by blueprint flag and banner
 * mode. The colour is found separately, from BackgroundColor or else by the name in
 * BackgroundIcon, so it doesn't depend on the window's choice.
 */
namespace Game.Data;

// What the banner of an offer looks like.
public sealed partial class IAPStoreOfferSlot
{
    private const string BACKGROUND_PATH = "offers/backgrounds/{0}";

    /// <summary>
    /// Must stay above the table: static fields are initialised in textual order, so further down
    /// it would still be a default Color when the table reads it.
    /// </summary>
    private static readonly Color s_green = PlexiText.ParseColor("8BA870", 0);

    private static readonly Dictionary<string, Color> s_backgroundColors = new()
    {
        ["offer_bg_default"] = s_green,
        ["offert_bg_02"] = Color.red,
        ["offert_bg_03"] = Color.cyan,
        ["offert_bg_04"] = Color.red,
        ["offert_bg_07"] = Color.cyan,
        ["offert_bg_08"] = Color.cyan,
        ["offert_bg_09"] = Color.red,
        ["offert_screen_12apr"] = Color.cyan,
        ["offert_screen_12apr_2"] = Color.cyan,
        ["offert_screen_12apr_3"] = Color.cyan,
        ["remote/offert_screen_12apr_3"] = Color.cyan,
        ["offert_bg_13"] = Color.cyan,
        ["offert_bg_15"] = Color.cyan,
        ["offert_bg_16"] = Color.cyan,
        ["offert_bg_17"] = Color.cyan,
        ["offert_bg_18"] = Color.cyan,
        ["offert_bg_ny"] = Color.cyan,
        ["remote/offert_screen10_moon"] = Color.cyan,
        ["offer_bg_secret_deal"] = Color.cyan,
    };

    /// <summary>Whether the banner's pictures exist. An offer without its picture doesn't exist for the game.</summary>
    public bool IsValidTexture => MBannerMode == BannerMode.Off ||
        (UITexture.IsTextureExist(GetContentPath(ContentIcon1)) &&
            (MBannerMode != BannerMode.DoubleItem || UITexture.IsTextureExist(GetContentPath(ContentIcon2))));

    public static string GetContentPath(string icon) => $"offers/content/{icon}";

    /// <summary>Whether a content picture shows a ship.</summary>
    public static bool IsShipIcon(string icon) =>
        HeroStorage.Instance.Items.Any(ship => ship.InternalName == icon) || icon.EndsWith("_ship", StringComparison.OrdinalIgnoreCase);

    public static string GetDefaultBackgroundPath() => string.Format(BACKGROUND_PATH, "offer_bg_default");

    /// <summary>
    /// An explicit colour wins; a BackgroundIcon that the table doesn't list, the empty one
    /// included, gives white.
    /// </summary>
    public Color GetBackgroundColor() => string.IsNullOrEmpty(BackgroundColor)
        ? s_backgroundColors.GetValueOrDefault(BackgroundIcon, Color.white)
        : PlexiText.ParseColor(BackgroundColor, 0);

    public string GetBackgroundPath(bool isBlueprint)
    {
        if (IsManualBackground)
            return string.Format(BACKGROUND_PATH, BackgroundIcon);

        // Without a game core or a session the comparison with null is false, so the ordinary
        // window is asked.
        return GetBackgroundPath(isBlueprint, GameCore.Instance?.Session?.ABGroup == ABTestGroup.B
            ? UICore.Instance.GetWindow<IAPStoreOffersWindowGroupB>()
            : UICore.Instance.GetWindow<IAPStoreOffersWindow>());
    }

    /// <summary>One of the window's backgrounds, always the same for the same offer.</summary>
    public string GetBackgroundPath(bool isBlueprint, IAPStoreOffersWindow window)
    {
        // The blueprint arm comes first, so it overrides every banner mode.
        IReadOnlyList<string> icons = MBannerMode switch
        {
            _ when isBlueprint => window.BackgroundsIconsForBlueprintBanner,
            BannerMode.Off => window.BackgroundsIconsForEmptyBanner,
            BannerMode.Item => window.BackgroundsIconsForShipBanner,
            BannerMode.Subscription => window.BackgroundsIconsForSubscriptionBanner,
            BannerMode.DoubleItem => window.BackgroundsIconsForDoubleShipBanner,
            _ => ["offert_bg_13"],
        };
        // Slot 17 with 5 icons takes index 2. Changing a list's length or order therefore gives
        // existing offers other pictures. The count check also prevents a remainder by zero.
        return icons.Count == 0 ? GetDefaultBackgroundPath() : string.Format(BACKGROUND_PATH, icons[SlotId % icons.Count]);
    }
}
