/*
 * Keeps the saved state of quests and live events, each as a section with its own member number
 * and key. The sections begin as fresh objects, except HalloweenEvent, which begins as null.
 * GetActivityState turns a quest period into the matching section; it is static and reads through
 * Current, so for the daily or weekly period it throws while no record is loaded.
 */
namespace Game.Core;

// Progress in quests and live events.
public sealed partial class PlayerData
{
    /// <summary>
    /// The type given to the constructor must agree with the case in GetActivityState that returns
    /// this property, or callers would get the state of another period.
    /// </summary>
    [Member(46), Key("quests_daily_activity_state")]
    public QuestsActivityState QuestsDailyActivityState { get; set; } = new(QuestActivityTypes.Daily);

    /// <summary>
    /// A new period needs a property like this one and a case in GetActivityState; without the case
    /// the lookup returns null.
    /// </summary>
    [Member(47), Key("quests_weekly_activity_state")]
    public QuestsActivityState QuestsWeeklyActivityState { get; set; } = new(QuestActivityTypes.Weekly);

    [Member(400), Key("inferno_event")] public InfernoEventState InfernoEvent { get; set; } = new();
    [Member(401), Key("xmas_2021_event")] public XmasEventState XmasEventState { get; set; } = new();
    [Member(402), Key("spring_032022_event")] public SpringEventState SpringEventState { get; set; } = new();
    [Member(406), Key("event_notification_storage")] public GameplayEventNotificationStorage EventNotificationStorage { get; set; } = new();
    [Member(407), Key("daily_rating_storage")] public DailyRatingStorage DailyRatingStorage { get; set; } = new();
    /// <summary>
    /// Same type as XmasEventState above, but with its own number and key, so progress in one event
    /// does not overwrite the other.
    /// </summary>
    [Member(408), Key("xmas_2022_event")] public XmasEventState Xmas2022EventState { get; set; } = new();
    [Member(409), Key("immortal_boss_states_storage")] public ImmortalBossStateStorage ImmortalBossStateStorage { get; set; } = new();
    [Member(411), Key("event_rating_storage")] public EventRatingStorage EventRatingStorage { get; set; } = new();
    [Member(412), Key("event_history_state_storage")] public EventHistoryStateStorage EventHistoryStorage { get; set; } = new();
    [Member(413), Key("event_quest_set_progress_storage")] public EventQuestSetProgressStorage EventQuestSetProgressStorage { get; set; } =
        new();
    /// <summary>
    /// Stays null until something assigns it, so readers must check for null first.
    /// </summary>
    [Member(1012), Key("halloween_event")] public HalloweenEventState? HalloweenEvent { get; set; }
    [Member(1013), Key("cyberpunk_event")] public CyberpunkEventState CyberpunkEvent { get; set; } = new();
    [Member(1015), Key("valentine_event_state")] public ValentineEventState ValentineEvent { get; set; } = new();
    [Member(1022), Key("invasion_event")] public InvasionEventState InvasionEvent { get; set; } = new();

    /// <summary>Null for a period without a state.</summary>
    public static QuestsActivityState? GetActivityState(QuestActivityTypes type) => type switch
    {
        QuestActivityTypes.Daily => Current.QuestsDailyActivityState,
        QuestActivityTypes.Weekly => Current.QuestsWeeklyActivityState,
        _ => null,
    };
}
