/*
 * Adds up one event's currency and passes the damage dealt to its boss on to a leaderboard. The
 * two paths are hooked separately: the static constructor subscribes ProcessGameEvent for the
 * whole type, while Initialize subscribes the currency handler of one instance. Currency is kept
 * in the record and then posted as a score; damage goes straight to the board.
 */
namespace Game.Modes;

/// <summary>What the player keeps of the queen's invasion. Records have no place for it so far.</summary>
public sealed class QueenInvasionEventState
{
    public const string CURRENCY_COLLECTED = "currency_collected";
    public const string BOSS_TOTAL_DAMAGE = "boss_total_damage";
    public const string PLAYER_NOTIFIED = "player_notified";
    public const string NOTIFICATION_SHOWED_TS = "notification_showed_ts";
    public const string IMMORTAL_EVENT_BOSS_STATE = "immortal_boss_state";

    private Inventory.Handler? m_currencyInventoryHandler;

    /// <summary>
    /// Runs once, before the first instance or static member is used, so creating more records adds
    /// no further handler.
    /// </summary>
    static QueenInvasionEventState() => GameEventManager.AddHandler(ProcessGameEvent);

    public static QueenInvasionEventState? Instance => null;

    [Member(0), Key(CURRENCY_COLLECTED)] public int CurrencyCollected { get; set; }
    [Member(1), Key(BOSS_TOTAL_DAMAGE)] public long BossTotalDamage { get; set; }
    [Member(2), Key(PLAYER_NOTIFIED)] public bool PlayerNotified { get; set; }
    [Member(3), Key(NOTIFICATION_SHOWED_TS), Moment(nameof(TimeManager.CurrentTime))] public int NotificationShowedTs { get; set; }
    [Member(4), Key(IMMORTAL_EVENT_BOSS_STATE)] public ImmortalEventBossState ImmortalEventBossState { get; set; } = new();

    public static void ProcessGameEvent(GameEventBase e) =>
        SeasonalCounting.CountDamage(e, EventActivity.QueenInvasion, LeaderboardType.ImmortalBossDamage);

    /// <summary>
    /// Handing the former handler to Watch gets it removed first; without that, a second call would
    /// make each gain count twice.
    /// </summary>
    public void Initialize() => m_currencyInventoryHandler =
        SeasonalCounting.Watch(m_currencyInventoryHandler, CurrencyStorage.Const.GEnergyId, OnEventCurrencyAdd);

    public void OnEventCurrencyAdd(ItemPack itemPack, bool notify)
    {
        CurrencyCollected = Saturating.Add(CurrencyCollected, itemPack.Count);
        PlayerSession.PostScore(LeaderboardType.ImmortalBossCurrency, useShortCheckCycle: true);
    }
}
