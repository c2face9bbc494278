namespace Game.Economy;

/// <summary>
/// The gifts of the days after the first purchase of gold. The purchase brings that of day 0 itself; each next one waits from the player's
/// midnight on, until he claims it.
/// </summary>
public sealed class FirstGoldPurchaseRewardsState
{
    /// <summary>The player's time of that purchase; 0 before it.</summary>
    [Member(1), Key("firstGoldPurchTs"), Moment(nameof(TimeManager.CurrentTime))] public int FirstGoldPurchaseTimestamp { get; set; }

    /// <summary>The days whose gifts were claimed.</summary>
    [Member(2), Key("claimedRewards")] public List<int> ClaimedRewards { get; set; } = [];

    /// <summary>The number of gifts that wait.</summary>
    public int AvailableRewards => Enumerable.Range(0, Gifts.Length).Count(CanClaimRewards);

    private static int[] Gifts => GeneralData.Current.RemoteConfig.FirstGoldPurchaseRewardBundleItemIDs;

    private int ElapsedDays =>
        (TimeManager.CurrentDateTime.Date - TimeConverter.ConvertUnixTimeToDateTime(FirstGoldPurchaseTimestamp).Date).Days;

    public void ProcessGoldPurchase()
    {
        if (FirstGoldPurchaseTimestamp == 0)
            FirstGoldPurchaseTimestamp = TimeManager.CurrentTime;
    }

    public bool CanClaimRewards(int day) =>
        day > 0 && day < Gifts.Length && FirstGoldPurchaseTimestamp != 0 && ElapsedDays >= day && !ClaimedRewards.Contains(day);

    /// <returns>Null when the gift can't be claimed.</returns>
    public List<SecureItemPack>? ClaimRewards(int day)
    {
        if (!CanClaimRewards(day) || GetRewardsData(day) is not { } items)
            return null;

        ClaimedRewards.Add(day);
        return GiftClaim.Pay(items);
    }

    /// <summary>What a day brings. Each call opens the bundle anew.</summary>
    public List<SecureItemPack>? GetRewardsData(int day) =>
        day >= 0 && day < Gifts.Length ? ItemHelper.Process(new SecureItemPack(Gifts[day])) : null;

    public void Reset()
    {
        FirstGoldPurchaseTimestamp = 0;
        ClaimedRewards.Clear();
    }
}
