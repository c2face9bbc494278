/*
 * Keeps only the id, the claimed goal ids and the count in the record, and looks up goals and
 * condition in QuestStates by Id on each use. OnEvent raises Count through GoalLadder,
 * GetCurrentGoal picks the goal that CanClaim measures it against, and Claim pays that one goal
 * and commits.
 */
namespace Game.Modes;

/// <summary>The player's progress in one achievement: a ladder of goals over one count, which a claim never lowers.</summary>
public sealed class AchievementState : IGoalLadder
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

    /// <inheritdoc cref="GoalLadder.FindCurrent"/>
    public AchievementGoal? GetCurrentGoal() => GoalLadder.FindCurrent(Data?.Goals, ClaimedGoals);

    public bool HasCurrentGoal() => GetCurrentGoal() != null;

    /// <summary>
    /// With no current goal the comparison is against null and thus false. At a count of 60, goals
    /// of 10 and 50 can be claimed one after the other.
    /// </summary>
    public bool CanClaim() => Count >= GetCurrentGoal()?.Count;

    public bool OnEvent(GameEventBase e) => GoalLadder.CountEvent(this, e);

    /// <summary>Pays the current goal, if it is reached.</summary>
    public void Claim()
    {
        if (!CanClaim() || Condition is not { } condition || GetCurrentGoal() is not { } goal)
            return;

        // From here on GetCurrentGoal answers the next goal, so the one being paid is held in a
        // local.
        ClaimedGoals.Add(goal.Id);
        using (GameEventManager.Guard())
        {
            // Built before the reward enters the inventory, as its last argument says, and sent
            // afterwards.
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
