// Shell: counting and claims.
namespace Game.Modes;

/// <summary>The player's progress in one achievement: a ladder of goals over one count that is never lowered.</summary>
public sealed class AchievementState
{
    public const string ID = "_id";
    public const string CLAIMED_GOALS = "claimedGoals";
    public const string COUNT = "count";

    public static Action? OnClaimed { get; set; }

    [Member(1), Key(ID)] public int Id { get; set; }
    [Member(2), Key(CLAIMED_GOALS)] public List<int> ClaimedGoals { get; set; } = [];
    [Member(3), Key(COUNT)] public long Count { get; set; }

    public AchievementData? Data => null;

    public bool IsGoalClaimed(int id) => ClaimedGoals.Contains(id);

    public AchievementGoal? GetCurrentGoal() => null;

    public bool HasCurrentGoal() => GetCurrentGoal() != null;

    public bool CanClaim() => false;

    public bool OnEvent(GameEventBase e) => false;

    public void Claim()
    {
    }

    public string GetIcon() => "";
}
