// Shell: counting and claims.
using QuestType = Game.Data.ExtendedQuestData.QuestType;

namespace Game.Modes;

/// <summary>The player's progress in one quest of a typed list.</summary>
public sealed class ExtendedQuestState
{
    public const string QUEST_ID = "questId";
    public const string STATE = "state";
    public const string CURRENT_COUNT = "currentCount";
    public const string START_TIME = "startTime";
    public const string QUEST_TYPE = "questType";

    public static Action? OnClaimed { get; set; }

    [Member(1), Key(QUEST_ID)] public int QuestId { get; set; }
    [Member(2), Key(STATE)] public QuestStates.State State { get; set; }

    /// <summary>Never above the target.</summary>
    [Member(3), Key(CURRENT_COUNT)] public long CurrentCount { get; set; }

    /// <summary>When the record was made or last reset, on the player's own clock.</summary>
    [Member(4), Key(START_TIME)] public DateTime StartTime { get; set; }

    /// <summary>The list that the quest belongs to.</summary>
    [Member(5), Key(QUEST_TYPE)] public QuestType QuestType { get; set; }

    public Quest? Data => null;

    public BaseCondition? Condition => null;

    public int TargetCount => 0;

    public bool DataIsFine => false;

    public bool CheckConditions() => false;

    public bool OnEvent(GameEventBase e) => false;

    public List<SecureItemPack>? Claim() => null;

    public void Reset()
    {
        CurrentCount = 0;
        StartTime = TimeManager.CurrentDateTime;
        if (State is QuestStates.State.Completed or QuestStates.State.Claimed)
            State = QuestStates.State.Active;
    }

    public string GetIcon() => "";
}
