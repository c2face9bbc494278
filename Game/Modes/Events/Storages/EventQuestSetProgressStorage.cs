// Shell: counting.
namespace Game.Modes;

/// <summary>The player's points towards the quest sets of live events.</summary>
public sealed class EventQuestSetProgressStorage
{
    public const string LIST = "data_list";

    public static EventQuestSetProgressStorage? Instance => PlayerData.WorkingCopy?.EventQuestSetProgressStorage;

    [Member(1), Key(LIST)] public EventQuestSetProgressList List { get; set; } = new();

    public static string GetId(int eventId) => $"{eventId}";

    public int GetValueFor(int eventId) => List.GetElement(GetId(eventId), addIfNotExists: true)!.ProgressValue;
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
