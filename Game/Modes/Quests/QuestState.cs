// Shell: counting and claims.
namespace Game.Modes;

/// <summary>The player's progress in one quest.</summary>
public sealed class QuestState
{
    public const string QUEST_ID = "questId";
    public const string STATE = "state";
    public const string CURRENT_COUNT = "currentCount";
    public const string START_TIME = "startTime";
    public const string IS_NEW = "isNew";

    public static Action? OnClaimed { get; set; }

    [Member(21), Key(QUEST_ID)] public int QuestId { get; set; }
    [Member(22), Key(STATE)] public QuestStates.State State { get; set; }
    [Member(23), Key(CURRENT_COUNT)] public long CurrentCount { get; set; }

    /// <summary>When the record was made, on the player's own clock.</summary>
    [Member(25), Key(START_TIME)] public DateTime StartTime { get; set; }

    /// <summary>Until the player has seen it in the list.</summary>
    [Member(26), Key(IS_NEW)] public bool IsNew { get; set; }

    public BaseQuest? Data => null;

    public BaseCondition? Condition => null;

    public int TargetCount => 0;

    public bool DataIsFine => false;

    public bool IsWatchAdsQuest => false;

    public bool IsStaminaQuest => false;

    public bool CheckConditions() => false;

    public bool OnEvent(GameEventBase e) => false;

    public void Claim()
    {
    }

    public string GetIcon() => "";
}
