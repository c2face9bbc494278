/*
 * Finds the currencies whose English names occur in an event's texts, then gathers the ids of all
 * that the event's records hold, and reports each name without its id among them. FindRecords
 * collects the records from the general data, the calendar and the window's presents;
 * ServedRecords.Walk goes through each, and FindItems turns what it meets into item ids. Events
 * whose texts name no currency skip that search.
 */
namespace Builder;

/// <summary>
/// Each currency that the texts of a live event name is in what the event pays or takes. One that only an offer beside it sells would be a
/// false promise.
/// </summary>
public sealed class EventPromisesCheck : IContentCheck
{
    /// <summary>
    /// Activities whose rewards stand in the loot table, with the type to look for there.
    /// </summary>
    private static readonly (EventActivity Activity, LootData.LootType Loot)[] s_loot =
    [
        (EventActivity.Halloween, LootData.LootType.Halloween), (EventActivity.Cyberpunk, LootData.LootType.Cyberpunk),
        (EventActivity.SpringEvent032022, LootData.LootType.Spring),
    ];

    /// <summary>It reads the page of events for the presents that lie there.</summary>
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        // Without its closing s, a name is found in singular and plural: "Snowflakes" becomes
        // "Snowflake", which both forms contain. A key without an English line gives an empty
        // group, so that currency is left out below.
        ILookup<string, string> names = build.Texts.Where(line => line.Language == Language.English)
            .ToLookup(line => line.Key, line => line.Value.TrimEnd('s'));

        // Chests are called gold and silver, too.
        (int Id, string Name)[] currencies =
        [
            .. from currency in CurrencyStorage.Instance.Items
               where currency.Id != CurrencyStorage.Const.GoldId && currency.Id != CurrencyStorage.Const.SilverId
               from name in names[$"itemsCurrency_{currency.Id}_name_0"]
               select (currency.Id, name),
        ];
        // Loaded once for all events; without the window the list is empty.
        List<XmasEventActionOpenChest> presents =
            RoomForGoodsCheck.Load(build, nameof(NewGameplayEventsWindow)).Window?.All<XmasEventActionOpenChest>(inactive: true) ?? [];
        foreach (GameplayEvent live in GeneralData.Current.GameplayEventsData.AllEventsList)
        {
            live.SetupParameters();
            // The line breaks keep a name from being found across the end of one text and the
            // start of the next. A text without English adds an empty line.
            string texts = string.Join('\n', new[] { live.Name, live.Description, live.Rules, live.Description2 }
                .Select(text => text.localizedStrings.GetValueOrDefault(Language.English)));
            (int Id, string Name)[] named = [.. currencies.Where(currency => texts.Contains(currency.Name, StringComparison.Ordinal))];
            if (named.Length == 0)
                continue;

            // OfType drops the nulls that FindRecords yields where a look-up finds nothing.
            HashSet<int> traded = [.. FindRecords(build, live, presents).OfType<object>()
                .SelectMany(record => ServedRecords.Walk(build, record)).SelectMany(found => FindItems(found.Record))];
            foreach ((int id, string name) in named.Where(currency => !traded.Contains(currency.Id)))
                build.Error(live, $"the texts of event {live.ServerId} name \"{name}\", which it neither pays nor takes");
        }
    }

    /// <summary>Whatever holds the event's rewards and prices.</summary>
    private static IEnumerable<object?> FindRecords(ContentBuild build, GameplayEvent live, List<XmasEventActionOpenChest> presents)
    {
        // Each look-up may yield null, which the caller has to filter out.
        GeneralData general = GeneralData.Current;
        yield return live;
        yield return general.RouletteConfigsStorage.RouletteConfigs.Find(wheel => wheel.Id == live.RouletteId);
        yield return general.SpaceAdventureConfigs.Find(adventure => adventure.Id == live.SpaceAdventureId);
        // Boards come from the daily ratings and from both leaderboard rewards, and their reward
        // tables count as what the event pays.
        foreach (int board in live.DailyRatingsForEventList.Select(rating => rating.lbId)
            .Append(live.LeaderboardRewardId).Append(live.Leaderboard2RewardId))
            yield return general.LeaderboardRewards.Get(board);
        foreach (CalendarEvent entry in build.Remote.Calendar.Events.Where(entry => entry.Event == live.ServerId))
        {
            // Wrapped as a price so that FindItems turns the currency into its id; the amount of 1
            // has no effect.
            yield return new ResourcePrice(entry.Currency, 1);
            foreach (int set in entry.QuestSets)
                yield return general.Quests.QuestsSets.Find(quests => quests.Id == set);
        }

        if (live.HasActivityType(EventActivity.Invasion))
            yield return general.Invasion;
        if (live.HasActivityType(EventActivity.Container3))
            yield return general.ContainersData.EventContainers;
        // The presents stand in the window and hold only item ids, so the bundles behind them are
        // fetched here.
        if (live.HasActivityType(EventActivity.Xmas2021))
            yield return presents.ConvertAll(present => ItemBundleData.Get(present.ItemId));
        // Only the rewards of pirates with at least one prefab among the Inferno fleets belong to
        // the event.
        if (live.HasActivityType(EventActivity.Inferno))
            yield return SpaceEntityStorage.Instance.Items.Select(entity => entity.SpecificData).OfType<PirateData>()
                .Where(pirate => pirate.PrefabId.Any(PirateState.InfernoFleets.Contains)).Select(pirate => pirate.Reward).ToList();
        // An event with several of these activities yields one list of loot for each.
        foreach ((_, LootData.LootType type) in s_loot.Where(entry => live.HasActivityType(entry.Activity)))
            yield return LootStorage.Instance.Items.Where(loot => loot.Type == type).Select(loot => loot.Items).ToList();
    }

    /// <summary>
    /// A price names a kind of currency, which the constants translate into an item id. Records of
    /// other types add nothing themselves; what they contain has to reach this method through the
    /// walk.
    /// </summary>
    private static IEnumerable<int> FindItems(object record) => record switch
    {
        IItemPack pack => [pack.Id],
        ItemDropData drop => [drop.ItemId],
        ResourcePrice price => [CurrencyStorage.Const.GetId(price.Resource)],
        _ => [],
    };
}
