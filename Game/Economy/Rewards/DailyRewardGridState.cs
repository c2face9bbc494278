namespace Game.Economy;

/// <summary>
/// The player's progress in the calendar of daily rewards: one a game day, in order, however long he was away. A full grid is followed
/// by the next on the day after.
/// </summary>
public sealed class DailyRewardGridState
{
    private const string EVENT_KEY = "daily_reward";

    public static DailyRewardGridState Instance => PlayerData.Current.DailyRewardGridState;

    [Member(2), Key("lastClaimTime"), Moment(nameof(TimeManager.CurrentTime))] public DateTime LastClaimTime { get; set; }

    /// <summary>The rewards of the grid that were claimed; the next one is at this index.</summary>
    [Member(3), Key("claimCount")] public int ClaimCount { get; set; }

    [Member(4), Key("gridId")] public int CurrentGridId { get; set; } = -1;

    /// <summary>When a window last showed the grid.</summary>
    [Member(5), Key("lastOpenedTime"), Moment(nameof(TimeManager.CurrentTime))] public DateTime LastOpenedTime { get; set; }

    /// <summary>Today's reward was claimed a second time, for an advertisement.</summary>
    [Member(6), Key("ads_claimed")] public bool AdsClaimed { get; set; }

    private bool IsNewDay => LastClaimTime < TimeManager.CurrentDayStart;

    /// <summary>The grid that the player is on now; null when none is configured.</summary>
    public DailyRewardsGrid? GetCurrentGrid()
    {
        List<DailyRewardsGrid> grids = GeneralData.Current.DailyRewards.Grids;
        if (grids.Count == 0)
            return null;

        ClaimCount = Math.Max(ClaimCount, 0);
        if (CurrentGridId < 0)
            CurrentGridId = grids[0].Id;
        int index = grids.FindIndex(grid => grid.Id == CurrentGridId);
        if (index < 0)
            return Begin(grids[0]);
        return IsNewDay && ClaimCount >= grids[index].Rewards.Count ? Begin(grids[(index + 1) % grids.Count]) : grids[index];
    }

    public void UpdateState() => GetCurrentGrid();

    public bool CanClaim()
    {
        if (GetCurrentGrid() is not { } grid || !IsNewDay || ClaimCount >= grid.Rewards.Count)
            return false;

        AdsClaimed = false;
        return true;
    }

    /// <summary>Pays the next reward.</summary>
    /// <param name="ads">Once a day, and whatever was claimed: the caller has taken <see cref="ClaimCount"/> back by one.</param>
    /// <returns>The first item of the reward; null when there is nothing to claim.</returns>
    public ItemPack? Claim(bool ads)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (ads ? AdsClaimed : !CanClaim())
            return null;

        AdsClaimed |= ads;
        if (GetCurrentGrid()?.Rewards.ElementAtOrDefault(ClaimCount) is not { } reward)
            return null;

        LastClaimTime = TimeManager.CurrentDateTime;
        SecureItemPack pack = reward.Item.Clone();
        if (reward.VIPLevel > 0 && PlayerData.Current.VIPLevel >= reward.VIPLevel)
            pack.Count = Saturating.Multiply(pack.Count, reward.VIPCoeff);

        GameEventManager.SendEvent(new SignInAcceptedEvent());
        List<SecureItemPack> items = ItemHelper.Process(pack);
        EventBuilder report =
            EventManager.CreateQuestRewardObtained(EVENT_KEY, EVENT_KEY, ClaimCount + 1, items, itemsAlreadyAddedToInventory: false);
        PlayerData.Current.Inventory.AddRange(items);
        EventManager.Instance.Send(report);
        ClaimCount++;
        return items.FirstOrDefault();
    }

    public void ResetProgress()
    {
        ClaimCount = 0;
        LastClaimTime = default;
        AdsClaimed = false;
    }

    private DailyRewardsGrid Begin(DailyRewardsGrid grid)
    {
        ResetProgress();
        CurrentGridId = grid.Id;
        return grid;
    }
}
