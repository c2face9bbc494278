// Shell: the free reward.
using QuestType = Game.Data.ExtendedQuestData.QuestType;

namespace Game.Modes;

/// <summary>The player's progress in one typed list of quests, such as the daily ones.</summary>
public sealed class ExtendedQuestStorageState
{
    public const string TYPE = "quest_type";
    public const string QUESTS = "quests";
    public const string FREE_REWARD_NEXT_CLAIM_TIMESTAMP = "reward_next_claim";

    [Member(1), Key(TYPE)] public QuestType Type { get; set; }

    /// <summary>In the order of the configuration.</summary>
    [Member(2), Key(QUESTS)] public List<ExtendedQuestState> Quests { get; set; } = [];

    /// <summary>From when the free reward may be claimed again, in GMT.</summary>
    [Member(3), Key(FREE_REWARD_NEXT_CLAIM_TIMESTAMP)] public int FreeRewardNextClaimTimestamp { get; set; }

    public ExtendedQuestState? GetQuestStateByQuestId(int id) => Quests.Find(quest => quest.QuestId == id);

    /// <summary>Whether it is time; a list without a free reward says so too.</summary>
    public bool CanClaimFreeReward() => TimeManager.CurrentTimeGMT0 >= FreeRewardNextClaimTimestamp;

    public List<SecureItemPack>? ClaimFreeReward() => null;
}
