/*
 * Holds a unit's stored design values and exposes them through properties, many of them virtual so
 * that derived records can answer differently. Get turns an id into a record by comparing it with
 * the id ranges of the mob and hero storages, and TryGet and Exist build on it. Role, tier,
 * faction and animation sets are kept as ids and resolved through HeroStorage.Const at each
 * access, so that storage must be available by then. The base values feed GetParamBase and
 * GetParam in the other half of the class, which grow them by level, rank and module.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Data;

/// <summary>The allegiance that challenge filters match.</summary>
public enum UnitFraction { None = 0, Empire = 10, Federation = 20, Dominion = 30 }

/// <summary>The size of a hull.</summary>
public enum UnitClass { Interceptor = 0, Fighter = 10, Frigate = 20, Destroyer = 30 }

/// <summary>The design record of anything that fights: its looks, abilities, classification and base values.</summary>
public abstract partial class UnitDataBase
{
    /// <summary>
    /// Besides being a limit, this is the rank at which MaxPower and the reference values are
    /// worked out, so changing it shifts what each upgrade percentage is worth.
    /// </summary>
    public const int MaxRank = 5;
    public const int MaxSkinIndex = int.MaxValue;

    /// <summary>
    /// GetParam looks up upgrade percentages by this field, not by the virtual Id, so overriding Id
    /// alone does not change which rows apply.
    /// </summary>
    [Member(1)] private int m_id = -1;
    [Member(2)] private string m_prefab = "";
    [Member(3)] private string m_icon = "";
    [Member(4)] private UnitFraction m_fraction;
    [Member(5)] private UnitClass m_class = UnitClass.Fighter;
    [Member(10)] private List<int> m_passiveAbilities = [];
    [Member(11)] private List<int> m_forms = [];
    [Member(14)] private string m_chargeAbilityEffect = "";
    [Member(15)] private float m_chargeAbilityLength = 1;
    [Member(16)] private int m_roleId;
    /// <summary>
    /// The attack, health and shield bases are multiplied by 1 plus the growth coefficient. With a
    /// coefficient of 0.5, a health base of 800 becomes 1200.
    /// </summary>
    [Member(17)] private int m_autoAttackBase = 10;
    [Member(18)] private int m_activeAttackBase = 25;
    /// <summary>
    /// Growth only multiplies, so a base of 0 stays 0 at every level and rank.
    /// </summary>
    [Member(19)] private int m_passiveAttackBase;
    [Member(20)] private int m_healthBase = 800;
    [Member(21)] private int m_shieldBase = 400;
    /// <summary>
    /// Level, rank and module do not grow dodge; only upgrades add to it.
    /// </summary>
    [Member(23)] private int m_dodgeChance = 5;
    [Member(24)] private int m_chargeAnimId = -1;
    [Member(25)] private float m_scale = 1;
    [Member(27)] private float m_effectScale = 1;
    [Member(28)] private string m_chargeSoundEffect = "";
    [Member(29)] private int m_rank = 1;
    [Member(30)] private string m_internalName = "";
    [Member(31)] private int m_tierId;
    [Member(32)] private float m_healthOnCrusadeWin;
    [Member(33)] private float m_shieldOnCrusadeWin;
    /// <summary>
    /// GetChargePerRound evaluates this by rank alone; unit level and module play no part.
    /// </summary>
    [Member(34)] private LinearTableFunction m_rankToChargePerRound = new("Rank", "Charge Per Round");
    [Member(35)] private UnitChargeData m_chargeData = new();
    [Member(36)] private UnitTags m_tagsEnum = new();
    /// <summary>
    /// Zero counts as a set value and gives a crit chance of 0; only a negative one passes the
    /// question to the role.
    /// </summary>
    [Member(37)] private int m_customCritChance = -1; // negative: the role decides
    [Member(38)] private int m_damageResist;
    [Member(39)] private int m_idleAnimId = -1;
    [Member(41)] private List<SkinData> m_skins = [];
    /// <summary>
    /// GetGrownParam turns a negative value into GetParamBase, which returns the overridable
    /// DefaultCritDamage, 100 in this class.
    /// </summary>
    [Member(42)] private int m_customCritDamage = -1; // negative: the storage's constants decide
    /// <summary>
    /// Starts with one entry so that AutoAbilityId, which reads and writes index 0, has something
    /// to work on. The active list below follows the same rule.
    /// </summary>
    [Member(43)] private List<int> m_autoAbilities = [-1];
    [Member(44)] private List<int> m_activeAbilities = [-1];
    [Member(45)] private List<AbilityChargeSettings> m_abilityChargeSettings = [];
    [Member(46)] private List<AbilityAnimationSettings> m_abilityAnimationSettings = [];
    [Member(47)] private int m_level = 1;
    [Member(48)] private int m_moduleLevel = 1;
    [Member(49)] private int m_moduleRank = 1;
    /// <summary>
    /// Upgrade levels below 1 are skipped by the arithmetic, so a level of 1 already brings in the
    /// first percentages where 0 would add nothing.
    /// </summary>
    [Member(50)] private int m_upgradeLevel = 1;
    [Member(51)] private int m_rankUpgradeLevel = 1;
    [Member(52)] private int m_factionId;

    public virtual int Id => m_id;
    public abstract string Name { get; }
    public abstract string Desc { get; }
    public string InternalName { get => m_internalName; set => m_internalName = value; }

    public virtual string Prefab => m_prefab;
    public virtual List<SkinData> Skins => m_skins;
    public virtual string Icon => m_icon;
    public float Scale => m_scale;
    public float EffectScale => m_effectScale;

    public virtual UnitFraction Fraction => m_fraction;
    public virtual UnitClass Class => m_class;
    public virtual UnitTags TagsEnum => m_tagsEnum;
    public int RoleId => m_roleId;
    public int TierId => m_tierId;
    public int FactionId => m_factionId;
    /// <summary>
    /// Null when the id has no role; GetGrownParam then takes the crit chance as 0 unless the
    /// record sets its own.
    /// </summary>
    public virtual HeroRole? Role => HeroStorage.Const.Roles.Get(m_roleId);
    public virtual HeroTier? Tier => HeroStorage.Const.Tiers.Get(m_tierId);
    public virtual HeroFaction? Faction => HeroStorage.Const.Factions.Get(m_factionId);

    public virtual string ChargeAbilityEffect => m_chargeAbilityEffect;
    public virtual string ChargeSoundEffect => m_chargeSoundEffect;
    public virtual float ChargeAbilityLength => m_chargeAbilityLength;
    public virtual UnitChargeData ChargeData => m_chargeData;
    public virtual int ChargeAnimId => m_chargeAnimId;
    public virtual int IdleAnimId => m_idleAnimId;
    /// <summary>
    /// Goes through the virtual ChargeAnimId, so a derived record that overrides the id also
    /// changes the set found here.
    /// </summary>
    public ChargeAnimationSet? ChargeAnimationSet => HeroStorage.Const.ChargeAnims.Get(ChargeAnimId);
    public IdleAnimationSet? IdleAnimationSet => HeroStorage.Const.IdleAnims.Get(IdleAnimId);

    public virtual IReadOnlyList<int> AutoAbilities => m_autoAbilities;
    public virtual IReadOnlyList<int> ActiveAbilities => m_activeAbilities;
    public virtual IReadOnlyList<int> PassiveAbilities => m_passiveAbilities;
    public virtual IReadOnlyList<AbilityChargeSettings> AbilityChargeSettings => m_abilityChargeSettings;
    public virtual IReadOnlyList<AbilityAnimationSettings> AbilityAnimationSettings => m_abilityAnimationSettings;
    /// <summary>
    /// The setter replaces the first entry of the list that AutoAbilities exposes, so readers of
    /// that list see the change. An empty list makes both accessors throw.
    /// </summary>
    public virtual int AutoAbilityId { get => m_autoAbilities[0]; set => m_autoAbilities[0] = value; }
    public virtual int ActiveAbilityId { get => m_activeAbilities[0]; set => m_activeAbilities[0] = value; }
    public virtual AbilityData? AutoAbility => AbilityData.Get(AutoAbilityId);
    public virtual AbilityData? ActiveAbility => AbilityData.Get(ActiveAbilityId);

    /// <summary>The mobs that stand ready as further forms of this unit.</summary>
    public virtual IReadOnlyList<int> Forms => m_forms;

    public float HealthOnCrusadeWin => m_healthOnCrusadeWin;
    public float ShieldOnCrusadeWin => m_shieldOnCrusadeWin;

    // The least that a new instance starts with.
    public int Level => m_level;
    public int Rank => m_rank;
    public int ModuleLevel => m_moduleLevel;
    public int ModuleRank => m_moduleRank;
    public int UpgradeLevel => m_upgradeLevel;
    public int RankUpgradeLevel => m_rankUpgradeLevel;

    /// <summary>A mob or a hero. Destroyers share the heroes' ids and are found only by <see cref="DestroyerData.Get"/>.</summary>
    public static UnitDataBase? Get(int id)
    {
        MobStorage mobs = MobStorage.Instance;
        // Both bounds are inclusive. An id inside the mob range is settled here, even if the
        // storage has no record for it, and heroes are not tried.
        if (id >= mobs.MinId && id <= mobs.MaxId)
            return mobs.Get(id);

        HeroStorage heroes = HeroStorage.Instance;
        return id >= heroes.MinId && id <= heroes.MaxId ? heroes.Get(id) : null;
    }

    /// <summary>
    /// The attribute tells the compiler that data is not null after a true result, so callers need
    /// no further null check.
    /// </summary>
    public static bool TryGet(int id, [NotNullWhen(true)] out UnitDataBase? data)
    {
        data = Get(id);
        return data != null;
    }

    public static bool Exist(int id) => Get(id) != null;

    /// <summary>
    /// Falls back to the unit's own prefab when the index names no skin.
    /// </summary>
    public string GetPrefab(int skinIndex) => GetSkin(skinIndex)?.Prefab ?? Prefab;

    public string GetIcon(int skinIndex) => GetSkin(skinIndex)?.Icon ?? Icon;

    /// <summary>
    /// Shifts from the 1-based index to the 0-based list. With two skins, 1 and 2 give entries 0
    /// and 1, while 0, negatives and 3 give null instead of throwing.
    /// </summary>
    private SkinData? GetSkin(int skinIndex) => skinIndex >= 1 && skinIndex <= Skins.Count ? Skins[skinIndex - 1] : null;

    /// <summary>Another look of the unit. Skin index 1 is the first of these; 0 is the unit's own look.</summary>
    public sealed class SkinData
    {
        [Member(1)] public string Prefab = "";
        [Member(2)] public string Icon = "";

        /// <summary>
        /// Strings are immutable, so copying the two references makes an independent skin; a new
        /// field must be added here by hand.
        /// </summary>
        public SkinData Clone() => new() { Prefab = Prefab, Icon = Icon };
    }
}
