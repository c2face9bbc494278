/*
 * Describes a pickup: what it contains, what it costs in energy and how it comes back. Get and
 * Exist find the record by id through LootStorage. For the spawn limit it acts as an
 * ISpawnCountRestricted, giving a category name and whether it takes part. RandomCooldown draws a
 * waiting time between the two bounds, and LongestCooldown gives the upper limit of the wait.
 */
namespace Game.Data;

/// <summary>Something to pick up on the star map. Cooldowns are seconds.</summary>
public sealed class LootData : IStorageData, ISpawnCountRestricted
{
    [Member(1)] private int m_id = -1;
    [Member(3)] private ItemBundleData m_items = new();
    [Member(4)] private int m_itemCount = 3;
    [Member(5)] private bool m_respawn;
    [Member(6)] private int m_cooldownMin = 600;
    /// <summary>
    /// RandomCooldown adds 1 to this because the upper limit of the draw is exclusive, so it must
    /// stay below int.MaxValue and not fall under the minimum.
    /// </summary>
    [Member(7)] private int m_cooldownMax = 3600;
    [Member(10)] private RadarRewardData m_radarReward = new();
    [Member(11)] private LootType m_type;
    [Member(12)] private bool m_respawnDaily;
    [Member(13)] private bool m_respawnCycle;
    [Member(14)] private int m_interactEnergyConsumption;
    [Member(15)] private DatabanksRewardData m_databanksReward = new();
    [Member(16)] private bool m_affectOnMaxSpawnedCount = true;

    public enum LootType { Common = 0, AdsGold = 1, Halloween = 2, Cyberpunk = 3, Battlepass = 4, Spring = 5, Uncommon = 6 }

    public int Id => m_id;
    public ItemBundleData Items => m_items;
    public int ItemCount => m_itemCount;
    public bool Respawn => m_respawn;
    public RadarRewardData RadarReward => m_radarReward;
    public LootType Type => m_type;
    public bool RespawnDaily => m_respawnDaily;
    public bool RespawnCycle => m_respawnCycle;
    public int InteractEnergyConsumption => m_interactEnergyConsumption;
    public DatabanksRewardData DatabanksReward => m_databanksReward;
    public bool AffectOnMaxSpawnedCount => m_affectOnMaxSpawnedCount;
    public bool IsHalloween => m_type == LootType.Halloween;
    public bool IsCyberpunk => m_type == LootType.Cyberpunk;
    public bool IsBattlepass => m_type == LootType.Battlepass;
    public string Name => TextStorage.Loot.Item(m_id).Name;
    public string Desc => "";
    /// <summary>
    /// The same for all loot whatever its type, so common and seasonal pickups fall into one
    /// category.
    /// </summary>
    public string SpawnRestrictionCategoryName => nameof(LootData);
    public bool SpawnRestrictionEnabled => m_affectOnMaxSpawnedCount;

    /// <summary>Both bounds can be drawn.</summary>
    public int RandomCooldown => RandomStatic.Next(m_cooldownMin, m_cooldownMax + 1);

    /// <summary>
    /// Daily loot counts as a full day and ignores the configured bounds; with the defaults, other
    /// loot gives 3600.
    /// </summary>
    public int LongestCooldown => m_respawnDaily ? DailyTimeLimit.SECONDS_IN_DAY : m_cooldownMax;

    public static LootData? Get(int id) => LootStorage.Instance.Get(id);

    public static bool Exist(int id) => LootStorage.Instance.Contains(id);
}
