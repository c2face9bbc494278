namespace Game.Data;

/// <summary>A league of the arena: a range of fleet powers, its opponents, and what a victory is worth.</summary>
public sealed class ArenaLeagueConfig : ICallbacks
{
    private int m_maxStreak;

    public enum ELeagueType { Regular = 0, Master = 1, Royal = 2 }

    [Member(0)] public int Id { get; set; }

    /// <summary>The league's lowest power; <see cref="MaxPower"/> no longer belongs to it.</summary>
    [Member(1), Key("minPwr")] public float MinPower { get; set; }

    [Member(2), Key("maxPwr")] public float MaxPower { get; set; }
    [Member(4), Key("rwrds")] public List<ArenaLeagueReward> LeagueRewards { get; set; } = [];

    /// <summary>The points of a victory without a streak.</summary>
    [Member(5), Key("pvpPnts")] public int PvpPoints { get; set; }

    /// <summary>The range of opponents, in percent above the player's power. The stored keys are crossed.</summary>
    [Member(6), Key("eDefMaxPwr")] public float EnemyDefaultMinPower { get; set; }

    [Member(7), Key("eDefMinPwr")] public float EnemyDefaultMaxPower { get; set; }

    /// <summary>The percent points by which the range rises with each victory of a streak.</summary>
    [Member(8), Key("ePwrShift")] public float EnemyPowerShift { get; set; }

    [Member(14), Key("lives")] public int Lives { get; set; }
    [Member(15), Key("livesTimer")] public int LivesTimer { get; set; }
    [Member(16), Key("streaks")] public List<ArenaStreakReward> StreakRewards { get; set; } = [];
    [Member(17), Key("repickPrice")] public SyncPriceBase RepickPrice { get; set; } = new FreePrice();
    [Member(18), Key("name")] public LocalizedString Name { get; set; } = new();
    [Member(21), Key("buffEnbld")] public bool BuffEnabled { get; set; }
    [Member(22), Key("min_points")] public int MinPoints { get; set; }
    [Member(23), Key("repickEnbl")] public bool RepickEnabled { get; set; } = true;
    [Member(24), Key("icon")] public ArenaLeagueIcon Icon { get; set; }

    /// <summary>The growth of the points with each victory of a streak, as a part of <see cref="PvpPoints"/>.</summary>
    [Member(25), Key("pvpPointsShiftFl")] public float PvpPointsMultiplierShift { get; set; } = 1;

    [Member(26), Key("buffPrice")] public SyncPriceBase BuffPrice { get; set; } = new FreePrice();

    /// <summary>They hold for both sides.</summary>
    [Member(27), Key("modifiers")] public BattleModifiers Modifiers { get; set; } = new();

    [Member(28), Key("tp")] public ELeagueType LeagueType { get; set; }
    [Member(29), Key("level_unlimited")] public bool LevelUnlimited { get; set; }

    // How the server chooses opponents.
    [Member(31), Key("no_bots")] public bool NoBots { get; set; }
    [Member(32), Key("no_bots_battle")] public int NoBotsBattleNumber { get; set; }
    [Member(33), Key("no_repeat")] public bool NoEnemiesRepeat { get; set; }
    [Member(34), Key("query_size")] public int QuerySize { get; set; } = 16;
    [Member(35), Key("range_splice")] public int RangeSplice { get; set; } = 4;

    public bool Match(float power) => MinPower <= power && power < MaxPower;

    public float GetEnemyMinPower(float playerPower, int streakLength) => GetEnemyPower(EnemyDefaultMinPower, playerPower, streakLength);

    public float GetEnemyMaxPower(float playerPower, int streakLength) => GetEnemyPower(EnemyDefaultMaxPower, playerPower, streakLength);

    public float GetPointsCoeff(int streakLength) => PvpPointsMultiplierShift * Math.Max(streakLength, 0) + 1;

    /// <summary>The points of a victory after a number of victories. A half goes to the even neighbour.</summary>
    public int GetPoints(int streakLength) => (int)MathF.Round(GetPointsCoeff(streakLength) * PvpPoints);

    /// <summary>Each lost ship costs a point, down to those of a victory without a streak.</summary>
    public int GetPointsWithPenalty(int streakLength, int losses) => Math.Max(PvpPoints, GetPoints(streakLength) - Math.Max(losses, 0));

    /// <summary>The victories that complete all steps of the streak.</summary>
    public int GetMaxStreak() => m_maxStreak > 0 ? m_maxStreak : m_maxStreak = StreakRewards.Sum(step => step.victoryCount);

    /// <summary>What a place is paid at the end of the season, and the first place of its bracket; places count from 0.</summary>
    public ArenaLeagueReward? GetSeasonReward(int rank, out int bracketStart) =>
        ArenaLeagueReward.Find(LeagueRewards, rank, out bracketStart);

    public ArenaLeagueConfig Clone() => new()
    {
        Id = Id,
        MinPower = MinPower,
        MaxPower = MaxPower,
        LeagueRewards = LeagueRewards.ConvertAll(reward => reward.Clone()),
        PvpPoints = PvpPoints,
        EnemyDefaultMinPower = EnemyDefaultMinPower,
        EnemyDefaultMaxPower = EnemyDefaultMaxPower,
        EnemyPowerShift = EnemyPowerShift,
        Lives = Lives,
        LivesTimer = LivesTimer,
        StreakRewards = StreakRewards.ConvertAll(step => step.Clone()),
        RepickPrice = (SyncPriceBase)RepickPrice.Clone(),
        Name = Name.Clone(),
        BuffEnabled = BuffEnabled,
        MinPoints = MinPoints,
        RepickEnabled = RepickEnabled,
        Icon = Icon,
        PvpPointsMultiplierShift = PvpPointsMultiplierShift,
        BuffPrice = (SyncPriceBase)BuffPrice.Clone(),
        Modifiers = Modifiers.Clone(),
        LeagueType = LeagueType,
        LevelUnlimited = LevelUnlimited,
        NoBots = NoBots,
        NoBotsBattleNumber = NoBotsBattleNumber,
        NoEnemiesRepeat = NoEnemiesRepeat,
        QuerySize = QuerySize,
        RangeSplice = RangeSplice,
    };

    // A price that is left out is free; one that the server sets to nothing is not.
    void ICallbacks.AfterDeserialize()
    {
        RepickPrice ??= new ResourcePrice(CurrencyType.Silver, 200);
        BuffPrice ??= new ResourcePrice(CurrencyType.Gold, 50);
    }

    private float GetEnemyPower(float percent, float playerPower, int streakLength) =>
        (percent + EnemyPowerShift * streakLength) / 100 * playerPower + playerPower;
}

/// <summary>The emblem of a league.</summary>
public enum ArenaLeagueIcon { Bronze = 0, Silver = 1, Gold = 2, Platinum = 3, Master = 4, Royal = 5 }
