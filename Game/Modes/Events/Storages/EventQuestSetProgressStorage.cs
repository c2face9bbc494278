/*
 * Adds up the gains towards the quest set of each event. The base class calls ProcessEvent for
 * events that begin or are already running, which hangs a listener on a tracker; each gain then
 * goes through TrackerValueChangedByDelta into the event's record. Tracker and record share the id
 * from GetId, so an event has one total.
 */
namespace Game.Modes;

/// <summary>The player's points towards the quest sets of live events.</summary>
public sealed class EventQuestSetProgressStorage : EventValueStorage
{
    public const string LIST = "data_list";

    public static EventQuestSetProgressStorage? Instance => PlayerData.WorkingCopy?.EventQuestSetProgressStorage;

    [Member(1), Key(LIST)] public EventQuestSetProgressList List { get; set; } = new();

    public override EventValueTracker.ValueType ValueType => EventValueTracker.ValueType.QuestSet;

    public static string GetId(int eventId) => $"{eventId}";

    /// <summary>
    /// Reads through Find, so an event without a record gets one here and the answer is 0.
    /// </summary>
    public int GetValueFor(int eventId) => Find(eventId).ProgressValue;

    public void TrackerValueChangedByDelta(int positiveDelta, EventQuestSetProgressData ratingData)
    {
        ratingData.ProgressValue = Saturating.Add(ratingData.ProgressValue, positiveDelta);
        DataSync.SaveSoon();
    }

    /// <summary>
    /// Must yield the id that ProcessEvent tracks under, or the tracker would go on counting after
    /// the event ends.
    /// </summary>
    protected override IEnumerable<string> GetTrackerIds(GameplayEvent e) => [GetId(e.ServerId)];

    protected override void ProcessEvent(GameplayEvent e)
    {
        if (!e.IsForActivity(EventActivity.QuestSet))
            return;

        // The record is looked up at each gain, since the limited list may have dropped an earlier
        // one.
        if (e.QuestSetSettings is { } settings)
            Track(e.ServerId, GetId(e.ServerId), settings, delta => TrackerValueChangedByDelta(delta, Find(e.ServerId)));
        else
            KzLog.Error($"You have {EventActivity.QuestSet} activity in event {e.ServerId} but no settings provided");
    }

    private EventQuestSetProgressData Find(int eventId) => List.GetElement(GetId(eventId), addIfNotExists: true)!;
}

public sealed class EventQuestSetProgressList : LimitedListWrapped<EventQuestSetProgressData>;

/// <summary>The points towards the quest set of one event.</summary>
public sealed class EventQuestSetProgressData : ILimitedListElement
{
    public const string ID = "event_id";
    public const string PROGRESS_VALUE = "score";

    [Member(1), Key(ID)] public string Id { get; set; } = "";
    [Member(2), Key(PROGRESS_VALUE)] public int ProgressValue { get; set; }
}
