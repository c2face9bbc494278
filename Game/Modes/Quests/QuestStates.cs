// Shell: the tables of the configuration, the refresh, and claims.
using QuestType = Game.Data.ExtendedQuestData.QuestType;

namespace Game.Modes;

/// <summary>The quest section of the player record: his progress in every quest, achievement and quest set.</summary>
public sealed class QuestStates
{
    public const string QUESTS = "quests";
    public const string ACHIEVEMENTS = "achievements";
    public const string QUESTS_VIEW_DATE = "qViewDate";
    public const string NEW_QUESTS = "newQuests";
    public const string QUEST_SETS = "quests_sets";
    public const string MAX_DAMAGE_STORAGE = "max_damage_storage";
    public const string CONDITION_COUNTERS_STORAGE = "condition_counters_storage";
    public const string EXTENDED_QUESTS = "extended_quests";

    /// <summary>How far a quest has come. Saved as numbers; there is no 2.</summary>
    public enum State { Waiting = 0, Active = 1, Completed = 3, Claimed = 4 }

    public static Action? OnCompleted { get; set; }
    public static Action? OnQuestsViewed { get; set; }

    public static QuestStates? Instance => DataSync.IsInit ? PlayerData.WorkingCopy?.Quests : null;

    [Member(1), Key(QUESTS)] public List<QuestState> Quests { get; set; } = [];
    [Member(2), Key(ACHIEVEMENTS)] public List<AchievementState> Achievements { get; set; } = [];
    [Member(3), Key(QUESTS_VIEW_DATE)] public DateTime QuestsViewDate { get; set; }
    [Member(4), Key(NEW_QUESTS)] public List<int> NewQuests { get; set; } = [];
    [Member(5), Key(QUEST_SETS)] public List<QuestsSetState> QuestSets { get; set; } = [];
    [Member(6), Key(MAX_DAMAGE_STORAGE)] public MaxDamageConditionStorage MaxDamageStorage { get; set; } = new();

    [Member(7), Key(CONDITION_COUNTERS_STORAGE)]
    public CounterValuesForConditionStorage ConditionCountersStorage { get; set; } = new();

    [Member(8), Key(EXTENDED_QUESTS)] public List<ExtendedQuestStorageState> ExtendedQuests { get; set; } = [];

    public static void Init()
    {
    }

    public static void OnRestart()
    {
    }

    public static void OnEvent(GameEventBase e)
    {
    }

    public void UpdateQuests()
    {
    }

    public BaseQuest? GetQuestData(int id) => null;

    public bool HasQuestData(int id) => false;

    public AchievementData? GetAchievementData(int id) => null;

    public bool HasAchievementData(int id) => false;

    public IQuestSetBaseData? GetQuestSetData(int setId) => null;

    public bool HasQuestSetData(int id) => false;

    public CampaignProgressQuest? GetCampaignProgressQuest(int campaignId) => null;

    public QuestChain? GetQuestChainData(int setId, int chainId) => null;

    public ExtendedQuestData? GetExtendedQuestData(QuestType type) => null;

    public Quest? GetExtendedSpecificQuestData(QuestType type, int id) => null;

    public ExtendedQuestState? GetExtendedQuestState(QuestType type, int id) => null;

    public bool CanClaimFreeReward(QuestType type) => false;

    public List<SecureItemPack>? ClaimFreeReward(QuestType type) => null;

    public bool IsQuestActiveOrWaiting(int questId) => false;

    public bool IsAchievementActiveOrWaiting(int achievementId) => false;

    public bool IsQuestsSetActive(int questSetId) => false;

    public bool IsQuestsChainActive(int setId, int chainId) => false;

    public QuestsSetState? GetCampaignProgressQuestState(CampaignProgressQuest progressQuest) => null;

    public bool IsItemDropped(Predicate<int> predicate) => false;

    public void SetQuestsViewed()
    {
        QuestsViewDate = TimeManager.CurrentDayStart;
        OnQuestsViewed?.Invoke();
    }
}
