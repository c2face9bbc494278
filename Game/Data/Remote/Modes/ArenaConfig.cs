namespace Game.Data;

/// <summary>The rules of the arena for one season, whose number is the <see cref="Revision"/>.</summary>
public sealed class ArenaConfig : IVersioned, ICallbacks, IServiceConfig
{
    static ArenaConfig() => App.reset += () => Current = new ArenaConfig();

    public static ArenaConfig Current { get; set; } = new();

    [Member(1), Key("leagues")] public List<ArenaLeagueConfig> Leagues { get; set; } = [];
    [Member(2), Key("divisionSsize")] public int DivisionSize { get; set; }

    /// <summary>The lives that may be bought in a day, by VIP level.</summary>
    [Member(5), Key("lifeVipToLimit")] public LinearTableFunction LifeVipToMaxPurchase { get; set; } = new("VIP", "Purchases");

    /// <summary>The price of a life by the number of the day's purchase, from 1.</summary>
    [Member(6), Key("lifePurchaseToPrice")] public LinearTableFunction LifePurchaseToPrice { get; set; } = new("Purchase", "Price");

    [Member(7), Key("lifePurchaseCurrency")] public CurrencyType LifePurchaseCurrency { get; set; }
    [Member(8), Key("pickDur")] public int PickDurationMinutes { get; set; }

    /// <summary>The percent that each bought level of the buff adds.</summary>
    [Member(10), Key("buffVal")] public int BuffValue { get; set; } = 10;

    /// <summary>The factor by which the buff's price grows with each level.</summary>
    [Member(11), Key("buffMul")] public float BuffMult { get; set; } = 1;

    [Member(12), Key("buffLim")] public int BuffLimit { get; set; } = 10;
    [Member(13), Key("name")] public LocalizedString Name { get; set; } = new();

    /// <summary>The percent to which active abilities are charged when the battle begins.</summary>
    [Member(14), Key("playerCharge")] public int StartPlayerCharge { get; set; }

    [Member(15), Key("enemyCharge")] public int StartEnemyCharge { get; set; }

    // The royal league's places and opponents are the server's business.
    [Member(16), Key("rlSz")] public int RoyalLeagueSize { get; set; } = 50;
    [Member(17), Key("rltSz")] public int RoyalLeagueTopSize { get; set; } = 20;
    [Member(18), Key("rlMinEnPw")] public int RoyalLeagueMinEnemyPower { get; set; }
    [Member(19), Key("rlMinMaxEnPw")] public int RoyalLeagueMinMaxEnemyPower { get; set; }

    [Member(1000), Key("revision")] public int Revision { get; set; }
    [Member(1001), Key("ts")] public long Ts { get; set; }
    [Member(1002)] public int Id { get; set; }

    public bool IsValid => true;

    public ArenaLeagueConfig? GetRoyalLeague() => Leagues.Find(league => league.LeagueType == ArenaLeagueConfig.ELeagueType.Royal);

    public void NullCheck() => Leagues ??= [];

    /// <summary>A copy without the id.</summary>
    public ArenaConfig Clone() => new()
    {
        Leagues = Leagues.ConvertAll(league => league.Clone()),
        DivisionSize = DivisionSize,
        LifeVipToMaxPurchase = LifeVipToMaxPurchase.Clone(),
        LifePurchaseToPrice = LifePurchaseToPrice.Clone(),
        LifePurchaseCurrency = LifePurchaseCurrency,
        PickDurationMinutes = PickDurationMinutes,
        BuffValue = BuffValue,
        BuffMult = BuffMult,
        BuffLimit = BuffLimit,
        Name = Name.Clone(),
        StartPlayerCharge = StartPlayerCharge,
        StartEnemyCharge = StartEnemyCharge,
        RoyalLeagueSize = RoyalLeagueSize,
        RoyalLeagueTopSize = RoyalLeagueTopSize,
        RoyalLeagueMinEnemyPower = RoyalLeagueMinEnemyPower,
        RoyalLeagueMinMaxEnemyPower = RoyalLeagueMinMaxEnemyPower,
        Revision = Revision,
        Ts = Ts,
    };

    void ICallbacks.AfterDeserialize()
    {
        LifeVipToMaxPurchase = new LinearTableFunction("VIP", "Purchases") { list = LifeVipToMaxPurchase?.list ?? [] };
        LifePurchaseToPrice = new LinearTableFunction("Purchase", "Price") { list = LifePurchaseToPrice?.list ?? [] };
    }
}
