namespace Game.Modes;

/// <summary>One pick-up of the star map: how often it can still be taken, and when it comes back.</summary>
public sealed partial class LootState
{
    private const Source COOLDOWN_SOURCE = Source.Loot;

    private static SpawnCountRestrictionStorage s_spawnRestrictStorage = new();

    static LootState() => App.reset += static () => s_spawnRestrictStorage = new SpawnCountRestrictionStorage();

    [Member(1), Key("id")] public int LootId { get; set; } = -1;

    /// <summary>How often it can still be taken.</summary>
    [Member(2), Key("count")] public int Count { get; set; }

    public LootData? LootData => LootData.Get(LootId);
    public bool IsEmpty => Count < 1;
    public string CooldownTimerId => $"{COOLDOWN_SOURCE}{LootId}";
    public int SecondsLeftToNextSpawn => Count > 0 ? 0 : TimersInfo.SecondsLeftOnTimer(CooldownTimerId);

    /// <summary>It is there, but can't be taken now.</summary>
    public bool IsLocked => LootData is { } loot && (!CanAppear(loot) || (loot.Type == LootData.LootType.Common && IsCrowdedOut(loot)));

    private static PlayerData Me => PlayerData.Current;

    public static void AssignSpawnStorage(SpawnCountRestrictionStorage storage) => s_spawnRestrictStorage = storage;

    /// <summary>Whether its event or its advertisement is there.</summary>
    public static bool CanAppear(LootData loot) => loot.Type switch
    {
        LootData.LootType.AdsGold => GameCore.Ads is not { } ads || ads.IsReady(GameAds.Type.Gold),
        LootData.LootType.Halloween => GameplayEvents.HasEventsWithActivity(EventActivity.Halloween),
        LootData.LootType.Cyberpunk => GameplayEvents.HasEventsWithActivity(EventActivity.Cyberpunk),
        LootData.LootType.Battlepass => GeneralData.Current.Battlepass.CurrentSeason != null,
        LootData.LootType.Spring => GameplayEvents.HasEventsWithActivity(EventActivity.SpringEvent032022),
        _ => true,
    };

    public bool CanClaimLoot() => Count > 0 && (LootData is { SpawnRestrictionEnabled: true } loot ? HoldsSlot(loot) : !IsLocked);

    public void UpdateCooldownTimer()
    {
        // The nodes of the open map hear of the timer too, and must find the loot full by then.
        TimerManager.Handlers.RemoveCompletedHandler(COOLDOWN_SOURCE, OnCooldownTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToFront(COOLDOWN_SOURCE, OnCooldownTimerCompleted);
    }

    public void OnCooldownTimerCompleted(CompletedTimerData data)
    {
        if (data.id != CooldownTimerId || LootData is not { } loot)
            return;

        Count = loot.ItemCount;
        if (loot.IsCyberpunk)
            Me.CyberpunkEvent.Reset();
    }

    private static bool HoldsSlot(LootData loot) => s_spawnRestrictStorage.IsSpawned(loot.SpawnRestrictionCategoryName, loot.Id);

    private static bool IsCrowdedOut(LootData loot) =>
        loot.SpawnRestrictionEnabled && !HoldsSlot(loot)
            && !s_spawnRestrictStorage.CanSpawnElementFromCategory(loot.SpawnRestrictionCategoryName);

    /// <summary>Empties it, and says when it is full again.</summary>
    private void Consume(LootData loot)
    {
        Count = 0;
        if (!loot.Respawn)
            return;

        int respawn = StartCooldown(loot);
        if (s_spawnRestrictStorage.TryGetCategoryFromConfig(LootId, out string? category))
            s_spawnRestrictStorage.MoveCategoryElementToCooldown(category, LootId, respawn);
        UpdateCooldownTimer();
    }

    /// <summary>Answers its end by the server's clock, which the slots go by.</summary>
    private int StartCooldown(LootData loot)
    {
        if (loot.RespawnDaily)
        {
            DateTime next = TimeManager.NextDayStart;
            TimerManager.AddOrUpdateDailyTimer(COOLDOWN_SOURCE, next, CooldownTimerId);
            return TimeConverter.ConvertDateTimeToUnixTime(next) - Me.TimeZone;
        }

        int length = loot.RandomCooldown;
        TimerManager.AddTimer(COOLDOWN_SOURCE, length, loot.RespawnCycle ? Perk.Cyclic : Perk.None, CooldownTimerId);
        return TimeManager.CurrentTimeGMT0 + length;
    }
}
