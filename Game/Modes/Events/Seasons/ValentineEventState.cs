/*
 * Keeps a player's gift counts, currency and notification values for one event, and reports boss
 * damage to a leaderboard. Damage needs no record: the static constructor subscribes
 * ProcessGameEvent, which hands each game event to SeasonalCounting. Currency is counted per
 * record, and only after Initialize has registered OnEventCurrencyAdd. The gift counts are plain
 * storage, changed through their setters.
 */
namespace Game.Modes;

/// <summary>What the player keeps of the gift event.</summary>
public sealed class ValentineEventState
{
    public const string VALENTINES_SENT = "valentines_sent";
    public const string VALENTINES_GOT = "valentines_got";
    public const string CURRENCY_COLLECTED = "currency_collected";
    public const string BOSS_TOTAL_DAMAGE = "boss_total_damage";
    public const string PLAYER_NOTIFIED = "player_notified";
    public const string NOTIFICATION_SHOWED_TS = "notification_showed_ts";

    /// <summary>
    /// Remembers the current subscription so that Watch can replace it instead of adding a second
    /// one.
    /// </summary>
    private Inventory.Handler? m_currencyInventoryHandler;

    /// <summary>
    /// Tied to the first use of the type: until something touches an instance or a static member,
    /// no battle is reported.
    /// </summary>
    static ValentineEventState() => GameEventManager.AddHandler(ProcessGameEvent);

    public static ValentineEventState? Instance => PlayerData.WorkingCopy?.ValentineEvent;

    [Member(1), Key(VALENTINES_SENT)] public int ValentinesSent { get; set; }
    [Member(2), Key(VALENTINES_GOT)] public int ValentinesGot { get; set; }
    [Member(3), Key(CURRENCY_COLLECTED)] public int CurrencyCollected { get; set; }
    [Member(4), Key(BOSS_TOTAL_DAMAGE)] public long BossTotalDamage { get; set; }
    [Member(5), Key(PLAYER_NOTIFIED)] public bool PlayerNotified { get; set; }
    [Member(6), Key(NOTIFICATION_SHOWED_TS), Moment(nameof(TimeManager.CurrentTime))] public int NotificationShowedTs { get; set; }

    public static void ProcessGameEvent(GameEventBase e) =>
        SeasonalCounting.CountDamage(e, EventActivity.ValentinesDay, LeaderboardType.ValentineBossDamage2022);

    /// <summary>Nothing calls it so far, so the currency is not counted.</summary>
    public void Initialize() => m_currencyInventoryHandler =
        SeasonalCounting.Watch(m_currencyInventoryHandler, CurrencyStorage.Const.ValentinesDayHeartId, OnEventCurrencyAdd);

    /// <summary>
    /// Called for gains whose item id matches the one given to Watch; each raises the total by the
    /// pack's count before the score is posted.
    /// </summary>
    public void OnEventCurrencyAdd(ItemPack itemPack, bool notify)
    {
        CurrencyCollected = Saturating.Add(CurrencyCollected, itemPack.Count);
        PlayerSession.PostScore(LeaderboardType.ValentineCurrency2022, useShortCheckCycle: true);
    }
}
