// Shell: claims, and the order of the grids.
namespace Game.Economy;

/// <summary>The player's progress in the calendar of daily rewards.</summary>
public sealed class DailyRewardGridState
{
    public static DailyRewardGridState Instance => PlayerData.Current.DailyRewardGridState;

    [Member(2), Key("lastClaimTime")] public DateTime LastClaimTime { get; set; }

    /// <summary>The rewards of the grid that were claimed; the next one is at this index.</summary>
    [Member(3), Key("claimCount")] public int ClaimCount { get; set; }

    [Member(4), Key("gridId")] public int CurrentGridId { get; set; } = -1;
    [Member(5), Key("lastOpenedTime")] public DateTime LastOpenedTime { get; set; }

    /// <summary>Today's reward was claimed a second time, for an advertisement.</summary>
    [Member(6), Key("ads_claimed")] public bool AdsClaimed { get; set; }

    public bool CanClaim() => false;

    public ItemPack? Claim(bool ads) => null;

    public void UpdateState()
    {
    }
}
