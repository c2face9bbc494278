namespace Game.Core;

/// <summary>Opens and merges reward lists, and answers where items are needed and found.</summary>
public static class ItemHelper
{
    /// <summary>The largest weight after <see cref="AddItemToBundle"/> has scaled a bundle up, so that percents survive rounding.</summary>
    private const int SCALED_WEIGHT = 1000;

    public static List<SecureItemPack> Process(params SecureItemPack[] items) => Process(true, items);

    public static List<SecureItemPack> Process(bool stackSame, params SecureItemPack[] items) => Process(items.AsEnumerable(), stackSame);

    /// <summary>
    /// Turns a reward into new packs of plain items: unknown ids vanish, each bundle is rolled once and multiplied by its count,
    /// and what it drops follows the plain items.
    /// </summary>
    public static List<SecureItemPack> Process(IEnumerable<IItemPack> items, bool stackSame = true)
    {
        List<SecureItemPack> plain = [];
        List<SecureItemPack> rolled = [];
        foreach (IItemPack pack in items)
        {
            ItemData? item = pack.ItemData;
            if (item is ItemBundleData bundle)
                rolled.AddRange(bundle.RollDrop().Select(drop => new SecureItemPack(drop.Id, Saturating.Multiply(drop.Count, pack.Count))));
            else if (item != null)
                plain.Add(new SecureItemPack(pack));
        }

        plain.AddRange(rolled);
        return stackSame ? Merge(plain) : plain;
    }

    /// <summary>One new pack per id, in order of first appearance.</summary>
    public static List<SecureItemPack> Merge(IEnumerable<IItemPack> packs) =>
    [
        .. packs.GroupBy(pack => pack.Id, pack => (long)pack.Count)
            .Select(counts => new SecureItemPack(counts.Key, int.CreateSaturating(counts.Sum()))),
    ];

    public static List<ItemPack> ConvertSecureItemPacksToItemPacks(List<SecureItemPack> packs) => packs.ConvertAll(pack => (ItemPack)pack);

    /// <summary>The most that a pack can give, with nested bundles left closed.</summary>
    public static List<ItemPack> GetBundleContent(ItemPack? item) => item?.ItemData switch
    {
        null => [],
        ItemBundleData bundle => bundle.Items.ConvertAll(
            entry => new ItemPack(entry.ItemId, Saturating.Multiply(entry.MaxCount, item.Count))),
        _ => [item],
    };

    public static bool IsItemRequired(HeroInstance ship, EquipmentData item) =>
        IsItemRequired(ship.ActiveModule, item) || IsItemRequired(ship.AutoModule, item) || IsItemRequired(ship.PassiveModule, item) ||
        (ship.IsPassiveAvailable && IsItemRequired(ship.ProtectionModule, item));

    public static bool IsItemRequired(ModuleBase? module, EquipmentData item) =>
        module?.RankData is { } rank && Enumerable.Range(0, ModuleBase.SLOT_COUNT)
            .Any(slot => !module.IsItemEquiped(slot) && IsItemRequired(new ItemPack(rank.GetEquipId(slot)), item));

    /// <summary>Whether the player lacks the pack, and <paramref name="item"/> is that item or goes into its recipe.</summary>
    public static bool IsItemRequired(ItemPack requiredItem, EquipmentData item)
    {
        if (PlayerData.Current.Inventory.GetCount(requiredItem.Id) >= requiredItem.Count)
            return false;
        return requiredItem.Id == item.Id ||
            CraftData.GetByItemId(requiredItem.Id)?.Ingredients.Any(ingredient => IsItemRequired(ingredient, item)) == true;
    }

    /// <summary>
    /// The ids of all plain items that a reward may bring, also out of bundles whose previews stay closed. Whoever is asked what gives an
    /// item answers by this.
    /// </summary>
    public static IEnumerable<int> GetPossibleItems(int itemId) => ItemData.Get(itemId) switch
    {
        null => [],
        ItemBundleData bundle => bundle.GetPossibleItems(),

        // A pack of drills turns into hours as it arrives.
        _ when CrewStorage.Const is var crew && crew.IsExpPack(itemId) => [itemId, crew.ExpCurrencyId],
        _ => [itemId],
    };

    public static bool MayBring(IEnumerable<IItemPack> reward, Predicate<int> condition) =>
        reward.SelectMany(pack => GetPossibleItems(pack.Id)).Any(condition.Invoke);

    /// <summary>Finds the first mission that drops a matching item, and the player level at which it opens.</summary>
    public static bool IsItemDroppedInCampaign(Predicate<int>? condition, out int minLevel)
    {
        minLevel = HeroStorage.Const.MaxLevel;
        if (condition == null)
            return false;

        foreach ((MissionData mission, MissionDifficulty difficulty) in KnownMainMissions())
        {
            if (GetDroppedItems(mission, difficulty).Any(condition.Invoke))
            {
                minLevel = mission.GetDescription(difficulty).MinPlayerLevel;
                return true;
            }
        }

        return false;
    }

    /// <summary>The main missions in their order, on each difficulty of which the player may know what it pays.</summary>
    public static IEnumerable<(MissionData Mission, MissionDifficulty Difficulty)> KnownMainMissions() =>
        from episode in EpisodeStorage.Instance.OrderedItems
        from mission in Enumerable.Range(0, episode.MainMissionCount).Select(episode.GetMainMission).OfType<MissionData>()
        from difficulty in Enum.GetValues<MissionDifficulty>()
        where difficulty == MissionDifficulty.Normal || !mission.GetDescription(difficulty).UnknownEnemy
        select (mission, difficulty);

    /// <summary>The ids of all that a victory or a raid may bring now.</summary>
    public static IEnumerable<int> GetDroppedItems(MissionData mission, MissionDifficulty difficulty)
    {
        MissionRewardData reward = Campaign.GetCurrentMissionRewardData(mission, difficulty);
        ItemBundleData?[] bundles = [reward.Items, reward.TrophyItems, reward.RaidItems];
        return bundles.SelectMany(bundle => bundle?.GetPossibleItems() ?? []);
    }

    /// <summary>Adds a drop whose <see cref="ItemDropData.Chance"/> is a percentage, also where the bundle counts weights.</summary>
    /// <param name="isCopied">Leaves <paramref name="bundle"/> alone and answers a changed copy.</param>
    public static ItemBundleData AddItemToBundle(ItemBundleData bundle, ItemDropData itemDropData, bool isCopied)
    {
        ItemBundleData target = isCopied ? bundle.Clone() : bundle;
        if (itemDropData.Chance <= 0)
            return target;

        ItemDropData added = itemDropData.Clone();
        if (target.DropType == ItemDropType.Weight)
            added.Chance = MakeRoom(target.Items.FindAll(entry => entry.ItemData != null), added.Chance);
        target.Items.Add(added);
        itemDropData.Chance = Math.Min(itemDropData.Chance, 100);
        return target;
    }

    /// <summary>A bundle that always drops exactly the reward's packs.</summary>
    public static ItemBundleData GetBundleData(ArenaStreakReward reward) => new()
    {
        Items = reward.items.ConvertAll(pack => new ItemDropData { ItemId = pack.Id, MinCount = pack.Count, MaxCount = pack.Count }),
    };

    /// <summary>The currency that the dynamic currency stands for now; itself while the schedule names none.</summary>
    public static CurrencyType GetCurrentDynamicCurrency()
    {
        GeneralData.Current.DynamicCurrencyConfig.GetCurrentCurrency(out CurrencyType currency, TimeManager.CurrentTimeGMT0);
        return currency;
    }

    public static ItemData? GetCurrentItemData(int itemId) =>
        ItemData.Get(itemId == CurrencyStorage.Const.DynamicCurrency ? CurrencyStorage.GetResourceId(GetCurrentDynamicCurrency()) : itemId);

    /// <summary>Lowers the weights by <paramref name="percent"/> and answers the weight that was freed.</summary>
    private static int MakeRoom(List<ItemDropData> entries, int percent)
    {
        if (percent >= 100)
        {
            entries.ForEach(entry => entry.Chance = 0);
            return percent;
        }

        int heaviest = entries.Select(entry => entry.Chance).DefaultIfEmpty().Max();
        float scale = heaviest > 0 ? Math.Max(SCALED_WEIGHT / heaviest, 1) : 0;
        int freed = 0;
        foreach (ItemDropData entry in entries)
        {
            float scaled = scale * entry.Chance;
            entry.Chance = (int)((1 - percent / 100f) * scaled + 0.49f);
            freed += (int)(scaled + 0.49f) - entry.Chance;
        }

        return freed;
    }
}
