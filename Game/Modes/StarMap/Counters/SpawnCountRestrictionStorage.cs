using System.Diagnostics.CodeAnalysis;

namespace Game.Modes;

/// <summary>
/// Keeps the star maps from filling up. Each category has a few slots, on all maps together; whatever counts towards its limit appears only
/// while it holds one, and a slot that was freed rests for a while.
/// </summary>
public sealed class SpawnCountRestrictionStorage
{
    /// <summary>The slots of a category without a limit of its own.</summary>
    public const int DEFAULT_INSTANCES_AMOUNT = 2;

    private const int FREE = -1;

    private IReadOnlyList<SpaceCountersData.SpawnRestrictionAmount> _config = [];

    /// <summary>What belongs to each category: the ids of pick-ups or of spawn entries.</summary>
    [Member(1), Key("spawn_categories_to_config")] public Dictionary<string, List<int>> SpawnCategoriesToConfigs { get; set; } = [];

    [Member(2), Key("slot_spawn_states")] public Dictionary<string, List<State>> GroupSlotSpawnStates { get; set; } = [];

    public void SetMaxSpawnedInstancesCount(IReadOnlyList<SpaceCountersData.SpawnRestrictionAmount> amounts) => _config = amounts;

    /// <summary>Makes room: drops whatever can't appear now, and frees its slots.</summary>
    public void Release(Predicate<int> canAppear)
    {
        foreach (List<int> ids in SpawnCategoriesToConfigs.Values)
            ids.RemoveAll(id => !canAppear(id));
        foreach (State slot in GroupSlotSpawnStates.Values.SelectMany(slots => slots)
            .Where(slot => slot.ConfigId != FREE && !canAppear(slot.ConfigId)))
            slot.ConfigId = FREE;
    }

    public bool TryGetCategoryFromConfig(int configId, [NotNullWhen(true)] out string? category)
    {
        foreach ((string name, List<int> ids) in SpawnCategoriesToConfigs)
        {
            if (ids.Contains(configId))
            {
                category = name;
                return true;
            }
        }

        category = null;
        return false;
    }

    /// <summary>False when this is the category's first.</summary>
    public bool TryToRegisterCategoryConfig(string category, int config)
    {
        bool isKnown = SpawnCategoriesToConfigs.ContainsKey(category);
        List<int> ids = GetSpawnConfigs(category);
        if (!ids.Contains(config))
            ids.Add(config);
        return isKnown;
    }

    /// <summary>
    /// Gives a free slot to any of the category that has none. So the one that asks may go on as soon as somebody got the slot, which lets
    /// the limit be passed by one.
    /// </summary>
    /// <param name="isResting">Whoever couldn't come now would keep the slot from those who can.</param>
    public bool TryToSpawnElementFromCategory(string category, int fallbackConfigId, Predicate<int>? isResting = null)
    {
        List<State> slots = GetCategoryStates(category);
        if (IsSpawned(category, fallbackConfigId))
            return true;

        List<int> candidates = GetSpawnConfigs(category).FindAll(id => !IsSpawned(category, id) && isResting?.Invoke(id) != true);
        if (candidates.Count == 0)
            return false;

        int chosen = candidates[Rng.Range(0, candidates.Count)];
        if (slots.Find(slot => slot.ReadyToSpawn) is not { } free)
            return false;

        free.ConfigId = chosen;
        return true;
    }

    public bool MoveCategoryElementToCooldown(string category, int configId, int cooldown)
    {
        State? slot = GetCategoryStates(category).Find(slot => slot.ConfigId == configId);
        slot?.MoveToCooldown(cooldown);
        return slot != null;
    }

    /// <summary>The earliest time at which a slot can be taken again; 0 when none has ever rested.</summary>
    public int GetNearestCooldownForCategory(string category) =>
        GetCategoryStates(category).Select(slot => slot.RespawnTimestamp).Where(time => time > 0).DefaultIfEmpty().Min();

    public bool IsSpawned(string category, int config) =>
        GetCategoryStates(category).Exists(slot => slot.ConfigId == config && !slot.ReadyToSpawn);

    public bool CanSpawnElementFromCategory(string category) => GetCategoryStates(category).Exists(slot => slot.ReadyToSpawn);

    public List<int> GetSpawnConfigs(string category)
    {
        if (!SpawnCategoriesToConfigs.TryGetValue(category, out List<int>? ids))
            SpawnCategoriesToConfigs[category] = ids = [];
        return ids;
    }

    public List<State> GetCategoryStates(string category)
    {
        if (GroupSlotSpawnStates.TryGetValue(category, out List<State>? slots))
            return slots;

        int count = _config.FirstOrDefault(amount => amount.GroupName == category)?.MaxAmount ?? DEFAULT_INSTANCES_AMOUNT;
        return GroupSlotSpawnStates[category] = [.. Enumerable.Range(0, Math.Max(count, 0)).Select(_ => new State())];
    }

    /// <summary>One slot. Its times are the server's, in seconds.</summary>
    public sealed class State
    {
        /// <summary>Who holds it; -1 for nobody.</summary>
        [Member(1), Key("config_id")] public int ConfigId { get; set; } = FREE;

        [Member(2), Key("respawn_timestamp"), Moment(nameof(LatestRespawn))] public int RespawnTimestamp { get; set; }

        /// <summary>Whoever has held it, a pirate or a pick-up, rests as long as the slot.</summary>
        private static int LatestRespawn
        {
            get
            {
                IEnumerable<int> pirates = SpaceEntityStorage.Instance.Items.Select(entity => entity.SpecificData).OfType<PirateData>()
                    .Where(pirate => pirate.AffectOnMaxSpawnedCount).Select(pirate => pirate.LongestCooldown);
                IEnumerable<int> loot = LootStorage.Instance.Items.Where(loot => loot.SpawnRestrictionEnabled)
                    .Select(loot => loot.LongestCooldown);
                return TimeManager.CurrentTimeGMT0 + pirates.Concat(loot).DefaultIfEmpty().Max();
            }
        }

        public bool ReadyToSpawn => ConfigId == FREE && TimeManager.CurrentTimeGMT0 >= RespawnTimestamp;

        public void MoveToCooldown(int respawnTimestamp)
        {
            ConfigId = FREE;
            RespawnTimestamp = respawnTimestamp;
        }
    }
}
