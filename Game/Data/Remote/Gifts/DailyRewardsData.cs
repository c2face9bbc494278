namespace Game.Data;

/// <summary>The calendar of daily gifts: grids that a player goes through one after the other, and then again.</summary>
public sealed class DailyRewardsData
{
    [Member(1), Key("grids")] public List<DailyRewardsGrid> Grids { get; set; } = [];
    [Member(2), Key("maxGridId")] public int MaxGridId { get; set; } = 1;
}

/// <summary>A page of the calendar.</summary>
public sealed class DailyRewardsGrid : ICallbacks
{
    [Member(1), Key("rewards")] public List<DailyReward> Rewards { get; set; } = [];
    [Member(2), Key("start_date")] public DateTime StartDate { get; set; } = new(2015, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>Players remember by it which grid they are on.</summary>
    [Member(3), Key("id")] public int Id { get; set; }

    void ICallbacks.AfterDeserialize() => StartDate = StartDate.Date;
}

/// <summary>The gift of one day.</summary>
public sealed class DailyReward
{
    [Member(1), Key("item")] public SecureItemPack Item { get; set; } = new();

    /// <summary>From this VIP level on the count is multiplied by <see cref="VIPCoeff"/>; 0 for never.</summary>
    [Member(2), Key("vipLevel")] public int VIPLevel { get; set; }

    [Member(3), Key("vipCoeff")] public int VIPCoeff { get; set; }
    [Member(4), Key("superBonus")] public bool SuperBonus { get; set; }
    [Member(5), Key("superBonusBanner")] public string SuperBonusBanner { get; set; } = "";
}
