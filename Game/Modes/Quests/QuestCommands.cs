/*
 * Goes through the four kinds of progress in QuestStates: quests, typed lists, achievements and
 * the chains of sets. Show claims first if asked and then describes, so its lines tell the state
 * after the claims. Paying is left to the Claim of each record.
 */
namespace Game.Modes;

/// <summary>Shows and claims the player's progress, for scripts and wherever no page does.</summary>
public static class QuestCommands
{
    private static QuestStates Quests => QuestStates.Instance ?? throw new ArgumentException("This needs a player");

    /// <summary><c>quests</c> lists all progress; <c>quests claim</c> first claims whatever is reached.</summary>
    [DevCommand("quests")]
    public static string Show(string[] words)
    {
        if (words is ["claim"])
            ClaimAll();
        else if (words.Length > 0)
            throw new ArgumentException("quests [claim]");
        return string.Join('\n', Describe());
    }

    /// <summary>Claims whatever is reached.</summary>
    internal static void ClaimAll()
    {
        // A claim pays experience, which can refresh the quests and change these lists, so the
        // loops run over copies. Claim itself passes over a quest that isn't completed.
        Quests.Quests.ToList().ForEach(quest => quest.Claim());
        Quests.ExtendedQuests.SelectMany(list => list.Quests).ToList().ForEach(quest => quest.Claim());
        foreach (AchievementState achievement in Quests.Achievements.ToList())
        {
            // One claim pays one goal: a count of 60 over goals of 10 and 50 takes two rounds.
            while (achievement.CanClaim())
                achievement.Claim();
        }

        foreach (QuestsChainState chain in Quests.QuestSets.SelectMany(set => set.QuestsChainStates).ToList())
        {
            while (chain.CanClaim())
                chain.Claim();
        }
    }

    /// <summary>
    /// Without a current goal nothing follows the slash, as in "achievement 7 60/".
    /// </summary>
    private static IEnumerable<string> Describe() =>
    [
        .. Quests.Quests.Select(quest => $"quest {quest.QuestId} {quest.State} {quest.CurrentCount}/{quest.TargetCount}"),
        .. Quests.ExtendedQuests.SelectMany(list => list.Quests)
            .Select(quest => $"{quest.QuestType} {quest.QuestId} {quest.State} {quest.CurrentCount}/{quest.TargetCount}"),
        .. Quests.Achievements.Select(
            achievement => $"achievement {achievement.Id} {achievement.Count}/{achievement.GetCurrentGoal()?.Count}"),
        .. Quests.QuestSets.SelectMany(set => set.QuestsChainStates)
            .Select(chain => $"set {chain.OwnerQuestSetId} chain {chain.Id} {chain.Count}/{chain.GetCurrentGoal()?.Count}"),
    ];
}
