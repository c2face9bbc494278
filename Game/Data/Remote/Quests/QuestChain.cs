namespace Game.Data;

/// <summary>One condition whose count passes a row of goals, each with a reward of its own.</summary>
public sealed class QuestChain
{
    [Member(1), Key("_id")] public int Id { get; set; }
    [Member(2), Key("cond")] public BaseCondition? Condition { get; set; } = new CompleteAnyMissionCondition();
    [Member(3), Key("goals")] public List<QuestGoal> Goals { get; set; } = [];

    /// <summary>Empty for the condition's own icon.</summary>
    [Member(4), Key("icon")] public string Icon { get; set; } = "";

    [Member(5), Key("priority")] public int Priority { get; set; }

    /// <summary>The chain of the same set that has to be finished before this one shows.</summary>
    [Member(6), Key("prev_id")] public int PreviousId { get; set; } = -1;

    [Member(7), Key("desc")] public LocalizedString Description { get; set; } = new();

    /// <summary>The count is worked out from the player's record, not added up.</summary>
    [Member(8), Key("isRetrospectively")] public bool IsRetrospectively { get; set; }

    /// <summary>Goals pay amounts of the two items below, not lists of their own.</summary>
    [Member(9), Key("use_new_rewards")] public bool UseNewRewards { get; set; }

    /// <summary>-1 for none.</summary>
    [Member(10), Key("reward_1_id")] public int Reward1Id { get; set; }

    /// <summary>-1 for none.</summary>
    [Member(11), Key("reward_2_id")] public int Reward2Id { get; set; }

    /// <summary>A copy without an id.</summary>
    public QuestChain Clone()
    {
        var copy = (QuestChain)MemberwiseClone();
        copy.Id = 0;
        copy.Condition = Condition?.Clone();
        copy.Goals = Goals.ConvertAll(goal => goal.Clone());
        copy.Description = Description.Clone();
        return copy;
    }
}
