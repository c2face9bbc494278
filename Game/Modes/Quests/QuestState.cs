namespace Game.Modes;

/// <summary>The player's progress in one quest.</summary>
public sealed class QuestState : IConditionProgress
{
    public const string QUEST_ID = "questId";
    public const string STATE = "state";
    public const string CURRENT_COUNT = "currentCount";
    public const string START_TIME = "startTime";
    public const string IS_NEW = "isNew";

    public QuestState()
    {
    }

    public QuestState(BaseQuest quest)
    {
        QuestId = quest.Id;
        StartTime = TimeManager.CurrentDateTime;
    }

    public static Action? OnClaimed { get; set; }

    [Member(21), Key(QUEST_ID)] public int QuestId { get; set; }
    [Member(22), Key(STATE)] public QuestStates.State State { get; set; }
    [Member(23), Key(CURRENT_COUNT)] public long CurrentCount { get; set; }

    /// <summary>When the record was made, on the player's own clock.</summary>
    [Member(25), Key(START_TIME), Moment(nameof(TimeManager.CurrentTime))] public DateTime StartTime { get; set; }

    /// <summary>Until the player has seen it in the list.</summary>
    [Member(26), Key(IS_NEW)] public bool IsNew { get; set; }

    /// <summary>Null once the configuration lacks the quest.</summary>
    public BaseQuest? Data => QuestStates.Instance?.GetQuestData(QuestId);

    public BaseCondition? Condition => Data?.Condition;
    public int TargetCount => Data?.TargetCount ?? 0;
    public bool DataIsFine => Condition != null;
    public bool IsWatchAdsQuest => QuestConditionUtilities.IsAdsCondition(Condition);

    /// <summary>Whether it is a gift of fuel that waits at certain hours.</summary>
    public bool IsStaminaQuest => Data is DailyQuest { Condition: EmptyCondition, TimeLimits.Count: > 0, Reward: [{ Id: var id }, ..] }
        && id == CurrencyStorage.GetResourceId(CurrencyType.Stamina);

    public bool CheckConditions() => CurrentCount >= TargetCount;

    public bool OnEvent(GameEventBase e)
    {
        if (State != QuestStates.State.Active || Data is not { Condition: { } condition } quest)
            return false;

        CurrentCount = QuestStates.CountsRetrospectively(quest)
            ? condition.CheckConditionRetrospectively()
            : CurrentCount + condition.CheckCondition(e);
        if (CurrentCount < quest.TargetCount)
            return false;

        State = QuestStates.State.Completed;
        if (quest is NewPlayerQuest)
            PlayerData.Current.ShowNewPlayerQuestsEffect = true;
        return true;
    }

    /// <summary>Pays a completed quest.</summary>
    public void Claim()
    {
        if (State != QuestStates.State.Completed || Data is not { Condition: { } condition } quest)
            return;

        // Marked first: the experience refreshes all quests, which may put a new record in this one's place.
        State = QuestStates.State.Claimed;
        using (GameEventManager.Guard())
        {
            EventBuilder report = EventManager.CreateQuestRewardObtained(
                "quest", condition.GetType().Name, quest.TargetCount, quest.Reward, itemsAlreadyAddedToInventory: false);
            PlayerData player = PlayerData.Current;
            player.Inventory.AddRange(quest.Reward);
            player.AddExperience(quest.RewardExp);
            if (GetJourneySteps(quest) is > 0 and var steps)
                BattlepassState.Instance.AddExperience(steps);
            if (!IsStaminaQuest)
                SupplyClanWar();
            EventManager.Instance.Send(report.GetEvent());
        }

        DataSync.CommitAll();
        Listeners.Tell(OnClaimed);
    }

    /// <summary>How far a quest leads on the Journey, while a season of it runs.</summary>
    internal static int GetJourneySteps(BaseQuest quest) => GeneralData.Current.Battlepass.CurrentSeason?.GetSteps(quest) ?? 0;

    public string GetIcon() => Data is { Icon: { Length: > 0 } icon } ? icon : Condition?.DefaultIcon ?? "";

    private void SupplyClanWar()
    {
        if (ClanWarStateObserverTask.ClanWarInfo is not { } war || !war.CanEarnSupplyNow(TimeManager.CurrentTimeGMT0))
            return;

        InboxManager.AddEvent(new ClanWarAddSupplyMessage { Season = war.Season, StageNumber = war.StageNumber });
        GameCore.Instance?.Session?.InboxManager.ForceSync();
        EventManager.SendClanWarSupplyEarned(QuestId, war.CurrentSupply + 1);
    }
}
