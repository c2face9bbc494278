/*
 * Holds the titan leagues of one season in a single shared configuration, which the rest of the
 * game reaches through the static Current. Each league covers a range of player levels and carries
 * its own titan durability and reward lists. Once a league is deserialized, its callback settles
 * which of two stored durability fields counts, so readers need only the wider one.
 */
namespace Game.Data;

/// <summary>The leagues of a titan season.</summary>
public sealed class TitanConfig : IVersioned, IServiceConfig
{
    /// <summary>
    /// Runs once, before the first use of the type, so the handler is added a single time. A reset
    /// swaps in a new object with defaults; a reference to Current taken earlier keeps the old
    /// values.
    /// </summary>
    static TitanConfig() => App.reset += () => Current = new TitanConfig();

    public static TitanConfig Current { get; set; } = new();

    [Member(3), Key("division_size")] public int DivisionSize { get; set; } = 10;

    /// <summary>
    /// The default league sets Durability directly, because a league built in code doesn't pass
    /// through AfterDeserialize.
    /// </summary>
    [Member(5), Key("leagues")]
    public List<TitanLeagueInfo> TitanLeaguesInfo { get; set; } = [new() { MinLevel = 5, MaxLevel = 100, Durability = 4_000_000_000 }];

    [Member(8), Key("name")] public LocalizedString Name { get; set; } = new();
    [Member(9), Key("trReg")] public int TriesRegenMinutes { get; set; } = 720;

    /// <summary>The season that these leagues belong to.</summary>
    [Member(1000), Key("revision")] public int Revision { get; set; }

    [Member(1001), Key("ts")] public long Ts { get; set; }
    [Member(1002)] public int Id { get; set; }

    public bool IsValid => true;
}

/// <summary>The titan of one range of player levels, and what fighting it pays.</summary>
public sealed class TitanLeagueInfo : ICallbacks, ITitanDamageRewards
{
    [Member(1), Key("minLvl")] public int MinLevel { get; set; }
    [Member(2), Key("maxLvl")] public int MaxLevel { get; set; }
    [Member(4), Key("_id")] public int Id { get; set; }
    [Member(5), Key("rwrds")] public List<ArenaLeagueReward> rewards { get; set; } = [];

    /// <summary>The older, narrower form of <see cref="Durability"/>.</summary>
    [Member(7), Key("dur")] public uint DurabilityPoints { get; set; }

    [Member(8), Key("reward75")] public List<SecureItemPack> Reward75 { get; set; } = [];
    [Member(9), Key("reward50")] public List<SecureItemPack> Reward50 { get; set; } = [];
    [Member(10), Key("reward25")] public List<SecureItemPack> Reward25 { get; set; } = [];
    [Member(11), Key("rewardLH")] public List<SecureItemPack> RewardLastHit { get; set; } = [];
    [Member(12), Key("battle_reward")] public List<SecureItemPack> BattleReward { get; set; } = [];
    [Member(13), Key("durability")] public long Durability { get; set; }

    public ArenaLeagueReward? GetSeasonReward(int rank, out int bracketStart) => ArenaLeagueReward.Find(rewards, rank, out bracketStart);

    /// <summary>
    /// Zero counts as missing: with a stored durability of 0 and dur of 3,000,000 the result is
    /// 3,000,000, while a nonzero durability wins over dur.
    /// </summary>
    void ICallbacks.AfterDeserialize() => Durability = Durability == 0 ? DurabilityPoints : Durability;
}
