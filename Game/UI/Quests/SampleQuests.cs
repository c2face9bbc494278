/*
 * Spreads progress over the current player's quests, chains and achievements by their position,
 * changing PlayerData.Current itself. Prepare updates the quests first, so that the lists are
 * filled before it walks them.
 */
namespace Game.UI;

/// <summary>A player in the middle of his quests, for samples.</summary>
public static class SampleQuests
{
    private const int LEVEL = 45;

    /// <summary>Every list has something done, something begun and something new.</summary>
    public static void Prepare()
    {
        PlayerData player = PlayerData.Current;
        // Only raises the level; a higher one is kept.
        player.Level = Math.Max(player.Level, LEVEL);
        QuestStates quests = player.Quests;
        quests.UpdateQuests();
        foreach ((int i, QuestState quest) in quests.Quests.Index())
            Advance(i, quest.TargetCount, count => quest.CurrentCount = count, state => quest.State = state);
        foreach ((int i, ExtendedQuestState quest) in quests.ExtendedQuests.SelectMany(list => list.Quests).Index())
            Advance(i, quest.TargetCount, count => quest.CurrentCount = count, state => quest.State = state);
        // The numbering runs on across the sets. A chain without a current goal gets 0.
        foreach ((int i, QuestsChainState chain) in quests.QuestSets.SelectMany(set => set.QuestsChainStates).Index())
            chain.Count = (chain.GetCurrentGoal()?.Count ?? 0) * (i % 3) / 2;
        // A goal of 10 yields 0, 3, 6 and 10 in turn.
        foreach ((int i, AchievementState achievement) in quests.Achievements.Index())
            achievement.Count = (achievement.GetCurrentGoal()?.Count ?? 0) * (i % 4) / 3;
    }

    private static void Advance(int number, int target, Action<long> setCount, Action<QuestStates.State> setState)
    {
        // A target of 5 yields 0, 2 and 5. Multiplying as long, before dividing, avoids overflow
        // and lets the third quest reach its target exactly, matching the Completed state below.
        setCount((long)target * (number % 3) / 2);
        setState(number % 3 == 2 ? QuestStates.State.Completed : QuestStates.State.Active);
    }
}
