namespace Game.Modes;

/// <summary>Chooses what the pages of quests list.</summary>
public static class QuestsProvider
{
    /// <summary>
    /// The achievements that have a goal left and whose predecessor is finished, unless they can't be worked on here or now.
    /// </summary>
    public static List<AchievementState> GetVisibleAchievements() => PlayerData.Current.Quests.Achievements
        .FindAll(state => state?.HasCurrentGoal() == true && state.Data is { } data && !IsWaitingFor(data.PreviousId)
            && IsOpen(data.Condition));

    private static bool IsWaitingFor(int achievementId) =>
        PlayerData.Current.Quests.GetAchievementData(achievementId) != null &&
        PlayerData.Current.Quests.IsAchievementActiveOrWaiting(achievementId);

    private static bool IsOpen(BaseCondition? condition) => condition switch
    {
        CompleteAnyMissionCondition missions => Campaign.IsDifficultyUnlocked(missions.Difficulty),
        AttachNetworkCondition => QuestConditionUtilities.SocialNetworkAttachmentAvailable(),
        _ => true,
    };
}
