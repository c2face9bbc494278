namespace Game.Data;

/// <summary>A pirate that hunts the player on the star map. Cooldowns are seconds.</summary>
public sealed class PirateData : SpaceEntitySpecificData
{
    [Member(1)] private ItemBundleData m_reward = new();
    [Member(2)] private int m_cooldownMin = 600;
    [Member(3)] private int m_cooldownMax = 900;
    [Member(4)] private List<int> m_battleDialogs = [];
    [Member(5)] private bool m_isEvent;
    [Member(6)] private List<int> m_prefabId = []; // the battles it may offer
    [Member(7)] private int m_interactEnergyConsumption;
    [Member(8)] private float m_powerCoeff = 1;
    [Member(9)] private bool m_respawn = true;
    [Member(10)] private bool m_affectOnMaxSpawnedCount = true;
    [Serialize] private int m_unitId = -1;
    [Serialize] private bool m_editorDefenderHero; // the unit is a hero, not a mob
    [Serialize] private string m_unit = "";

    public ItemBundleData Reward => m_reward;
    public IReadOnlyList<int> BattleDialogs => m_battleDialogs;
    public bool IsEvent => m_isEvent;
    public IReadOnlyList<int> PrefabId => m_prefabId;
    public int InteractEnergyConsumption => m_interactEnergyConsumption;
    public float PowerCoeff => m_powerCoeff;
    public bool EnableRespawn => m_respawn;
    public bool AffectOnMaxSpawnedCount => m_affectOnMaxSpawnedCount;

    /// <summary>The maximum itself is never drawn.</summary>
    public int RandomCooldown => m_cooldownMax > m_cooldownMin ? RandomStatic.Next(m_cooldownMin, m_cooldownMax) : m_cooldownMin;

    public int LongestCooldown => Math.Max(m_cooldownMin, m_cooldownMax);

    /// <summary>The ship template that stands for the pirate on the map; null when its unit does not exist.</summary>
    public string? UnitPrefab
    {
        get
        {
            UnitDataBase? unit = m_editorDefenderHero ? HeroData.Get(m_unitId) : MobData.Get(m_unitId);
            if (unit != null)
                return m_unit = unit.Prefab;

            KzLog.Error($"A pirate has no model: there is no {(m_editorDefenderHero ? "hero" : "mob")} {m_unitId}");
            return null;
        }
    }
}
