namespace Game.Data;

/// <summary>Items that quests pay in addition while an event runs.</summary>
public static class GameEventHelper
{
    private static readonly Dictionary<EventActivity, (int Id, int Count)[]> s_extraRewards = new()
    {
        [EventActivity.HalloweenBlackGhost] = [(15170, 1)],
    };

    /// <summary>Adds an activity's items to a quest's reward, unless they were added before.</summary>
    public static void PrepareQuestToEventActivity(BaseQuest? quest, EventActivity activity)
    {
        foreach ((int id, int count) in s_extraRewards.GetValueOrDefault(activity, []))
        {
            if (quest?.Reward is { } reward && reward.LastOrDefault()?.Id != id)
                reward.Add(new SecureItemPack(id, count));
        }
    }
}
