// Shell: counting and claims.
namespace Game.Modes;

/// <summary>The player's progress in one chain of a quest set: a ladder of goals over one count that a claim never lowers.</summary>
public sealed class QuestsChainState
{
    public const string ID = "_id";
    public const string OWNER_QUEST_SET_ID = "ownerId";
    public const string CLAIMED_GOALS = "claimedGoals";
    public const string COUNT = "count";
    public const string RESET_TIMESTAMP = "reset_timestamp";
    public const string PLAYER_NOTIFIED = "player_notified";

    public static Action? OnClaimed { get; set; }

    [Member(1), Key(ID)] public int Id { get; set; }
    [Member(2), Key(OWNER_QUEST_SET_ID)] public int OwnerQuestSetId { get; set; } = -1;
    [Member(3), Key(CLAIMED_GOALS)] public List<int> ClaimedGoals { get; set; } = [];
    [Member(4), Key(COUNT)] public long Count { get; set; }

    /// <summary>The reset of the campaign's progress that was applied last.</summary>
    [Member(5), Key(RESET_TIMESTAMP)] public long ResetTimestamp { get; set; }

    [Member(6), Key(PLAYER_NOTIFIED)] public bool PlayerNotified { get; set; }

    public QuestChain? Data => null;

    public bool IsGoalClaimed(int id) => ClaimedGoals.Contains(id);

    public QuestGoal? GetCurrentGoal() => null;

    public bool HasCurrentGoal() => GetCurrentGoal() != null;

    public bool CanClaim() => false;

    public bool IsCompleted() => false;

    public List<SecureItemPack> GetGoalRewards(QuestGoal? goal) => [];

    public List<SecureItemPack> GetCurrentGoalRewards() => GetGoalRewards(GetCurrentGoal());

    public void CheckRetropectively()
    {
    }

    public bool OnEvent(GameEventBase e) => false;

    public void Claim()
    {
    }

    public void Reset()
    {
        Count = 0;
        ClaimedGoals = [];
        PlayerNotified = false;
    }

    public void Reset(long resetTimeStamp)
    {
        ResetTimestamp = resetTimeStamp;
        Reset();
    }

    public string GetIcon() => "";
}
