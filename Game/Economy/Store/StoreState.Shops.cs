/*
 * Links shop ids to the names used in reports and keeps the registry of bound states. Init in the
 * main part sets StoreId and enters the state in s_idToStore; from then on ShopType and
 * PromoShopType look their names up by that id. Purchase passes ShopType to InnerPurchase.Pay.
 */
namespace Game.Economy;

/// <content>The fourteen shops, by id, and their names in reports.</content>
public sealed partial class StoreState
{
    public const string s_mainStoreId = "main";
    public const string s_crusadeStoreId = "crusade";
    public const string s_arenaStoreId = "arena";
    public const string s_bpStoreId = "bp";
    public const string s_grandArenaStoreId = "grarena";
    public const string s_eventStoreId = "evt";
    /// <summary>
    /// Purchase compares StoreId with this id and, on a match, shows the bought goods in a modal
    /// window.
    /// </summary>
    public const string s_skinPartStoreId = "sp";
    public const string s_clanStoreId = "cln";
    public const string s_dnVendorId = "dn";
    public const string s_dnVendorId2 = "dn2";
    public const string s_dnVendorId3 = "dn3";
    public const string s_dnVendorId4 = "dn4";
    public const string s_dnVendorId5 = "dn5";
    public const string s_dynamicEventId = "dynamicEvent";

    /// <summary>
    /// GetSlotState, IsSlotUnlocked and UnlockSlot turn this id away before any lookup, so no
    /// configured slot may use -1.
    /// </summary>
    private const int NO_SLOT = -1;

    // The shop for blueprints reports nothing.
    private static readonly Dictionary<string, (string Shop, string Promo)> s_shopTypes = new()
    {
        [s_mainStoreId] = ("silver_shop", "silver_shop_promo"),
        [s_crusadeStoreId] = ("crusade_shop", "crusade_shop_promo"),
        [s_arenaStoreId] = ("arena_shop", "arena_shop_promo"),
        [s_grandArenaStoreId] = ("grand_arena_shop", "grand_arena_shop_promo"),
        [s_eventStoreId] = ("event_shop", "event_shop_promo"),
        [s_skinPartStoreId] = ("skin_part_shop", "skin_part_shop_promo"),
        [s_clanStoreId] = ("clan_shop", "clan_shop_promo"),
        [s_dnVendorId] = ("dreadnought_shop", "dreadnought_shop_promo"),
        [s_dnVendorId2] = ("dreadnought_shop2", "dreadnought_shop_promo2"),
        [s_dnVendorId3] = ("dreadnought_shop3", "dreadnought_shop_promo3"),
        [s_dnVendorId4] = ("dreadnought_shop4", "dreadnought_shop_promo4"),
        [s_dnVendorId5] = ("dreadnought_shop5", "dreadnought_shop_promo5"),
        [s_dynamicEventId] = ("dynamic_shop", "dynamic_shop_promo"),
    };

    // A record that takes the place of another brings states of its own, which replace these.
    private static readonly Dictionary<string, StoreState> s_idToStore = [];

    /// <summary>
    /// A live view, not a copy: a shop appears once its Init has run, and a later state with the
    /// same id takes its place.
    /// </summary>
    public static IReadOnlyDictionary<string, StoreState> GetAvailableStores => s_idToStore;

    /// <summary>
    /// Null before Init and for an id without an entry, such as "bp".
    /// </summary>
    private string? ShopType =>
        StoreId != null && s_shopTypes.TryGetValue(StoreId, out (string Shop, string Promo) names) ? names.Shop : null;
    /// <summary>
    /// Looked up rather than built from ShopType, because the number comes last: "dn3" gives
    /// "dreadnought_shop3" but "dreadnought_shop_promo3".
    /// </summary>
    private string? PromoShopType =>
        StoreId != null && s_shopTypes.TryGetValue(StoreId, out (string Shop, string Promo) names) ? names.Promo : null;
}
