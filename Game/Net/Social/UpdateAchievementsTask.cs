namespace Game.Net;

/// <summary>
/// Once after each start: tells the platform's game service of every goal that the player has claimed, so that its list catches up
/// with the game's.
/// </summary>
public sealed class UpdateAchievementsTask : TaskBase
{
    private static UpdateAchievementsTask? m_task;

    public static void Update()
    {
        AccountScope.OnEnd(static () => m_task?.Stop());
        m_task?.Stop();
        m_task = new UpdateAchievementsTask();
        m_task.Run();
    }

    protected override IEnumerator Routine()
    {
        while (!DataSync.IsInit || PlayerData.WorkingCopy == null || !SocialDataObserverTask.IsValidData
            || SocialNetworkLoginTask.LastSocialUserData == null)
        {
            yield return null;
        }

        if (SocialNetworkLoginTask.LastSocialUserData.socialNetworkUid is not { Length: > 0 } user
            || user != SocialDataObserverTask.Data?.platformId)
            yield break;

        ISocialPlugin? plugin =
            SocialPluginBase.GetPluginBySocialType(SocialPluginBase.GetSocialTypeByCurrentPlatform(), isAutoLogin: true);
        while (QuestStates.Instance == null)
            yield return null;

        QuestStates.Instance.UpdateQuests();
        foreach (AchievementState achievement in QuestStates.Instance.Achievements.ToList())
        {
            // The configuration may have dropped an achievement that the player still has.
            foreach (AchievementGoal goal in achievement.Data?.Goals ?? [])
            {
                if (PlayerData.WorkingCopy == null || !achievement.IsGoalClaimed(goal.Id))
                    break;

                bool isAnswered = false;
                if (!QuestStates.UnlockAchievement(plugin, goal, _ => isAnswered = true))
                    continue;

                while (!isAnswered)
                    yield return null;
            }
        }
    }
}
