/*
 * Keeps a claim count per pick-up and, for loot with spawn restriction, the slots that a category
 * shares. Init has to run first, since it hands the slots to LootState, whose claim check reads
 * them there. HasSpawned then tries to take a slot before it asks the entry whether it can be
 * claimed.
 */
namespace Game.Modes;

/// <summary>What the player record keeps of the pick-ups.</summary>
public sealed class LootStates : ISpaceObjectCounterInfoSource
{
    public static LootStates Instance => PlayerData.Current.Loot;

    /// <summary>Told the id of what was collected.</summary>
    public Action<int>? OnCollected { get; set; }

    /// <summary>One entry for each that was ever looked at.</summary>
    [Member(1), Key("list")] public List<LootState> List { get; set; } = [];

    [Member(2), Key("spawn_count_restriction_storage")]
    public SpawnCountRestrictionStorage SpawnCountRestrictionStorage { get; set; } = new();

    public void Init()
    {
        // Entries without table data go first, so that no timer handler is registered for them.
        List.RemoveAll(state => state.LootData == null);
        List.ForEach(state => state.UpdateCooldownTimer());
        SpawnCountRestrictionStorage.SetMaxSpawnedInstancesCount(SpaceCountersData.Instance.RespawnRestriction);
        SpawnCountRestrictionStorage.Release(static id => LootData.Get(id) is { } loot && LootState.CanAppear(loot));
        LootState.AssignSpawnStorage(SpawnCountRestrictionStorage);
    }

    /// <summary>Makes the entry on first use; null for an id that the table lacks.</summary>
    public LootState? GetState(int lootId)
    {
        if (LootData.Get(lootId) is not { } loot)
        {
            KzLog.Error($"Can't get loot with id {lootId}");
            return null;
        }

        LootState? state = List.Find(known => known.LootId == lootId);
        if (state == null)
            List.Add(state = new LootState { LootId = lootId, Count = loot.ItemCount });
        return state;
    }

    public bool HasSpawned(int id)
    {
        if (LootData.Get(id) is { SpawnRestrictionEnabled: true } loot)
        {
            string category = loot.SpawnRestrictionCategoryName;
            SpawnCountRestrictionStorage.TryToRegisterCategoryConfig(category, id);
            // A refused slot ends the check here. Entries with a count below 1 are reported as
            // empty, and asking about another id may add its entry.
            if (!SpawnCountRestrictionStorage.TryToSpawnElementFromCategory(category, id, other => GetState(other)?.IsEmpty == true))
                return false;
        }

        return GetState(id)?.CanClaimLoot() == true;
    }

    /// <summary>
    /// Restricted loot waits for its category's nearest cooldown, a moment on the GMT0 clock: an
    /// end at 1000 gives 60 at 940, and 0 at 1010. Other loot uses its own timer.
    /// </summary>
    public int GetSecondsLeftTillNextSpawn(int id) => SpawnCountRestrictionStorage.TryGetCategoryFromConfig(id, out string? category)
        ? Math.Max(SpawnCountRestrictionStorage.GetNearestCooldownForCategory(category) - TimeManager.CurrentTimeGMT0, 0)
        : GetState(id)?.SecondsLeftToNextSpawn ?? 0;
}
