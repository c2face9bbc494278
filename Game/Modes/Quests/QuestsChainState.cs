/*
 * Keeps one chain's count and the ids of its claimed goals, and looks its goals up in the
 * configuration by set id and chain id. QuestsSetState creates it, passes it events and has it
 * recount; the count itself is raised through GoalLadder. The current goal is derived from the
 * claimed ids and never stored, so a claim moves the ladder on just by adding an id.
 */
namespace Game.Modes;

/// <summary>The player's progress in one chain of a quest set: a ladder of goals over one count, which a claim never lowers.</summary>
public sealed partial class QuestsChainState : IGoalLadder
{
    public const string ID = "_id";
    public const string OWNER_QUEST_SET_ID = "ownerId";
    public const string CLAIMED_GOALS = "claimedGoals";
    public const string COUNT = "count";
    public const string RESET_TIMESTAMP = "reset_timestamp";
    public const string PLAYER_NOTIFIED = "player_notified";

    public static Action? OnClaimed { get; set; }

    [Member(1), Key(ID)] public int Id { get; set; }
    /// <summary>
    /// Together with Id this is the key to the configuration, so Data finds the chain only once
    /// both are set.
    /// </summary>
    [Member(2), Key(OWNER_QUEST_SET_ID)] public int OwnerQuestSetId { get; set; } = -1;
    [Member(3), Key(CLAIMED_GOALS)] public List<int> ClaimedGoals { get; set; } = [];
    [Member(4), Key(COUNT)] public long Count { get; set; }

    /// <summary>The reset of the campaign's progress that was applied last.</summary>
    [Member(5), Key(RESET_TIMESTAMP)] public long ResetTimestamp { get; set; }

    [Member(6), Key(PLAYER_NOTIFIED)] public bool PlayerNotified { get; set; }

    /// <summary>
    /// Looked up again at each read, so a changed configuration applies at once. Null while there
    /// is no player record, and callers must bear that.
    /// </summary>
    public QuestChain? Data => QuestStates.Instance?.GetQuestChainData(OwnerQuestSetId, Id);

    public BaseCondition? Condition => Data?.Condition;

    public bool IsGoalClaimed(int id) => ClaimedGoals.Contains(id);

    /// <inheritdoc cref="GoalLadder.FindCurrent"/>
    public QuestGoal? GetCurrentGoal() => GoalLadder.FindCurrent(Data?.Goals, ClaimedGoals);

    public bool HasCurrentGoal() => GetCurrentGoal() != null;

    /// <summary>
    /// With no goal left the right side is null and the comparison false. Example: at a count of 12
    /// a goal of 10 can be claimed; the count stays 12, so a next goal of 25 can't yet.
    /// </summary>
    public bool CanClaim() => Count >= GetCurrentGoal()?.Count;

    /// <summary>
    /// False without configuration, but true for a chain whose list of goals is empty.
    /// </summary>
    public bool IsCompleted() => Data?.Goals.TrueForAll(goal => IsGoalClaimed(goal.Id)) == true;

    public List<SecureItemPack> GetGoalRewards(QuestGoal? goal)
    {
        if (goal == null || Data is not { } chain)
            return [];
        if (!chain.UseNewRewards)
            return goal.Reward;

        // In the new form the chain names the two items and the goal only their amounts. An item
        // without a valid id is left out, so the list may hold two packs, one or none.
        SecureItemPack[] packs = [new(chain.Reward1Id, goal.Reward1Value), new(chain.Reward2Id, goal.Reward2Value)];
        return [.. packs.Where(pack => pack.Id != ItemStorage.INVALID_ID)];
    }

    public List<SecureItemPack> GetCurrentGoalRewards() => GetGoalRewards(GetCurrentGoal());

    /// <summary>
    /// Overwrites the count instead of adding to it, so it can be repeated at every update of the
    /// set.
    /// </summary>
    public void CheckRetropectively()
    {
        if (Data is { IsRetrospectively: true, Condition: { } condition })
            Count = condition.CheckConditionRetrospectively();
    }

    public bool OnEvent(GameEventBase e) => GoalLadder.CountEvent(this, e);

    /// <summary>Pays the current goal, if it is reached, and then shows what it has paid.</summary>
    public void Claim()
    {
        if (!CanClaim() || Data is not { } chain || GetCurrentGoal() is not { } goal)
            return;

        // Taken before the goal's id is added, since after that GetCurrentGoal no longer returns
        // this goal. Copied, because GetGoalRewards may hand out the configuration's own list.
        List<SecureItemPack> rewards = [.. GetGoalRewards(goal)];
        ClaimedGoals.Add(goal.Id);
        using (GameEventManager.Guard())
        {
            PlayerData player = PlayerData.Current;
            player.Inventory.AddRange(rewards);
            // Only the old form of rewards pays experience beside the items.
            if (!chain.UseNewRewards)
            {
                player.AddExperience(goal.RewardExp);
                player.Battlepass.AddExperience(goal.BattlepassRewardExp);
            }

            GameEventManager.SendEvent(new EmptyEvent());
        }

        // Committed before the window and the listeners, which thus meet the goal as claimed
        // already.
        DataSync.CommitAll();
        Show(rewards);
        Listeners.Tell(OnClaimed);
    }

    /// <summary>Starts the ladder again.</summary>
    public void Reset()
    {
        Count = 0;
        ClaimedGoals = [];
        PlayerNotified = false;
        QuestStates.ForgetBestDamage(Condition);
    }

    /// <summary>
    /// Notes which reset was applied; the plain Reset leaves that stamp as it was.
    /// </summary>
    public void Reset(long resetTimeStamp)
    {
        ResetTimestamp = resetTimeStamp;
        Reset();
    }

    /// <summary>
    /// The chain's own icon goes first, then the condition's, then an empty string, so the result
    /// is never null.
    /// </summary>
    public string GetIcon() => Data is { Icon: { Length: > 0 } icon } ? icon : Condition?.DefaultIcon ?? "";
}
