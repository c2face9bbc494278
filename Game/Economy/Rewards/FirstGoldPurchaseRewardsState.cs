// Shell: the gifts and their claims.
namespace Game.Economy;

/// <summary>The gifts of the days after the first purchase of gold.</summary>
public sealed class FirstGoldPurchaseRewardsState
{
    /// <summary>The player's time of that purchase; 0 before it.</summary>
    [Member(1), Key("firstGoldPurchTs")] public int FirstGoldPurchaseTimestamp { get; set; }

    /// <summary>The days whose gifts were claimed.</summary>
    [Member(2), Key("claimedRewards")] public List<int> ClaimedRewards { get; set; } = [];

    /// <summary>The number of gifts that wait.</summary>
    public int AvailableRewards => 0;

    public void ProcessGoldPurchase()
    {
        if (FirstGoldPurchaseTimestamp == 0)
            FirstGoldPurchaseTimestamp = TimeManager.CurrentTime;
    }

    public bool CanClaimRewards(int day) => false;

    public List<SecureItemPack>? ClaimRewards(int day) => null;

    public List<SecureItemPack>? GetRewardsData(int day) => null;
}
