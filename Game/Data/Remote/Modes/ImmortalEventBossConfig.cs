namespace Game.Data;

/// <summary>One boss of a live event: its rewards, tries, and the buffs that are bought for a day.</summary>
public sealed class ImmortalEventBossConfig : IGameplayConfig
{
    /// <summary>Stands in when an event names a configuration that doesn't exist.</summary>
    public static ImmortalEventBossConfig DefaultConfig => new()
    {
        Id = 0,
        BattleRewards = [new() { count = 1, items = [new(11456, 100), new(11490, 100)] }],
        Buffs = [MakeBuff(1.1f, 1.2f), MakeBuff(1.25f, 2), MakeBuff(1.5f, 3)],
        BuffsPriceTable = new() { list = [new(0, 10), new(1, 20), new(2, 30)] },
        PurchasableTrySource = new()
        {
            MaxFreeTries = 3,
            AdditionalPrices = [new ResourcePrice(CurrencyType.Gold, 10), new ResourcePrice(CurrencyType.Gold, 25)],
        },
    };

    [Member(0)] public int Id { get; set; } = -1;

    /// <summary>By place in the ranking by damage.</summary>
    [Member(1), Key("leaderboard_rewards")] public List<ArenaLeagueReward> BattleRewards { get; set; } = [];

    /// <summary>The first entry is level 1.</summary>
    [Member(2), Key("buffs")] public List<PlayerBuff> Buffs { get; set; } = [];

    /// <summary>The amount that the next level costs, by the current one.</summary>
    [Member(3), Key("buffs_price_table")] public LinearTableFunction BuffsPriceTable { get; set; } = new();

    /// <summary>A <see cref="ResourcePrice"/>, of which only the currency counts.</summary>
    [Member(4), Key("buffs_price")] public SyncPriceBase BuffPrice { get; set; } = new ResourcePrice(CurrencyType.Gold, 1);

    [Member(5), Key("purchasable_try_source")] public PurchasableTryContainer PurchasableTrySource { get; set; } = new();
    [Member(6), Key("mob_storage_id")] public int MobStorageId { get; set; } = 9376;

    /// <summary>The price of the level behind <paramref name="index"/>.</summary>
    public ResourcePrice GetBuffPriceAtLevel(int index)
    {
        if (index < 0 || index >= BuffsPriceTable.Count)
            throw new ArgumentOutOfRangeException(null, $"Index must be between 0 and {BuffsPriceTable.Count} but was {index}");

        var price = (ResourcePrice)BuffPrice.Clone();
        price.Count = BuffsPriceTable.EvaluateAndRoundToInt(index);
        return price;
    }

    /// <summary>The price of an extra try, counted from 0.</summary>
    public PriceBase? GetTryPrice(int index) => PurchasableTrySource.GetTryPrice(index);

    public ImmortalEventBossConfig Clone() => new()
    {
        Id = Id,
        BattleRewards = BattleRewards.ConvertAll(reward => reward.Clone()),
        Buffs = Buffs.ConvertAll(buff => buff.Clone()),
        BuffsPriceTable = BuffsPriceTable.Clone(),
        BuffPrice = (SyncPriceBase)BuffPrice.Clone(),
        PurchasableTrySource = PurchasableTrySource.Clone(),
        MobStorageId = MobStorageId,
    };

    private static PlayerBuff MakeBuff(float attacks, float hull) => new()
    {
        AutoAttackBuff = attacks,
        ActiveBuff = attacks,
        PassiveBuff = attacks,
        HealthBuff = hull,
        ShieldBuff = hull,
    };
}

/// <summary>What a range of places is paid. No configuration uses it yet.</summary>
public sealed class ImmortalEventBossReward
{
    [Member(1), Key("items")] public List<SecureItemPack> items = [];
    [Member(2), Key("count_min")] public int countMin;
    [Member(3), Key("count_MAX")] public int countMax;
    [Member(4), Key("bItems")] public List<SecureItemPack> bonusItems = [];

    public ImmortalEventBossReward Clone() => new()
    {
        items = items.ConvertAll(pack => pack.Clone()),
        countMin = countMin,
        countMax = countMax,
        bonusItems = bonusItems.ConvertAll(pack => pack.Clone()),
    };
}
