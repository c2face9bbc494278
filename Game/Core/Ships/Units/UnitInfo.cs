namespace Game.Core;

public enum ShipType { Normal = 0, Elite = 1, Leader = 2, Boss = 3 }

/// <summary>A unit in compact form, as armies, bots and the server describe it. The id -1 is an empty place.</summary>
public sealed class UnitInfo
{
    private const int ITEMS_PER_MODULE_RANK = 4;

    private int m_id = -1;
    private float m_level = 1;
    private float m_rank = 1;
    private float m_moduleLevel = 1;
    private float m_moduleRank = 1;
    private int m_upgradeLevel = 1;
    private int m_rankUpgradeLevel = 1;
    private int m_extraUpgradeLevel;

    [Member(1), Key("id")] public int Id { get => m_id; set => m_id = value; }
    [Member(2), Key("lvl")] public int Level { get => Math.Max((int)m_level, 1); set => m_level = value; }
    [Member(3), Key("mod_lvl")] public int ModuleLevel { get => Math.Max((int)m_moduleLevel, 1); set => m_moduleLevel = value; }
    [Member(4), Key("mod_rank")] public int ModuleRank { get => Math.Max((int)m_moduleRank, 1); set => m_moduleRank = value; }
    [Member(5), Key("hp01")] public float Health01 { get; set; } = 1;
    [Member(6), Key("shld01")] public float Shield01 { get; set; } = 1;

    /// <summary>The share of the active ability's charge that is carried into the next battle.</summary>
    [Member(7), Key("chrg")] public float Charge { get; set; }

    /// <summary>From 1 to 5; the fraction is kept at a whole number of rank steps.</summary>
    [Member(8), Key("rank")]
    public float Rank
    {
        get => Math.Max(m_rank, 1);
        set
        {
            float rank = float.IsNaN(value) ? 1 : Math.Clamp(value, 1, UnitInstanceBase.MAX_RANK);
            m_rank = float.IsInteger(rank) ? rank : RankSteps.Snap(rank, HeroStorage.Const.GetUpgradeCountForRank((int)rank));
        }
    }

    [Member(9), Key("upgradeLvl")]
    public int UpgradeLevel
    {
        get => m_upgradeLevel;
        set => m_upgradeLevel = value <= 1 ? 1 : Math.Min(value, GameParamsStorage.Ships.UpgradeData.MaxLevel);
    }

    [Member(10), Key("rankUpgradeLvl")]
    public int RankUpgradeLevel
    {
        get => m_rankUpgradeLevel;
        set => m_rankUpgradeLevel = value <= 1 ? 1 : Math.Min(value, GameParamsStorage.Ships.RankUpgradeData.MaxLevel);
    }

    [Member(11), Key("extraUpgradeLevel")]
    public int ExtraUpgradeLevel
    {
        get => m_extraUpgradeLevel;
        set => m_extraUpgradeLevel = Math.Max(value, 0);
    }

    [Member(12)] public ShipType ShipType { get; set; }
    [Member(13), Key("power_scale_info")] public ScaleInfo? PowerScaleInfo { get; set; } = new();

    public float ModelScale { get; set; } = 1;

    /// <summary>The filled slots of each module. Only design tables can give a module rank with a fraction.</summary>
    public int ModuleItemsCount => Math.Max((int)(m_moduleRank % 1 * ITEMS_PER_MODULE_RANK), 0);

    public static UnitInfo Create(
        int id, int level = 1, int rank = 1, int moduleLevel = 1, int moduleRank = 1,
        float health01 = 1, float shield01 = 1, float charge = 0) => new()
    {
        m_id = id,
        m_level = Math.Clamp(level, 1, MobStorage.Const.MaxLevel),
        m_rank = Math.Max(rank, 1),
        m_moduleLevel = Math.Max(moduleLevel, 1),
        m_moduleRank = Math.Max(moduleRank, 1),
        Health01 = Math.Clamp(health01, 0, 1),
        Shield01 = Math.Clamp(shield01, 0, 1),
        Charge = charge,
    };

    /// <summary>A copy without extra upgrade levels and ship type. <see cref="PowerScaleInfo"/> is shared.</summary>
    public UnitInfo Clone()
    {
        var copy = (UnitInfo)MemberwiseClone();
        copy.ExtraUpgradeLevel = 0;
        copy.ShipType = ShipType.Normal;
        return copy;
    }
}
