using QuestType = Game.Data.ExtendedQuestData.QuestType;

namespace Game.Modes;

/// <summary>The player's progress in one quest of a typed list.</summary>
public sealed class ExtendedQuestState : IConditionProgress
{
    public const string QUEST_ID = "questId";
    public const string STATE = "state";
    public const string CURRENT_COUNT = "currentCount";
    public const string START_TIME = "startTime";
    public const string QUEST_TYPE = "questType";

    public ExtendedQuestState()
    {
    }

    public ExtendedQuestState(Quest quest, QuestType type)
    {
        QuestId = quest.Id;
        QuestType = type;
        StartTime = TimeManager.CurrentDateTime;
        QuestStates.ForgetBestDamage(quest.Condition);
    }

    public static Action? OnClaimed { get; set; }

    [Member(1), Key(QUEST_ID)] public int QuestId { get; set; }
    [Member(2), Key(STATE)] public QuestStates.State State { get; set; }

    /// <summary>Never above the target.</summary>
    [Member(3), Key(CURRENT_COUNT)] public long CurrentCount { get; set; }

    /// <summary>When the record was made or last reset, on the player's own clock.</summary>
    [Member(4), Key(START_TIME), Moment(nameof(TimeManager.CurrentTime))] public DateTime StartTime { get; set; }

    /// <summary>The list that the quest belongs to.</summary>
    [Member(5), Key(QUEST_TYPE)] public QuestType QuestType { get; set; }

    /// <summary>Null once the configuration lacks the quest.</summary>
    public Quest? Data => QuestStates.Instance?.GetExtendedSpecificQuestData(QuestType, QuestId);

    public BaseCondition? Condition => Data?.Condition;
    public int TargetCount => Data?.TargetCount ?? 0;
    public bool DataIsFine => Condition != null;

    public bool CheckConditions() => CurrentCount >= TargetCount;

    public bool OnEvent(GameEventBase e)
    {
        if (State != QuestStates.State.Active || Data is not { Condition: { } condition } quest)
            return false;

        long count = QuestStates.CountsRetrospectively(quest)
            ? condition.CheckConditionRetrospectively()
            : CurrentCount + condition.CheckCondition(e);
        CurrentCount = Math.Min(count, quest.TargetCount);
        if (CurrentCount < quest.TargetCount)
            return false;

        State = QuestStates.State.Completed;
        return true;
    }

    /// <summary>Pays a completed quest and answers what it has paid; null for any other.</summary>
    public List<SecureItemPack>? Claim()
    {
        if (State != QuestStates.State.Completed || Data is not { Condition: { } condition } quest)
            return null;

        // Marked first: the experience refreshes all quests, and just after midnight that resets this one for the new day.
        State = QuestStates.State.Claimed;
        using (GameEventManager.Guard())
        {
            EventBuilder report = EventManager.CreateQuestRewardObtained(
                $"extended_quest_{QuestType}", condition.GetType().Name, quest.TargetCount, quest.Reward,
                    itemsAlreadyAddedToInventory: false);
            PlayerData player = PlayerData.Current;
            player.Inventory.AddRange(quest.Reward);
            player.AddExperience(quest.RewardExp);
            if (quest.ActivityPoints > 0)
            {
                player.QuestsDailyActivityState.AddActivityPoints(quest.ActivityPoints);
                player.QuestsWeeklyActivityState.AddActivityPoints(quest.ActivityPoints);
            }

            EventManager.Instance.Send(report.GetEvent());
        }

        DataSync.CommitAll();
        Listeners.Tell(OnClaimed);
        return quest.Reward;
    }

    public void Reset()
    {
        CurrentCount = 0;
        StartTime = TimeManager.CurrentDateTime;
        if (State is QuestStates.State.Completed or QuestStates.State.Claimed)
            State = QuestStates.State.Active;
        QuestStates.ForgetBestDamage(Condition);
    }

    public string GetIcon() => Data is { Icon: { Length: > 0 } icon } ? icon : Condition?.DefaultIcon ?? "";

    /// <summary>A new quest of a list begins at once.</summary>
    internal void Open()
    {
        if (State == QuestStates.State.Waiting)
            State = QuestStates.State.Active;
    }
}
