namespace Game.Modes;

/// <summary>The player's progress in one achievement: a ladder of goals over one count, which a claim never lowers.</summary>
public sealed class AchievementState : IConditionProgress
{
    public const string ID = "_id";
    public const string CLAIMED_GOALS = "claimedGoals";
    public const string COUNT = "count";

    public static Action? OnClaimed { get; set; }

    [Member(1), Key(ID)] public int Id { get; set; }
    [Member(2), Key(CLAIMED_GOALS)] public List<int> ClaimedGoals { get; set; } = [];
    [Member(3), Key(COUNT)] public long Count { get; set; }

    public AchievementData? Data => QuestStates.Instance?.GetAchievementData(Id);

    public BaseCondition? Condition => Data?.Condition;

    public bool IsGoalClaimed(int id) => ClaimedGoals.Contains(id);

    /// <summary>The first goal that is not claimed; null also while the player's level is too low for it.</summary>
    public AchievementGoal? GetCurrentGoal()
    {
        // Every game event asks this of everything, so it must leave no garbage.
        foreach (AchievementGoal goal in Data?.Goals ?? [])
        {
            if (!IsGoalClaimed(goal.Id))
                return goal.MinLevel <= PlayerData.Current.Level ? goal : null;
        }

        return null;
    }

    public bool HasCurrentGoal() => GetCurrentGoal() != null;

    public bool CanClaim() => Count >= GetCurrentGoal()?.Count;

    public bool OnEvent(GameEventBase e)
    {
        // Most events are none that it counts, and then nothing can have been reached.
        long gain = Condition?.CheckCondition(e) ?? 0;
        if (gain == 0)
            return false;

        bool wasReached = CanClaim();
        Count += gain;
        return !wasReached && CanClaim();
    }

    /// <summary>Pays the current goal, if it is reached.</summary>
    public void Claim()
    {
        if (!CanClaim() || Condition is not { } condition || GetCurrentGoal() is not { } goal)
            return;

        ClaimedGoals.Add(goal.Id);
        using (GameEventManager.Guard())
        {
            EventBuilder report = EventManager.CreateQuestRewardObtained(
                "achievement", condition.GetType().Name, goal.Count, goal.Reward, itemsAlreadyAddedToInventory: false);
            PlayerData player = PlayerData.Current;
            player.Inventory.AddRange(goal.Reward);
            player.AddExperience(goal.RewardExp);
            EventManager.Instance.Send(report.GetEvent());
            QuestStates.OnAchievementGoalCompleted(goal);
            GameEventManager.SendEvent(new EmptyEvent());
        }

        DataSync.CommitAll();
        Listeners.Tell(OnClaimed);
    }

    public string GetIcon() => Data is { Icon: { Length: > 0 } icon } ? icon : Condition?.DefaultIcon ?? "";
}
