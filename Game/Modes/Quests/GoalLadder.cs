namespace Game.Modes;

/// <summary>A ladder of goals over one count, which a claim never lowers.</summary>
internal interface IGoalLadder : IConditionProgress
{
    long Count { get; set; }

    bool CanClaim();
}

/// <summary>What achievements and the chains of quest sets do alike.</summary>
internal static class GoalLadder
{
    /// <summary>The first goal that is not claimed; null also while the player's level is too low for it.</summary>
    public static T? FindCurrent<T>(List<T>? goals, List<int> claimed) where T : class, ILadderGoal
    {
        if (goals == null)
            return null;

        // Every game event asks this of everything, so it must leave no garbage.
        foreach (T goal in goals)
        {
            if (!claimed.Contains(goal.Id))
                return goal.MinLevel <= PlayerData.Current.Level ? goal : null;
        }

        return null;
    }

    /// <summary>Answers whether this event has completed the current goal.</summary>
    public static bool CountEvent(IGoalLadder ladder, GameEventBase e)
    {
        // Most events are none that it counts, and then nothing can have been reached.
        long gain = ladder.Condition?.CheckCondition(e) ?? 0;
        if (gain == 0)
            return false;

        bool wasReached = ladder.CanClaim();
        ladder.Count += gain;
        return !wasReached && ladder.CanClaim();
    }
}
