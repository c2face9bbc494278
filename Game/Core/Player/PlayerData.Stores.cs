/*
 * Keeps the saved state of shops, rewards, subscriptions, advertisements and purchases. The
 * StoreState sections are created without a configuration; InitAfterUpdate later gives each one a
 * function that fetches its configuration and a short name. A new shop therefore needs both a
 * property here and a line there.
 */
namespace Game.Core;

// Shops, chests, wheels, subscriptions and gifts.
public sealed partial class PlayerData
{
    [Member(14), Key("conts")] public Containers Containers { get; set; } = new();
    [Member(15), Key("dailyRewardGrid")] public DailyRewardGridState DailyRewardGridState { get; set; } = new();
    [Member(19), Key("exchangerState")] public ExchangerState ExchangerState { get; set; } = new();
    /// <summary>
    /// InitAfterUpdate binds this as "main". The function it passes reads GeneralData.Current when
    /// called, so it follows a configuration that is replaced later.
    /// </summary>
    [Member(32), Key("mainStoreState")] public StoreState MainStoreState { get; set; } = new();
    [Member(33), Key("crusadeStoreState")] public StoreState CrusadeStoreState { get; set; } = new();
    [Member(34), Key("arenaStoreState")] public StoreState ArenaStoreState { get; set; } = new();
    [Member(35), Key("blueprintsStoreState")] public StoreState BlueprintsStoreState { get; set; } = new();
    [Member(38), Key("subscriptions")] public SubscriptionStates Subscriptions { get; set; } = new();
    /// <summary>
    /// First of five vendors, bound as "dn"; the others are "dn2" to "dn5". Each has its own member
    /// number, key and configuration, so their states stay apart.
    /// </summary>
    [Member(41), Key("dreadnoughtVendorState")] public StoreState DreadnoughtVendorState { get; set; } = new();
    [Member(44), Key("daily_newbies_reward_state")] public DailyNewbiesRewardsState DailyNewbiesRewardState { get; set; } = new();
    [Member(45),
        Key("first_gold_purchase_rewards_state")] public FirstGoldPurchaseRewardsState FirstGoldPurchaseRewardsState { get; set; } = new();
    /// <summary>
    /// Empty in a new record, so looking up a state must allow for finding none.
    /// </summary>
    [Member(228), Key("adStates")] public List<GameAds.State> AdStates { get; set; } = [];
    [Member(240), Key("grandArenaStoreState")] public StoreState GrandArenaStoreState { get; set; } = new();
    [Member(243), Key("eventStoreState")] public StoreState EventStoreState { get; set; } = new();
    [Member(251), Key("clanStoreState")] public StoreState ClanStoreState { get; set; } = new();
    [Member(254), Key("dreadnoughtVendorState2")] public StoreState DreadnoughtVendorState2 { get; set; } = new();
    [Member(255), Key("dreadnoughtVendorState3")] public StoreState DreadnoughtVendorState3 { get; set; } = new();
    [Member(256), Key("dreadnoughtVendorState4")] public StoreState DreadnoughtVendorState4 { get; set; } = new();
    [Member(257), Key("dreadnoughtVendorState5")] public StoreState DreadnoughtVendorState5 { get; set; } = new();
    [Member(260), Key("dynamic_event_store_state")] public StoreState DynamicEventStoreState { get; set; } = new();
    [Member(261), Key("transaction_history")] public IAPTransactionHistory IAPTransactionHistory { get; set; } = new();
    [Member(403), Key("roulette_states_storage")] public RouletteStateStorage RouletteStateStorage { get; set; } = new();

    /// <summary>
    /// Holds DateTime.MinValue until it is first assigned, which lies before any real showing. The
    /// nameof ties the attribute to TimeManager.CurrentTime, so renaming that member is checked at
    /// compile time.
    /// </summary>
    [Member(1020), Key("date_of_last_showing_firmware_offer"), Moment(nameof(TimeManager.CurrentTime))]
    public DateTime DateOfLastShowingFirmwareOffer { get; set; }
}
