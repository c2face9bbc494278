namespace Game.Modes;

/// <summary>
/// Which pirates are there. The server's entries name them and the time of day from which they come; after a meeting an entry rests. All
/// times are the server's.
/// </summary>
public sealed class SpaceEntitySpawnState : ISpaceObjectCounterInfoSource
{
    public static SpaceEntitySpawnState Instance => PlayerData.Current.SpaceEntitySpawnState;

    /// <summary>False for an entry that has ever rested. Nothing asks.</summary>
    [Member(0), Key("spawn_states_by_id")] public Dictionary<int, bool> SpawnStatesById { get; set; } = [];

    /// <summary>From when on an entry may come again.</summary>
    [Member(1), Key("next_spawn_reset_by_id"), Moment(nameof(LatestSpawnResets))]
    public Dictionary<int, int> NextSpawnResetTimestamp { get; set; } = [];

    [Member(2), Key("spawn_count_restriction_storage")]
    public SpawnCountRestrictionStorage SpawnCountRestrictionStorage { get; set; } = new();

    public static bool RequiredTutorialHasCompleted => DataSync.IsInit && TutorialLogic.Current.IsCompleted(TutorialType.Quest);

    private Dictionary<int, int> LatestSpawnResets => NextSpawnResetTimestamp.Keys.ToDictionary(id => id, id =>
        Configs.Find(config => config.Id == id) is { EntityId: var pirate } && SpaceEntityData.Get(pirate)?.SpecificData is PirateData data
            ? TimeManager.CurrentTimeGMT0 + data.LongestCooldown
            : TimeManager.CurrentTimeGMT0);

    private static List<SpaceEntityConfig> Configs => GeneralData.Current.SpaceEntitiesSpawn.Configs;

    public static SpaceEntityConfig? GetConfigForInstance(int entityId) => Configs.Find(config => config.EntityId == entityId);

    /// <summary>Pirates of an event come only while it runs.</summary>
    public static bool CanAppear(int entityId) => SpaceEntityData.Get(entityId)?.SpecificData is PirateData pirate
        && (!pirate.IsEvent || GameplayEvents.HasEventsWithActivity(EventActivity.Invasion));

    public void Initialize()
    {
        SpawnCountRestrictionStorage.SetMaxSpawnedInstancesCount(SpaceCountersData.Instance.RespawnRestriction);
        SpawnCountRestrictionStorage.Release(static id => Configs.Find(config => config.Id == id) is { } config
            && CanAppear(config.EntityId));
    }

    /// <summary>Whether an entry may appear now. That is no mere question: it takes a slot and notes the time.</summary>
    public bool GetSpawnStateForConfig(int configId, ISpawnCountRestricted? restricted)
    {
        if (!RequiredTutorialHasCompleted)
            return false;

        bool isKnown = SpawnCountRestrictionStorage.TryGetCategoryFromConfig(configId, out string? known);
        if (isKnown || restricted is { SpawnRestrictionEnabled: true })
        {
            string category = restricted?.SpawnRestrictionCategoryName ?? known!;
            SpawnCountRestrictionStorage.TryToRegisterCategoryConfig(category, configId);
            if (!SpawnCountRestrictionStorage.TryToSpawnElementFromCategory(category, configId, IsResting))
                return false;
        }

        NextSpawnResetTimestamp.TryAdd(configId, TimeManager.CurrentTimeGMT0);
        return !IsResting(configId);
    }

    /// <summary>Sends a pirate that was met to its rest.</summary>
    public void UpdateConfigStatusForEntity(int entityId, PirateData data)
    {
        foreach (SpaceEntityConfig config in Configs)
        {
            // Asked of every entry, which keeps the slots filled.
            if (!GetSpawnStateForConfig(config.Id, restricted: null) || config.EntityId != entityId)
                continue;

            int respawn = TimeManager.CurrentTimeGMT0 + data.RandomCooldown;
            SpawnStatesById[config.Id] = false;
            NextSpawnResetTimestamp[config.Id] = respawn;
            if (SpawnCountRestrictionStorage.TryGetCategoryFromConfig(config.Id, out string? category))
            {
                SpawnCountRestrictionStorage.MoveCategoryElementToCooldown(category, config.Id, respawn);
                return;
            }
        }
    }

    public bool HasSpawned(int entityId) =>
        RequiredTutorialHasCompleted && GetConfigForInstance(entityId) is { } config && CanAppear(entityId)
        && HasRoomFor(config) && GetSpawnStateForConfig(config.Id, restricted: null);

    public int GetSecondsLeftTillNextSpawn(int entityId)
    {
        if (GetConfigForInstance(entityId) is not { } config)
            return 0;

        int next = SpawnCountRestrictionStorage.TryGetCategoryFromConfig(config.Id, out string? category)
            ? SpawnCountRestrictionStorage.GetNearestCooldownForCategory(category)
            : NextSpawnResetTimestamp.GetValueOrDefault(config.Id);
        return Math.Max(next - TimeManager.CurrentTimeGMT0, 0);
    }

    private bool IsResting(int configId) => NextSpawnResetTimestamp.GetValueOrDefault(configId) > TimeManager.CurrentTimeGMT0;

    /// <summary>
    /// The slots learn of a pirate when its map first opens. Until then it would be promised also while all slots are taken or rest, and
    /// the player would fly to an empty map.
    /// </summary>
    private bool HasRoomFor(SpaceEntityConfig config) => SpawnCountRestrictionStorage.TryGetCategoryFromConfig(config.Id, out _)
        || SpaceEntityData.Get(config.EntityId)?.SpecificData is not PirateData { AffectOnMaxSpawnedCount: true }
        || SpawnCountRestrictionStorage.CanSpawnElementFromCategory(nameof(PirateData));
}
