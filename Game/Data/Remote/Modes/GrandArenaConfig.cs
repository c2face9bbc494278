namespace Game.Data;

/// <summary>The rules of the grand arena. Places count from 0.</summary>
public sealed class GrandArenaConfig
{
    [Member(1), Key("rwrds")] public List<ArenaLeagueReward> rewards { get; set; } = [];
    [Member(2), Key("time")] public int Time { get; set; }
    [Member(3), Key("rwdTime")] public int RewardLifeTimeHours { get; set; } = 48;
    [Member(4), Key("lgs")] public List<GrandLeagueData> Leagues { get; set; } = [];

    /// <summary>The purchases of lives that are allowed, by VIP level.</summary>
    [Member(5), Key("vipToPurchCnt")] public LinearTableFunction VipToLifePurchaseCount { get; set; } = new("Vip", "Purchase Count");

    /// <summary>The price in gold by the number of the purchase, from 1.</summary>
    [Member(6), Key("purchNumToPrice")] public LinearTableFunction PurchaseNumberToPrice { get; set; } = new("Purchase No.", "Price");

    [Member(7), Key("lives")] public int Lives { get; set; } = 5;
    [Member(8), Key("purchaseLives")] public int PurchaseLives { get; set; } = 5;
    [Member(9), Key("time2")] public int Time2 { get; set; }

    /// <summary>The rewards by the place of the player's clan.</summary>
    [Member(10), Key("clrw")] public List<ArenaLeagueReward> ClanRewards { get; set; } = [];

    /// <summary>The places up to which an opponent's fleets are shuffled, each tier in its own way.</summary>
    [Member(11), Key("ch_adv_t1")] public int ChampionAdvantageTier1 { get; set; } = 10;

    [Member(12), Key("ch_adv_t2")] public int ChampionAdvantageTier2 { get; set; } = 25;
    [Member(13), Key("ch_adv_t3")] public int ChampionAdvantageTier3 { get; set; } = 50;
    [Member(14), Key("ch_adv_on")] public bool ChampionAdvantageEnabled { get; set; } = true;

    /// <summary>The league of a place; the last one has no end. Leaves the leagues sorted, the longest first.</summary>
    public GrandLeagueData GetData(int rank)
    {
        if (Leagues is not { Count: > 0 })
            return new GrandLeagueData();

        Leagues.Sort((a, b) => b.CompareTo(a));
        return Leagues.FindLast(league => rank < league.Rank) ?? Leagues[0];
    }
}

/// <summary>A league of the grand arena.</summary>
public sealed class GrandLeagueData : IComparable
{
    [Member(1)] public LocalizedString Name { get; set; } = new();

    /// <summary>The first place below this league.</summary>
    [Member(2)] public int Rank { get; set; }

    [Member(3)] public ArenaLeagueIcon Icon { get; set; }
    [Member(4)] public LeagueType Type { get; set; }
    [Member(5)] public string FrameColor { get; set; } = "ffffff";

    public int GetNumberOfDecks() => Type switch
    {
        LeagueType.SINGLE => 1,
        LeagueType.DOUBLE => 2,
        _ => 3,
    };

    public int CompareTo(object? obj) => obj switch
    {
        null => 1,
        GrandLeagueData other => Rank.CompareTo(other.Rank),
        _ => throw new ArgumentException("Object is not a GrandLeagueData"),
    };
}

/// <summary>How many fleets a league of the grand arena fights with.</summary>
public enum LeagueType { SINGLE = 0, DOUBLE = 1, TRIPLE = 2 }
