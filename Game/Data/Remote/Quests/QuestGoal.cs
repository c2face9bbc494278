namespace Game.Data;

/// <summary>One threshold of a <see cref="QuestChain"/>.</summary>
public sealed class QuestGoal : ILadderGoal
{
    /// <summary>Unique within the chain: claims are remembered by it.</summary>
    [Member(1), Key("_id")] public int Id { get; set; }

    [Member(2), Key("count")] public int Count { get; set; } = 1;
    [Member(3), Key("desc")] public LocalizedString Description { get; set; } = new();
    [Member(4), Key("reward")] public List<SecureItemPack> Reward { get; set; } = [];
    [Member(5), Key("rewardExp")] public int RewardExp { get; set; }
    [Member(6), Key("battlepassRewardExp")] public int BattlepassRewardExp { get; set; }

    /// <summary>Below this level the goal can't become the chain's current one.</summary>
    [Member(7), Key("minLevel")] public int MinLevel { get; set; } = 1;

    [Member(8), Key("name")] public LocalizedString Name { get; set; } = new();

    /// <summary>The amount of <see cref="QuestChain.Reward1Id"/>.</summary>
    [Member(20), Key("reward_1_value")] public int Reward1Value { get; set; }

    /// <summary>The amount of <see cref="QuestChain.Reward2Id"/>.</summary>
    [Member(21), Key("reward_2_value")] public int Reward2Value { get; set; }

    /// <summary>A copy without an id and without experience for the battle pass.</summary>
    public QuestGoal Clone()
    {
        var copy = (QuestGoal)MemberwiseClone();
        copy.Id = 0;
        copy.BattlepassRewardExp = 0;
        copy.Description = Description.Clone();
        copy.Reward = Reward.ConvertAll(pack => pack.Clone());
        copy.Name = Name.Clone();
        return copy;
    }
}
