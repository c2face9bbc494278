/*
 * Reports what the player does in time-limited events and the features around them. Each Send
 * method passes Report an event name and a callback that fills the builder; a callback that
 * returns null leaves nothing to send. Item gains go through EventBuilder.GetResourcesForAdd,
 * whose flag must tell whether the inventory already holds them. The keys are literal text and
 * their spelling differs between events, so a shared constant fits only the events that already
 * use it.
 */
namespace Game.Services;

// Live events, roulettes, the space adventure, space loot, the battle pass's quests and the mines.
public sealed partial class EventManager
{
    private const string GAMEPLAY_EVENT_ID = "gameplayEventId", EVENT_ID = "EventId", CURRENT_SEASON_ID = "CurrentSeasonId";
    /// <summary>
    /// LOOT_CHANGED is not the key that SetResourceChanged writes, which is resource_changed. Space
    /// loot uses the former and the mines the latter, though the lists have the same shape.
    /// </summary>
    private const string SECONDS_FROM_OPEN = "secondsFromOpenToReward", LOOT_CHANGED = "resourceChanged", AMOUNT = "amount";

    /// <summary>
    /// The activities that count as wheels when a received currency is matched to a roulette. An
    /// activity that isn't listed here is never looked at by SendRouletteSpinCurrencyReceived.
    /// </summary>
    private static readonly EventActivity[] s_wheels =
    [
        EventActivity.SpinOfFortune, EventActivity.GenericRoulette1, EventActivity.GenericRoulette2, EventActivity.GenericRoulette3,
        EventActivity.GenericRoulette4,
    ];

    /// <summary>Where the currency that spins a roulette came from.</summary>
    public enum RouletteCurrencySource { Quests = 0, Rewards = 1, Offer = 2 }

    public static void SendEventHistoryOpen(GameplayEvent gameplayEvent) =>
        Report("EventWindowHistoryOpen", report => report.SetValue(GAMEPLAY_EVENT_ID, gameplayEvent.ServerId));

    /// <param name="secondsFromOpenToReward">Since the window has opened.</param>
    public static void SendEventHistoryRewardReceived(GameplayEvent gameplayEvent, int secondsFromOpenToReward) => Report(
        "EventRewardReceived",
        report => report.SetValue(GAMEPLAY_EVENT_ID, gameplayEvent.ServerId).SetValue(SECONDS_FROM_OPEN, secondsFromOpenToReward));

    /// <summary>
    /// The amount is a constant 1, one for each click, so clicks can be summed.
    /// </summary>
    public static void SendClickProcessButtonFromEventWindow(int eventId) => Report(
        "EventWindowProcessButtonEvent", report => report.SetValue(GAMEPLAY_EVENT_ID, eventId).SetValue(AMOUNT, 1));

    public static void SendGenericEventNotificationWindowProcess(int gameplayEvent, bool dontRemindActivated) => Report(
        "GenericEventNotificationWindowProcess",
        report => report.SetValue(EVENT_ID, gameplayEvent).SetValue("DontRemindActivated", dontRemindActivated));

    /// <summary>
    /// Each reward becomes a piece of text: a displayed multiplier of 2 and a count of 50 give [2,
    /// 50]. ToList settles the texts now; a lazy query would be run only when the event is written.
    /// </summary>
    public static void SendRouletteEventRewardsEvent(IEnumerable<IRewardWithMultiplier> list, int eventId) => Report(
        "RouletteRewardReceived",
        report => report.SetValue("rewards", list.Select(reward => $"[{reward.MultiplierToDisplay}, {reward.RewardItem.Count}]").ToList())
            .SetValue(GAMEPLAY_EVENT_ID, eventId));

    public static void SendRouletteSpinEvent(int spinCount, int eventId) =>
        Report("RouletteSpinEvent", report => report.SetValue("totalAmount", spinCount).SetValue(GAMEPLAY_EVENT_ID, eventId));

    /// <summary>Says nothing of items that spin no wheel now.</summary>
    public static void SendRouletteSpinCurrencyReceived(RouletteCurrencySource source, IEnumerable<IItemPack> items) =>
        Report("RouletteSpinCurrencyReceived", report =>
        {
            // The first wheel whose currency is among the items decides the result, so at most one
            // wheel is reported for a call.
            foreach (GameplayEvent wheel in GameplayEvents.GetActiveEvents(EventType.Custom, s_wheels))
            {
                // A wheel without a configuration, or whose spin isn't paid with a ResourcePrice,
                // can't be matched to a currency.
                if (RouletteStateStorage.GetRouletteConfigFor(wheel)?.SpinResource is not ResourcePrice price)
                    continue;

                // Packs carry item ids, so the wheel's currency is translated into one before they
                // are compared.
                int currency = CurrencyStorage.GetResourceId(price.GetResource());
                // Takes the first pack of that currency, and its count alone becomes the amount.
                if (items.FirstOrDefault(pack => pack.Id == currency) is not { } spins)
                    continue;

                // A matching wheel without a server id ends the search with no event; the wheels
                // after it are not tried.
                return wheel.ServerId == 0
                    ? null
                    : report.SetValue(SOURCE, source).SetValue(GAMEPLAY_EVENT_ID, wheel.ServerId).SetValue(AMOUNT, spins.Count);
            }

            // Reached when no active wheel spins with one of the items, or when there is no active
            // wheel.
            return null;
        });

    public static void SendCyberpunkBugCatch(
        int dropCount, int todayCodePartNumber, int totalCodePartsForCurrentIteration, int totalCurrencyCollected) =>
        Report("CyberpunkBugCatch", report => report.SetValue("drop_count", dropCount)
            .SetValue("today_code_part_number", todayCodePartNumber)
            .SetValue("total_code_parts_for_current_iteration", totalCodePartsForCurrentIteration)
            .SetValue("total_currency_collected", totalCurrencyCollected));

    /// <summary>
    /// The name goes out with its Send prefix, while the end of the adventure is reported as
    /// SpaceAdventureEndEvent. Neither name can be derived from the other.
    /// </summary>
    public static void SendSpaceAdventureBeginEvent(int gameplayEvent, int configId, int shipId, int tryNumber) => Report(
        "SendSpaceAdventureBeginEvent",
        report => report.SetValue(EVENT_ID, gameplayEvent).SetValue("ConfigId", configId).SetValue("ShipId", shipId)
            .SetValue("TryNumber", tryNumber));

    /// <param name="goals">What the player was rated for, and the points of each.</param>
    public static void SendSpaceAdventureEndEvent(
        string id, int shipId, SpaceAdventureEndTrigger endTrigger, IEnumerable<SecureItemPack> receivedItems,
        IReadOnlyList<(SpaceAdventureConfig.SpaceAdventureResultConfig.ResultType Type, int Points)> goals) =>
        Report("SpaceAdventureEndEvent", report => report.SetValue("Id", id).SetValue("EndTrigger", endTrigger).SetValue("ShipId", shipId)
            .SetValue("ReceivedItems", receivedItems.ToAnalyticsReadyObject())
            .SetValue("Goals", goals
                .Select(goal => new Dictionary<string, object> { ["type"] = goal.Type, ["points"] = goal.Points }).ToList())
            .SetValue("TotalPoints", goals.Sum(goal => goal.Points)));

    public static void SendSpaceLootWindowOpen(int subscriptionsActive, int lootSecondsLeft, int acquiredItemsCount) => Report(
        "SpaceLootWindowOpen",
        report => report.SetValue("subscriptionsActive", subscriptionsActive).SetValue("lootSecondsLeft", lootSecondsLeft)
            .SetValue("acquiredItemsCount", acquiredItemsCount));

    /// <summary>
    /// With 100 held and 20 collected, a false flag adds the 20 and reports 120. When the inventory
    /// already holds 120, the flag must be true, or 140 would be reported.
    /// </summary>
    public static void SendSpaceLootResourcesCollected(IEnumerable<IItemPack>? items, bool inventoryAlreadyChanged) => Report(
        "SpaceLootResourcesCollected",
        report => report.SetValue(LOOT_CHANGED, EventBuilder.GetResourcesForAdd(items, inventoryAlreadyChanged)));

    /// <param name="data">What each subscription has gathered, by the id of its state.</param>
    public static void SendSpaceLootSubscriptionsCollected(Dictionary<int, List<SecureItemPack>> data, bool inventoryAlreadyChanged) =>
        Report("SpaceLootSubscriptionsCollected", report =>
        {
            report.SetPlayerLevel();
            // Each subscription gets a key of its own, such as state_7 for the state id 7, so the
            // set of keys varies from event to event.
            foreach ((int stateId, List<SecureItemPack> items) in data)
                report.SetValue($"state_{stateId}", items.ToAnalyticsReadyObject());

            // The lists of all subscriptions are joined and run through ItemHelper.Process, for
            // one account of the gains beside the separate ones above.
            List<SecureItemPack> all = ItemHelper.Process(data.Values.SelectMany(items => items));
            return report.SetValue(LOOT_CHANGED, EventBuilder.GetResourcesForAdd(all, inventoryAlreadyChanged));
        });

    /// <summary>
    /// The colon and the space are part of these keys. The chest event below has the colon without
    /// the space, so the keys of the two events are not equal as text.
    /// </summary>
    public static void SendBattlePassQuestComplete(IEnumerable<IItemPack> items, int setId, int questID, int currentGoal) => Report(
        "BattlePassQuestComplete",
        report => report.SetValue("set_id: ", setId).SetValue("quest_id: ", questID).SetValue("current_goal_id: ", currentGoal)
            .SetValue("reward_items_id: ", ToItemText(items)));

    public static void SendBattlePassChestOpen(IEnumerable<IItemPack> items, int setId, int chestIndex) => Report(
        "BattlePassChestOpen",
        report => report.SetValue("set_id:", setId).SetValue("chest_index:", chestIndex).SetValue("reward_items_id:", ToItemText(items)));

    public static void SendSpaceLootSubscriptionPurchase(IAPStoreRegularSlot regularSlot) =>
        Report("SpaceLootSubscriptionPurchase", report => report.SetValue("SlotId", regularSlot.SlotId));

    public static void SendBattlePassHistoryOpen(BattlepassState battlepassState) =>
        Report("BattlePassHistoryOpen", report => report.SetValue(CURRENT_SEASON_ID, battlepassState.CurrentSeasonId));

    /// <param name="secondsFromOpenToReward">Since the window has opened.</param>
    public static void SendBattlePassHistoryRewardReceived(BattlepassState battlepassState, int secondsFromOpenToReward) => Report(
        "BattlePassHistoryRewardReceived",
        report => report.SetValue(CURRENT_SEASON_ID, battlepassState.CurrentSeasonId).SetValue(SECONDS_FROM_OPEN, secondsFromOpenToReward));

    /// <summary>
    /// The single item goes through the overload that wraps it in a list, so resource_changed is a
    /// list here too.
    /// </summary>
    public static void SendMineCollected(int episodeNumber, IItemPack item, bool inventoryAlreadyChanged, string type) => Report(
        "MineCollected",
        report => report.SetPlayerLevel().SetValue(EPISODE, episodeNumber)
            .SetResourceChanged(EventBuilder.GetResourcesForAdd(item, inventoryAlreadyChanged)).SetValue("type", type));

    /// <summary>
    /// Each pack is followed by its separator, the last one too: 5 of item 101 and 1 of item 102
    /// give "101:5, 102:1, ". No packs give an empty text.
    /// </summary>
    private static string ToItemText(IEnumerable<IItemPack> items) => string.Concat(items.Select(pack => $"{pack.Id}:{pack.Count}, "));
}
