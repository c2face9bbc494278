namespace Game.Data;

/// <summary>One rung of an achievement. The stores' game services may know it under a name of their own.</summary>
public sealed class AchievementGoal : ILadderGoal
{
    /// <summary>Unique within the achievement: claims are remembered by it.</summary>
    [Member(1), Key("_id")] public int Id { get; set; }

    [Member(2), Key("count")] public int Count { get; set; } = 1;
    [Member(3), Key("desc")] public LocalizedString Description { get; set; } = new();
    [Member(4), Key("reward")] public List<SecureItemPack> Reward { get; set; } = [];
    [Member(5), Key("rewardExp")] public int RewardExp { get; set; }
    [Member(6), Key("minLevel")] public int MinLevel { get; set; } = 1;
    [Member(11), Key("gp_ach_id")] public string? GooglePlay_AchievementId { get; set; }
    [Member(12), Key("gc_ach_id")] public string? GameCenter_AchievementId { get; set; }
    [Member(13), Key("name")] public LocalizedString Name { get; set; } = new();

    /// <summary>How many of the last steps are shown; -1 for all.</summary>
    [Member(14), Key("uiCount")] public int UiCount { get; set; } = -1;

    [Member(15), Key("ag_ach_id")] public string? AppGallery_AchievementId { get; set; }

    public string? CurrentPlatformAchievementId => GooglePlay_AchievementId;
}
