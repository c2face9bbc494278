using System.Collections.Concurrent;

namespace Game.Data;

// The one arithmetic of parameters and power: hangar, battle, fleet generator and server all come here.
public abstract partial class UnitDataBase
{
    /// <summary>Each extra upgrade level is worth this level of an upgrade table.</summary>
    private const int EXTRA_UPGRADE_ROW = 2;

    private static readonly DesignCache<Summit> s_summit = new(FindSummit);

    private readonly DesignCache<ConcurrentDictionary<(UnitParam, int, bool), float>> m_referenceValues =
        new(static () => new());

    /// <summary>A protection module at the highest level and rank: the module of the reference values.</summary>
    public static ModuleBase MaxModule => s_summit.Value.Module;

    /// <summary>The power of a finished ship without upgrades.</summary>
    public static float MaxPower => s_summit.Value.Power;

    public static float GetUnitLevelCoeff(int unitLevel) => HeroStorage.Const.UnitLevelK * (unitLevel - 1);

    public static float GetUnitRankCoeff(float unitRank) => (unitRank - 1) * HeroStorage.Const.UnitRankK;

    public static float GetModuleLevelCoeff(int moduleLevel) => HeroStorage.Const.ModuleLevelK * (moduleLevel - 1);

    public static float GetModuleRankCoeff(float moduleRank) => (moduleRank - 1) * HeroStorage.Const.ModuleRankK;

    /// <summary>How many times its base value a parameter has gained; 0 for a new ship.</summary>
    public static float GetParamCoeff(int unitLevel, float unitRank, ModuleParams module) =>
        GetUnitLevelCoeff(unitLevel) + GetUnitRankCoeff(unitRank) + GetModuleLevelCoeff(module.Level) + GetModuleRankCoeff(module.Rank);

    /// <summary>The power of a unit whose four modules are alike.</summary>
    public static float GetPower(
        int unitLevel, float unitRank, int unitId, int upgradeLevel, int rankUpgradeLevel, int extraUpgradeLevel, ModuleParams modules) =>
        GetPower(unitLevel, unitRank, unitId, upgradeLevel, rankUpgradeLevel, extraUpgradeLevel, modules, modules, modules, modules);

    /// <summary>The power rating. It tells how far a unit has come and ignores its base values.</summary>
    public static float GetPower(
        int unitLevel, float unitRank, int unitId, int upgradeLevel, int rankUpgradeLevel, int extraUpgradeLevel,
        ModuleParams auto, ModuleParams active, ModuleParams passive, ModuleParams protection)
    {
        HeroStorage.Constants constants = HeroStorage.Const;
        float start = constants.ModuleLevelK + constants.ModuleRankK;
        float ofAuto = GetParamCoeff(unitLevel, unitRank, auto) + start;
        float Of(ModuleParams module) => module == auto ? ofAuto : GetParamCoeff(unitLevel, unitRank, module) + start;

        // Protection counts twice: it carries both health and shield.
        float power = (ofAuto + Of(active) + Of(passive) + 2 * Of(protection)) * constants.UnitPowerK;
        if (upgradeLevel >= 1)
            power += MaxPower * GameParamsStorage.Ships.UpgradeData.GetPercents(unitId, upgradeLevel).Power / 100;
        if (rankUpgradeLevel >= 1)
            power += MaxPower * GameParamsStorage.Ships.RankUpgradeData.GetPercents(unitId, rankUpgradeLevel).Power / 100;

        // The rank table here, but the level table in GetParam: balance rests on both.
        if (extraUpgradeLevel >= 1)
            power += MaxPower * GameParamsStorage.Ships.RankUpgradeData.GetPercents(unitId,
                EXTRA_UPGRADE_ROW).Power * extraUpgradeLevel / 100;
        return power;
    }

    /// <summary>The value at level 1 and rank 1.</summary>
    public virtual int GetParamBase(UnitParam param, int abilityIndex) => param switch
    {
        UnitParam.AutoAttack => m_autoAttackBase,
        UnitParam.ActiveAttack => m_activeAttackBase,
        UnitParam.PassiveAttack => m_passiveAttackBase,
        UnitParam.Health or UnitParam.MaxHealth => m_healthBase,
        UnitParam.Shield or UnitParam.MaxShield => m_shieldBase,
        UnitParam.CritChance => m_customCritChance,
        UnitParam.CritDamage => DefaultCritDamage,
        UnitParam.DodgeChance => m_dodgeChance,
        UnitParam.DamageResist => m_damageResist,
        _ => throw new NotImplementedException($"Case for {param} not implemented"),
    };

    /// <summary>The value of a parameter at a stage of the unit's growth. An upgrade level of 0 adds nothing.</summary>
    public virtual float GetParam(
        UnitParam param, int abilityIndex, int unitLevel, float unitRank,
        int upgradeLevel, int rankUpgradeLevel, int extraUpgradeLevel, ModuleBase? module)
    {
        float value = GetGrownParam(param, abilityIndex, unitLevel, unitRank, module);
        if (upgradeLevel < 1 && rankUpgradeLevel < 1 && extraUpgradeLevel < 1)
            return value;

        ShipsParams ships = GameParamsStorage.Ships;
        float reference = GetReferenceParam(param, abilityIndex, module != null);
        if (upgradeLevel >= 1)
            value += reference * ships.UpgradeData.GetPercents(m_id, upgradeLevel).GetParam(param) / 100;
        if (rankUpgradeLevel >= 1)
            value += reference * ships.RankUpgradeData.GetPercents(m_id, rankUpgradeLevel).GetParam(param) / 100;
        if (extraUpgradeLevel >= 1)
            value += reference * ships.UpgradeData.GetPercents(m_id, EXTRA_UPGRADE_ROW).GetParam(param) / 100 * extraUpgradeLevel;
        return value;
    }

    /// <summary>
    /// The parameter of this unit when finished, without upgrades. Upgrades are percentages of it,
    /// so they add the same amount whatever the unit's level.
    /// </summary>
    public float GetReferenceParam(UnitParam param, int abilityIndex, bool withModule)
    {
        ConcurrentDictionary<(UnitParam, int, bool), float> known = m_referenceValues.Value;
        (UnitParam param, int abilityIndex, bool withModule) key = (param, abilityIndex, withModule);
        if (known.TryGetValue(key, out float value))
            return value;

        return known[key] =
            GetParam(param, abilityIndex, GameParamsStorage.Player.MaxLevel, MaxRank, 0, 0, 0, withModule ? MaxModule : null);
    }

    public virtual float GetChargePerRound(float rank) => m_rankToChargePerRound.Evaluate(rank);

    /// <summary>Crit damage in percent of records that name none.</summary>
    private protected virtual int DefaultCritDamage => 100;

    private float GetGrownParam(UnitParam param, int abilityIndex, int unitLevel, float unitRank, ModuleBase? module)
    {
        switch (param)
        {
            case UnitParam.CritChance:
                return m_customCritChance >= 0 ? m_customCritChance : Role?.GetCritChance(unitRank) ?? 0;
            case UnitParam.CritDamage:
                return m_customCritDamage >= 0 ? m_customCritDamage : GetParamBase(param, abilityIndex);
            case UnitParam.DodgeChance:
                return m_dodgeChance;
            case UnitParam.ChargePerRound:
                return GetChargePerRound(unitRank);
            case UnitParam.DamageResist:
                return GetParamBase(param, abilityIndex);
            default:
                int baseValue = GetParamBase(param, abilityIndex);
                return GetParamCoeff(unitLevel, unitRank, new ModuleParams(module)) * baseValue + baseValue;
        }
    }

    private static Summit FindSummit()
    {
        int maxLevel = GameParamsStorage.Player.MaxLevel;
        ProtectionModuleData? record = ProtectionModuleStorage.Instance.Items.FirstOrDefault(item => item != null);
        if (record == null)
            KzLog.Error("There is no protection module record: upgrades are counted from a module of level 1 and rank 1");

        ProtectionModule module = record == null
            ? new ProtectionModule(ModuleStorage.INVALID_ID, null, 1, 1)
            : new ProtectionModule(record.Id, null, maxLevel, record.GetMaxRank());
        return new Summit(module, GetPower(maxLevel, MaxRank, -1, 0, 0, 0, new ModuleParams(module)));
    }

    /// <summary>What the arithmetic needs of a module.</summary>
    public readonly record struct ModuleParams(int Level, float Rank)
    {
        public static readonly ModuleParams s_zero = new(0, 0);
        public static readonly ModuleParams s_default = new(1, 1);

        public ModuleParams(ModuleBase? module) : this(module?.Level ?? 1, module?.RankEx ?? 1)
        {
        }
    }

    private sealed record Summit(ModuleBase Module, float Power);
}
