/*
 * Combines three things for one season: currency counting, daily quests and boss damage for a
 * leaderboard. Damage is hooked for the whole type by the static constructor; currency, points and
 * the day start are hooked for one record by Initialize. The quest steps live in SeasonalQuests,
 * which reads and writes this record through ISeasonWithQuests, so the quest properties here are
 * shared state between the two.
 */
namespace Game.Modes;

/// <summary>What the player keeps of the summer event. Records have no place for it so far.</summary>
public sealed class SummerEventState : ISeasonWithQuests
{
    public const string CURRENCY_COLLECTED = "currency_collected";
    public const string BOSS_TOTAL_DAMAGE = "boss_total_damage";
    public const string PLAYER_NOTIFIED = "player_notified";
    public const string NOTIFICATION_SHOWED_TS = "notification_showed_ts";
    public const string IMMORTAL_EVENT_BOSS_STATE = "immortal_boss_state";
    public const string QUEST_POINTS_COLLECTED = "quest_points_collected";
    public const string FIRST_TIME_ENTER = "firstTimeEnter";
    public const string CURRENT_QUEST_SET_INDEX = "current_quest_set__index";

    private const EventActivity ACTIVITY = EventActivity.SummerEvent062022;

    // A static constructor, and not a field: that might be initialised later, or never.
    static SummerEventState() => GameEventManager.AddHandler(ProcessGameEvent);

    [Member(0), Key(CURRENCY_COLLECTED)] public int CurrencyCollected { get; set; }
    [Member(1), Key(BOSS_TOTAL_DAMAGE)] public long BossTotalDamage { get; set; }
    [Member(2), Key(PLAYER_NOTIFIED)] public bool PlayerNotified { get; set; }
    [Member(3), Key(NOTIFICATION_SHOWED_TS), Moment(nameof(TimeManager.CurrentTime))] public int NotificationShowedTs { get; set; }
    [Member(4), Key(IMMORTAL_EVENT_BOSS_STATE)] public ImmortalEventBossState ImmortalEventBossState { get; set; } = new();
    [Member(5), Key(QUEST_POINTS_COLLECTED)] public int QuestPointsCollected { get; set; }
    /// <summary>
    /// Cleared by SeasonalQuests.Start only once a set has been found. If no event runs at that
    /// moment, it stays true and the next Initialize tries again.
    /// </summary>
    [Member(6), Key(FIRST_TIME_ENTER)] public bool FirstTimeEnter { get; set; } = true;

    /// <summary>The id of the day's quest set.</summary>
    [Member(7), Key(CURRENT_QUEST_SET_INDEX)] public int CurrentQuestSetIndex { get; set; } = DailyQuestSet.NONE;

    /// <summary>
    /// The lowest int as firstDay leaves the day unlimited. If the current set has left a list of
    /// three, day -2 gives index (-2 % 3 + 3) % 3 = 1.
    /// </summary>
    private SeasonalQuests Quests => field ??= new SeasonalQuests(this, ACTIVITY, firstDay: int.MinValue);

    /// <summary>
    /// Ignores events other than battles with an immortal boss, and those fought while the first
    /// active event is missing or has a ServerId of 0.
    /// </summary>
    public static void ProcessGameEvent(GameEventBase e) => SeasonalCounting.CountDamage(e, ACTIVITY, LeaderboardType.ImmortalBossDamage);

    public void Initialize() => Quests.Start(CurrencyStorage.Const.PirateRevengeSparksId);

    public void OnEventCurrencyAdd(ItemPack itemPack, bool notify)
    {
        CurrencyCollected = Saturating.Add(CurrencyCollected, itemPack.Count);
        PlayerSession.PostScore(LeaderboardType.ImmortalBossCurrency, useShortCheckCycle: true);
    }

    public void OnQuestPointsAdd(ItemPack itemPack, bool notify) => Quests.AddPoints(itemPack);

    /// <summary>A new day of the event.</summary>
    public void ResetValues() => Quests.StartDay();

    /// <summary>
    /// Moves on at each call: with sets 5, 8 and 9 and 8 in force, it gives 9, then 5. StartDay
    /// already does this, so an extra call skips a set.
    /// </summary>
    public void SetQuestIndex() => Quests.ChooseSet();

    /// <summary>
    /// Acts on the set in force, so it belongs after SetQuestIndex; called before, it would reset
    /// the previous set.
    /// </summary>
    public void ResetQuestStates() => Quests.ResetSet();
}
