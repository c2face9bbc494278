namespace Game.Data;

/// <summary>A group of chains that share rewards for the whole.</summary>
public interface IQuestSetBaseData
{
    int Id { get; set; }
    List<QuestChain> Quests { get; set; }
    List<ArenaLeagueReward> RewardsByQuestsCount { get; set; }
}

/// <summary>The chains of a live event.</summary>
public sealed class QuestsSet : IQuestSetBaseData
{
    public const int InvalidId = -1;

    [Member(0), Key("_id")] public int Id { get; set; } = InvalidId;
    [Member(1), Key("quests")] public List<QuestChain> Quests { get; set; } = [];

    /// <summary>What the set pays as a whole: each step's count is a threshold.</summary>
    [Member(2), Key("rewardsByQuestsCount")] public List<ArenaLeagueReward> RewardsByQuestsCount { get; set; } = [];

    /// <summary>A copy without an id.</summary>
    public QuestsSet Clone() => new()
    {
        Quests = Quests.ConvertAll(chain => chain.Clone()),
        RewardsByQuestsCount = RewardsByQuestsCount.ConvertAll(step => new ArenaLeagueReward
        {
            count = step.count,
            items = step.items.ConvertAll(pack => pack.Clone()),
            bonusItems = step.bonusItems.ConvertAll(pack => pack.Clone()),
        }),
    };
}
