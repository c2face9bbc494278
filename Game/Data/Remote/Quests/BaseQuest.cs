namespace Game.Data;

/// <summary>
/// One task with one condition, one target and one reward. Its kind says when it is open; how far the player has come is kept in
/// <see cref="QuestStates"/>.
/// </summary>
[As(1, typeof(DailyQuest)), As(2, typeof(TimeLimitedQuest)), As(3, typeof(NewPlayerQuest))]
[As(5, typeof(BattlepassDailyQuest)), As(6, typeof(BattlepassWeeklyQuest)), As(7, typeof(Quest))]
public abstract class BaseQuest
{
    public const int InvalidId = -1;

    [Member(0), Key("_id")] public int Id { get; set; }
    [Member(3), Key("desc")] public LocalizedString Description { get; set; } = new();
    [Member(8), Key("condition")] public BaseCondition? Condition { get; set; } = new SendGiftsCondition();
    [Member(9), Key("reward")] public List<SecureItemPack> Reward { get; set; } = [];

    /// <summary>The count at which the quest is done.</summary>
    [Member(11), Key("targetCount")] public int TargetCount { get; set; } = 1;

    [Member(12), Key("minLevel")] public int MinLevel { get; set; } = 1;
    [Member(13), Key("rewardExp")] public int RewardExp { get; set; }

    /// <summary>Empty for the condition's own icon.</summary>
    [Member(14), Key("icon")] public string Icon { get; set; } = "";

    [Member(15), Key("priority")] public int Priority { get; set; }

    /// <summary>The quest stays out of the list until that one is done.</summary>
    [Member(16), Key("pr_q_id")] public int PreviousQuestId { get; set; } = InvalidId;

    /// <summary>What the player did before the quest began counts too, where the condition can tell.</summary>
    [Member(17), Key("retro")] public bool IsRetrospective { get; set; }

    [Member(18), Key("battlepass_exp")] public int BattlepassExp { get; set; }

    /// <summary>What an extended quest adds to the day's and the week's activity.</summary>
    [Member(19), Key("activity_points")] public int ActivityPoints { get; set; }

    [Member(20), Key("name")] public LocalizedString Name { get; set; } = new();

    public bool IsAvailable => IsTimeAvailable;

    /// <summary>Whether the quest is open now.</summary>
    public abstract bool IsTimeAvailable { get; }

    /// <summary>The seconds until the quest opens, 0 while it is open, below 0 if it will not open again.</summary>
    public abstract int GetSecondsTillActive();

    /// <summary>A copy without an id.</summary>
    public virtual BaseQuest Clone()
    {
        var copy = (BaseQuest)MemberwiseClone();
        copy.Id = 0;
        copy.Description = Description.Clone();
        copy.Name = Name.Clone();
        copy.Condition = Condition?.Clone();
        copy.Reward = Reward.ConvertAll(pack => pack.Clone());
        return copy;
    }
}
