/*
 * Counts the loot of the autumn event and rolls at each catch whether a pirate appears.
 * CollectLoot raises the counters and may set SpawnPirate; BlockLoot clears that flag, blocks the
 * loot and starts a timer. When the timer completes, Reset opens the next round, provided that
 * UpdateTimer has hooked the handler.
 */
namespace Game.Modes;

/// <summary>What the player keeps of the autumn event. The more loot he has collected, the likelier a pirate comes for it.</summary>
public sealed class HalloweenEventState
{
    public const string LOOT_COLLECTED = "loot_collected";
    public const string SPAWN_PIRATE = "spawn_pirate";
    public const string LOOT_BLOCKED = "loot_blocked";
    public const string BOSSES_KILLED = "bosses_killed";
    public const string PLAYER_NOTIFIED = "player_notified";
    public const string NOTIFICATION_SHOWED_TS = "notification_showed_ts";
    public const string CURRENCY_COLLECTED = "total_currency_collected";
    public const string TOTAL_LOOT_COLLECTED = "total_loot_collected";
    public const string LAST_TIME_BOSS_KILLED_TS = "last_time_boss_killed";

    private const Source TIMER_SOURCE = Source.HalloweenLoot;
    private const int COOLDOWN = 7200;

    [Member(1), Key(LOOT_COLLECTED)] public int LootCollected { get; set; }
    [Member(2), Key(SPAWN_PIRATE)] public bool SpawnPirate { get; set; }
    [Member(3), Key(LOOT_BLOCKED)] public bool LootBlocked { get; set; }
    [Member(4), Key(BOSSES_KILLED)] public long BossesKilled { get; set; }
    [Member(5), Key(PLAYER_NOTIFIED)] public bool PlayerNotified { get; set; }
    [Member(6), Key(NOTIFICATION_SHOWED_TS), Moment(nameof(TimeManager.CurrentTime))] public int NotificationShowedTs { get; set; }
    [Member(7), Key(CURRENCY_COLLECTED)] public int CurrencyCollected { get; set; }
    [Member(8), Key(TOTAL_LOOT_COLLECTED)] public int TotalLootCollected { get; set; }
    [Member(9), Key(LAST_TIME_BOSS_KILLED_TS), Moment(nameof(TimeManager.CurrentTime))] public int LastTimeBossKilledTs { get; set; }

    public void CollectLoot(int count)
    {
        LootCollected++;
        TotalLootCollected++;
        CurrencyCollected = Saturating.Add(CurrencyCollected, count);
        // LootCollected has already been raised, so the first catch of a round is evaluated at 1,
        // not 0.
        int roll = RandomStatic.Next(100);
        // The roll runs from 0 to 99, so a chance of 30 wins on 0 to 29. The |= keeps a pirate
        // already won when a later roll fails.
        SpawnPirate |= MissionStorage.Const.HalloweenCurrencyToPirateSpawnChanceFunc.Evaluate(LootCollected) > roll;
    }

    /// <summary>The pirate has come. There is no more loot for two hours.</summary>
    public void BlockLoot()
    {
        SpawnPirate = false;
        LootBlocked = true;
        TimerManager.AddTimer(TIMER_SOURCE, COOLDOWN, Perk.None);
    }

    public void UpdateTimer()
    {
        // Removing before appending leaves a single subscription however often this is called. It
        // works across records too, because the handler is static and its delegates compare equal.
        TimerManager.Handlers.RemoveCompletedHandler(TIMER_SOURCE, OnCooldownTimerCompleted);
        TimerManager.Handlers.AppendCompletedHandlerToBack(TIMER_SOURCE, OnCooldownTimerCompleted);
    }

    /// <summary>
    /// Only the round starts over: the chance climbs from the first catch again, while
    /// TotalLootCollected and CurrencyCollected keep their values.
    /// </summary>
    public void Reset()
    {
        LootCollected = 0;
        SpawnPirate = false;
        LootBlocked = false;
    }

    /// <summary>
    /// Looks up the record when the timer completes, so a record replaced in the meantime is not
    /// the one reset.
    /// </summary>
    private static void OnCooldownTimerCompleted(CompletedTimerData data) => PlayerData.Current.HalloweenEvent?.Reset();
}
