namespace Game.Data;

/// <summary>What holds for the titan in all leagues: tries, buffs and the common rewards.</summary>
public sealed class TitanData : ITitanDamageRewards
{
    // The defaults are made before any table is loaded.
    private const int GOLD_ITEM_ID = 11456;

    /// <summary>The levels in the order in which they are bought.</summary>
    [Member(1), Key("buffs")]
    public List<TitanBuff> Buffs { get; set; } =
    [
        new() { Bonus = 10, Chance = 100, Price = new ResourcePrice(CurrencyType.Silver, 100) },
        new() { Bonus = 20, Chance = 80, Price = new ResourcePrice(CurrencyType.Silver, 200) },
        new() { Bonus = 30, Chance = 60, Price = new ResourcePrice(CurrencyType.Gold, 100) },
        new() { Bonus = 40, Chance = 40, Price = new ResourcePrice(CurrencyType.Gold, 100) },
    ];

    [Member(2), Key("lives")] public int Lives { get; set; } = 3;
    [Member(13), Key("livesPrice")] public SyncPriceBase LivesPrice { get; set; } = new ResourcePrice(CurrencyType.Silver, 100);
    [Member(15), Key("reward75")] public List<SecureItemPack> Reward75 { get; set; } = [new(GOLD_ITEM_ID, 128)];
    [Member(16), Key("reward50")] public List<SecureItemPack> Reward50 { get; set; } = [new(GOLD_ITEM_ID, 128)];
    [Member(17), Key("reward25")] public List<SecureItemPack> Reward25 { get; set; } = [new(GOLD_ITEM_ID, 128)];
    [Member(18), Key("rewardLH")] public List<SecureItemPack> RewardLastHit { get; set; } = [new(GOLD_ITEM_ID, 256)];
    [Member(21), Key("p_active_charge")] public float PlayerActiveCharge01 { get; set; }
    [Member(22), Key("p_max_damage")] public float PlayerMaxDamage01 { get; set; } = 1;
    [Member(23), Key("buff_enabled")] public bool BuffEnabled { get; set; } = true;
    [Member(24), Key("battle_reward")] public List<SecureItemPack> BattleReward { get; set; } = [];
    [Member(25), Key("dmgr")] public int DamageResist { get; set; }

    /// <summary>Whether the rewards of this record hold, instead of those of the player's league.</summary>
    [Member(26), Key("cmn_rw")] public bool CommonReward { get; set; } = true;
}

/// <summary>One level of the titan buff: its bonus, and the chance that paying for it brings it, both in percent.</summary>
public sealed class TitanBuff
{
    [Member(1), Key("bonus")] public int Bonus { get; set; }
    [Member(2), Key("chance")] public int Chance { get; set; }
    [Member(3), Key("price")] public SyncPriceBase Price { get; set; } = new FreePrice();
}
