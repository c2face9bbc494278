/*
 * Checks the saved form of each listed record type against a table written by hand. For each type,
 * reflection collects the members that carry a MemberAttribute and writes out their number, their
 * key and the value they have in a new record; the resulting line must equal the one in the table.
 * A changed number, key or starting value, or a numbered member added or removed, therefore fails
 * the case of its type. Cases feeds the table to the test, ValueInNewRecord reads the values and
 * Describe turns them into text.
 */
using System.Globalization;
using System.Reflection;

namespace Tests;

/// <summary>A save knows its members by number and the server knows them by key, so neither may ever change.</summary>
public sealed class SavedFormTests : EngineTest
{
    // Number, key, value in a new record; an object or a list stands for itself.
    private static readonly (Type Type, string Members)[] s_records =
    [
        (typeof(PurchaseContextBase), "1 compl False, 2 serverId 0, 3 storeId null, 4 purchaseSource null"),
        (typeof(ItemsPurchaseContext), "1 items [], 2 vipExp 0, 3 storeSlotId -1"),
        (typeof(SubscriptionPurchaseContext), "1 items [], 2 oneTimeItems [], 3 vipExp 0, 4 storeSlotId -1, 5 days 0, 6 is_auto False, " +
            "7 is_valentine False, 8 is_firmware False, 9 firmwareBoost 0, 10 subscription_state_id -1"),
        (typeof(IAPTransactionHistory),
            "1 transaction_history [], 2 transaction_history_received False, 3 transaction_dates_by_srv_product_id []"),
        (typeof(IAPStoreState), "3 regularList [], 4 offerList [], 6 contextList [], 7 io_sh_ts []"),
        (typeof(IAPStoreSlotState), "1 id 0, 3 purchaseCount 0, 4 asyncPendTs 0, 5 lastPurchTs 0"),
        (typeof(IAPStoreOfferSlotState), "1 hasExpired False, 2 isUnlocked False, 3 isNew False, 4 lastUnlockTs 0, 5 lastExpTs 0, " +
            "6 intelItems null, 7 requiredCurrency ClanBossLife, 8 requiredCurrencyValue -1"),
        (typeof(IntelOfferData), "1 res [], 2 ships [], 3 ships_nn []"),
        (typeof(IntelOfferShip), "1 id 0, 2 priority 0"),
        (typeof(StoreState), "1 slots [], 2 unlockedSlots [], 3 refreshCount 0, 4 psl StorePromoSlotState"),
        (typeof(StoreSlotState), "1 id -1, 2 item null, 3 isSold False"),
        (typeof(StorePromoSlotState), "1 i [], 2 p ResourcePrice, 3 d 0"),
        (typeof(ExchangerState), "1 counter 0"),
        (typeof(Containers), "2 states []"),
        (typeof(ContainerState), "1 position Left, 3 purchaseCountForShip 0, 4 purchaseCountForPremium 0, 5 freeCount 0, " +
            "6 purchaseCount 0, 7 eventServerId -1, 8 prem_rev 0, 9 rotation_state RotationState"),
        (typeof(ContainerState.RotationState), "1 current_config_position_index 0, 2 change_config_timestamp 0, 3 config_revision 0"),
        (typeof(RouletteStateStorage),
            "1 roulette_states_daily_limited RouletteStateLimitedList, 2 roulette_states_limited RouletteStateLimitedList"),
        (typeof(RouletteState), "0 event_id -1, 1 config_id -1, 2 power_panel_state PowerPanelState, 3 last_spin_angle 90, " +
            "4 next_reward_id -1, 5 next_reward_received False, 6 reward_additional_weights RouletteStateRewardsWeights, " +
            "7 total_spins_amount 0, 8 history_reward_received False, 9 notification_showed_ts 0, 10 player_notified False, " +
            "11 adventure_tries_handler PurchasableTryHandler, 12 total_awards_amount 0"),
        (typeof(RouletteStateRewardsWeights), "0 reward_additional_weights []"),
        (typeof(PowerPanelState), "0 current_steps_count 0, 1 time_to_reset 0"),
        (typeof(BattlepassState), "1 level 1, 2 exp 0, 3 has_premium False, 4 claimed_level 0, 5 current_season_id 0, " +
            "6 \u0441laimed_levels null, 7 \u0441laimed_premium_levels null, 8 notification_showed_ts 0, 9 player_notified False, " +
            "10 is_rewards_sent False, 11 season_ended True, 12 is_compensation_sent False, " +
            "15 season_status BattlePassSeasonStatusesById, 16 is_history_reward_received False, 17 season null, 18 quest_steps [], " +
            "19 season_before null, 20 quest_rewards []"),
        (typeof(BattlePassSeasonStatusesById), "1 statuses []"),
        (typeof(BattlePassSeasonStatus), "1 is_player_participated False, 2 player_rank -1, 3 is_reward_sent False, " +
            "4 dispatched_rewards [], 5 reward_server_request_count 0, 6 server_responses []"),
        (typeof(SubscriptionStates),
            "1 list [], 2 maxId -1, 3 lastExpTime -1, 4 dailyRewardsCollected 0, 5 gold_ready_to_be_claimed []"),
        (typeof(SubscriptionState),
            "1 id 0, 2 startTime 0, 3 days 0, 4 lastClaimedTime 0, 5 items [], 6 storeSlotId -1, 7 is_auto False, " +
            "8 auto_info null, 9 is_valentine False, 10 is_firmware False, 11 firmwareBoost 0"),
        (typeof(DailyRewardGridState), "2 lastClaimTime 0, 3 claimCount 0, 4 gridId -1, 5 lastOpenedTime 0, 6 ads_claimed False"),
        (typeof(DailyNewbiesRewardsState),
            "1 lastClaimTime 0, 2 claimCount 0, 4 lastOpenedTime 0, 5 left_banner_claimed False, 6 right_banner_claimed False"),
        (typeof(FirstGoldPurchaseRewardsState), "1 firstGoldPurchTs 0, 2 claimedRewards []"),
    ];

    /// <summary>
    /// Members without a number are skipped, and the rest are sorted by number, so their order in
    /// the source does not matter. DeclaredOnly leaves inherited members to the row of the class
    /// that declares them, which is why both PurchaseContextBase and ItemsPurchaseContext have a
    /// number 1. Keys are compared letter by letter: numbers 6 and 7 of BattlepassState begin with
    /// the Cyrillic letter U+0441, which looks like a Latin c but would not match one.
    /// </summary>
    [TestCaseSource(nameof(Cases))]
    public string MembersKeepNumberKeyAndDefault(Type type) => string.Join(", ",
        from member in type.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        let number = member.GetCustomAttribute<Rududa.MemberAttribute>()?.Id
        where number != null
        orderby number
        select $"{number} {member.GetCustomAttribute<Rududa.KeyAttribute>()?.Name} {Describe(ValueInNewRecord(type, member))}");

    /// <summary>
    /// Each row becomes a test case named after its type, and the test's return value is compared
    /// with the row's text. A new record type is checked only once it has a row here.
    /// </summary>
    private static IEnumerable<TestCaseData> Cases() =>
        s_records.Select(record => new TestCaseData(record.Type) { ExpectedResult = record.Members, TestName = record.Type.Name });

    private static object? ValueInNewRecord(Type type, MemberInfo member)
    {
        // For the two base types an object of a derived class is created instead. It has the base
        // members too, so their values can be read from it, but they are the values left after the
        // derived constructor has run.
        Type concrete = type == typeof(PurchaseContextBase) ? typeof(ItemsPurchaseContext)
            : type == typeof(IAPStoreSlotState) ? typeof(IAPStoreRegularSlotState)
            : type;
        // Needs a public constructor without parameters; a type that lacks one makes this throw,
        // and its case fails.
        object? record = Activator.CreateInstance(concrete);
        // A numbered member has to be a field or a property, since any other kind would fail in
        // the cast. Private ones are read as well.
        return member is FieldInfo field ? field.GetValue(record) : ((PropertyInfo)member).GetValue(record);
    }

    /// <summary>
    /// The order of the arms matters. A DateTime is also a ValueType, so it must be caught first to
    /// be written as ticks, 0 for a default one. Numbers, flags and enums are written as text, such
    /// as False or Left. Any other object shows just its type name, so a list that is not empty in
    /// a new record no longer reads as [] and fails, while the content of a string would go
    /// unnoticed. ICollection here is the non-generic interface, which a HashSet does not
    /// implement.
    /// </summary>
    private static string Describe(object? value) => value switch
    {
        null => "null",
        DateTime time => time.Ticks.ToString(CultureInfo.InvariantCulture),
        ICollection { Count: 0 } => "[]",
        ValueType => Convert.ToString(value, CultureInfo.InvariantCulture)!,
        _ => value.GetType().Name,
    };
}
