namespace Game.Data;

/// <summary>The quests of one category, with a daily gift if there is one.</summary>
public sealed class ExtendedQuestData
{
    public enum QuestType { None = 0, LevelUp = 1, ChapterRewards = 2, TotalRecharge = 3, DailyTopUp = 4, DailyQuests = 5, MainQuests = 6 }

    [Member(1), Key("type")] public QuestType Type { get; set; }
    [Member(2), Key("quest_list")] public List<Quest> QuestList { get; set; } = [];
    [Member(3), Key("free_reward_available")] public bool FreeRewardAvailable { get; set; }
    [Member(4), Key("free_reward_item")] public SecureItemPack? FreeRewardItem { get; set; }

    /// <summary>The group is offered only while such an event runs. Any: always.</summary>
    [Member(5), Key("activity_depended")] public EventActivity ActivityDependent { get; set; }

    /// <summary>What is there when the server has sent no group at all.</summary>
    public static ExtendedQuestData DefaultConfig => new()
    {
        Type = QuestType.LevelUp,
        QuestList = [ReachLevel(900, 5, gold: 100, silver: 500), ReachLevel(901, 10, gold: 200, silver: 1000)],
    };

    private static Quest ReachLevel(int id, int level, int gold, int silver) => new()
    {
        Id = id,
        IsRetrospective = true,
        Condition = new ReachPlayerLevelCondition { Level = level },
        Description = new LocalizedString { [Language.Chinese] = $"Reach {level} lvl" },
        Reward = [new(11456, gold), new(11490, silver)],
    };
}
