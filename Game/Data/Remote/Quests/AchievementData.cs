namespace Game.Data;

/// <summary>A ladder of goals that is counted over the player's whole game.</summary>
public sealed class AchievementData
{
    [Member(1), Key("_id")] public int Id { get; set; }
    [Member(2), Key("cond")] public BaseCondition? Condition { get; set; } = new CompleteAnyMissionCondition();
    [Member(3), Key("goals")] public List<AchievementGoal> Goals { get; set; } = [];
    [Member(11), Key("maxEntryId")] public int MaxEntryId { get; set; }

    /// <summary>Empty for the condition's own icon.</summary>
    [Member(12), Key("icon")] public string Icon { get; set; } = "";

    [Member(13), Key("priority")] public int Priority { get; set; }

    /// <summary>The achievement that has to be finished before this one is listed.</summary>
    [Member(14), Key("prev_id")] public int PreviousId { get; set; } = -1;
}
