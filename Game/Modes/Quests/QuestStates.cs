using QuestType = Game.Data.ExtendedQuestData.QuestType;

namespace Game.Modes;

/// <summary>
/// The quest section of the player record: his progress in every quest, achievement and quest set, all counted from
/// the events of the game.
/// </summary>
public sealed partial class QuestStates
{
    public const string QUESTS = "quests";
    public const string ACHIEVEMENTS = "achievements";
    public const string QUESTS_VIEW_DATE = "qViewDate";
    public const string NEW_QUESTS = "newQuests";
    public const string QUEST_SETS = "quests_sets";
    public const string MAX_DAMAGE_STORAGE = "max_damage_storage";
    public const string CONDITION_COUNTERS_STORAGE = "condition_counters_storage";
    public const string EXTENDED_QUESTS = "extended_quests";

    private static readonly WaitForRealTime s_period = new(1);

    private static TaskBase? s_updateTask;

    /// <summary>How far a quest has come. Saved as numbers; there is no 2.</summary>
    public enum State { Waiting = 0, Active = 1, Completed = 3, Claimed = 4 }

    /// <summary>Something has become ready to be claimed: at most once for each game event. Quest sets never tell.</summary>
    public static Action? OnCompleted { get; set; }

    public static Action? OnQuestsViewed { get; set; }

    public static QuestStates? Instance => DataSync.IsInit ? PlayerData.WorkingCopy?.Quests : null;

    [Member(1), Key(QUESTS)] public List<QuestState> Quests { get; set; } = [];
    [Member(2), Key(ACHIEVEMENTS)] public List<AchievementState> Achievements { get; set; } = [];

    /// <summary>The game day on which the quests were last looked at. Kept in the record only.</summary>
    [Member(3), Key(QUESTS_VIEW_DATE), Moment(nameof(TimeManager.CurrentDayStart))] public DateTime QuestsViewDate { get; set; }

    /// <summary>Kept in the record only.</summary>
    [Member(4), Key(NEW_QUESTS)] public List<int> NewQuests { get; set; } = [];

    [Member(5), Key(QUEST_SETS)] public List<QuestsSetState> QuestSets { get; set; } = [];
    [Member(6), Key(MAX_DAMAGE_STORAGE)] public MaxDamageConditionStorage MaxDamageStorage { get; set; } = new();

    [Member(7), Key(CONDITION_COUNTERS_STORAGE)]
    public CounterValuesForConditionStorage ConditionCountersStorage { get; set; } = new();

    [Member(8), Key(EXTENDED_QUESTS)] public List<ExtendedQuestStorageState> ExtendedQuests { get; set; } = [];

    public static void Init()
    {
        GameEventManager.RemoveHandler(OnEvent);
        GameEventManager.AddHandler(OnEvent);
        PlayerData.OnExpChanged -= OnExperienceChanged;
        PlayerData.OnExpChanged += OnExperienceChanged;
        DailyLogicTimer.OnDayStart -= Refresh;
        DailyLogicTimer.OnDayStart += Refresh;
        GameplayEvents.onConfigurationChanged -= Refresh;
        GameplayEvents.onConfigurationChanged += Refresh;
        Refresh();
        AccountScope.OnEnd(OnRestart);
        s_updateTask?.Stop();
        s_updateTask = new WaitingQuests().Run();
    }

    public static void OnRestart() => s_updateTask?.Stop();

    /// <summary>Lets everything count an event.</summary>
    public static void OnEvent(GameEventBase e)
    {
        if (Instance is not { } states)
            return;

        // By index, and with the lists read again at each step: whoever hears of a count may claim, which changes them.
        bool isAnyCompleted = false;
        for (int i = 0; i < states.Quests.Count; i++)
            isAnyCompleted |= Count(states.Quests[i], e);
        for (int i = 0; i < states.Achievements.Count; i++)
            isAnyCompleted |= Count(states.Achievements[i], e);
        for (int i = 0; i < states.QuestSets.Count; i++)
            states.QuestSets[i].OnEvent(e);
        for (int list = 0; list < states.ExtendedQuests.Count; list++)
        {
            List<ExtendedQuestState> quests = states.ExtendedQuests[list].Quests;
            for (int i = 0; i < quests.Count; i++)
                isAnyCompleted |= Count(quests[i], e);
        }

        if (isAnyCompleted)
            Listeners.Tell(OnCompleted);
    }

    /// <summary>Lets the newcomer's quests count what happened before they began. All others have heard of it.</summary>
    public void CountForNewcomer(GameEventBase e)
    {
        foreach (QuestState quest in Quests.FindAll(static quest => quest.Data is NewPlayerQuest))
            Count(quest, e);
        UpdateQuests();
    }

    public static void OnAchievementGoalCompleted(AchievementGoal goal) => UnlockAchievement(
        SocialPluginBase.GetPluginBySocialType(SocialPluginBase.GetSocialTypeByCurrentPlatform(), isAutoLogin: true), goal, null);

    /// <summary>
    /// Tells the platform's game service of a goal, if the player is signed in there with the account attached to this one.
    /// </summary>
    public static bool UnlockAchievement(ISocialPlugin? plugin, AchievementGoal goal, Action<bool>? callback)
    {
        bool isAttached = plugin is { IsSessionValid: true }
            && SocialNetworkLoginTask.LastSocialUserData is { socialNetworkUid: { Length: > 0 } user }
            && user == SocialDataObserverTask.Data?.platformId;
        if (!isAttached || goal.CurrentPlatformAchievementId is not { Length: > 0 } id)
        {
            callback?.Invoke(false);
            return false;
        }

        plugin!.UnlockAchievement(id, callback);
        EventManager.SendAchievementUnlocked(id);
        return true;
    }

    public ExtendedQuestState? GetExtendedQuestState(QuestType type, int id) => FindList(type)?.GetQuestStateByQuestId(id);

    public bool CanClaimFreeReward(QuestType type) => FindList(type)?.CanClaimFreeReward() == true;

    public List<SecureItemPack>? ClaimFreeReward(QuestType type) => FindList(type)?.ClaimFreeReward();

    public bool IsQuestActiveOrWaiting(int questId) =>
        HasQuestData(questId) && Quests.Find(quest => quest.QuestId == questId) is { State: State.Waiting or State.Active };

    public bool IsAchievementActiveOrWaiting(int achievementId) =>
        HasAchievementData(achievementId) && Achievements.Find(achievement => achievement.Id == achievementId)?.HasCurrentGoal() == true;

    public bool IsQuestsSetActive(int questSetId) => HasQuestSetData(questSetId) && FindSet(questSetId) != null;

    public bool IsQuestsChainActive(int setId, int chainId) =>
        HasQuestSetData(setId) && FindSet(setId)?.QuestsChainStates.Find(chain => chain.Id == chainId)?.HasCurrentGoal() == true;

    public QuestsSetState? GetCampaignProgressQuestState(CampaignProgressQuest progressQuest) => FindSet(progressQuest.CampaignId);

    /// <summary>Whether a quest that the player can work on pays an item, also as part of a bundle.</summary>
    public bool IsItemDropped(Predicate<int> predicate) => Quests.Exists(quest =>
        quest is { State: State.Active or State.Completed, Data: { } data }
            && ItemHelper.MayBring(data.Reward, predicate));

    public void SetQuestsViewed()
    {
        QuestsViewDate = TimeManager.CurrentDayStart;
        Listeners.Tell(OnQuestsViewed);
    }

    /// <summary>Whether a quest's count is worked out from the player's record.</summary>
    internal static bool CountsRetrospectively(BaseQuest quest) => quest is { IsRetrospective: true, Condition.SupportRetrospective: true };

    /// <summary>Counts an event, so that a condition that fails stops no other.</summary>
    internal static bool Count(IConditionProgress progress, GameEventBase e)
    {
        try
        {
            return progress.OnEvent(e);
        }
        catch (Exception error)
        {
            ReportOnce(progress.Condition?.UniqueId, error);
            return false;
        }
    }

    /// <summary>Runs one condition's part of something, so that a fault in it stops no other.</summary>
    internal static void Attempt(BaseCondition? condition, Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            ReportOnce(condition?.UniqueId, error);
        }
    }

    /// <summary>A quest that starts again is not held to the best that was done in it before.</summary>
    internal static void ForgetBestDamage(BaseCondition? condition)
    {
        if (condition?.UniqueId is { } id && Instance?.MaxDamageStorage is { } storage && storage.GetValue(id) != 0)
            storage.WriteValue(id, 0);
    }

    private static void OnExperienceChanged(int oldLevel, int newLevel) => Refresh();

    private static void Refresh() => Instance?.UpdateQuests();

    private ExtendedQuestStorageState? FindList(QuestType type) => ExtendedQuests.Find(list => list.Type == type);

    private QuestsSetState? FindSet(int id) => QuestSets.Find(set => set.SetId == id);

    /// <summary>Opens each quest when its time has come.</summary>
    private sealed class WaitingQuests : WatchTask
    {
        protected override IEnumerator Watch()
        {
            while (Instance != null)
            {
                yield return s_period;
                if (Instance is { m_nextUpdateTime: not NEVER } states && states.m_nextUpdateTime < TimeManager.CurrentTime)
                    states.UpdateQuests();
            }
        }
    }
}
