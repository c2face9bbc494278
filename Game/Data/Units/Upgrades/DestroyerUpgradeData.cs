/*
 * Works out how much the destroyer's own upgrades add at a given level. GetParamBonus picks the
 * record for a parameter, and GetParam and GetParamPowerBonus take its parameter or power
 * percentage and scale it through AtLevel. Each of the four active abilities has its own record,
 * while the other parameters ignore the ability index.
 */
namespace Game.Data;

/// <summary>The upgrades of the destroyer itself, one per parameter. Bonuses grow evenly up to the highest level.</summary>
public sealed class DestroyerUpgradeData
{
    [Member(1)] private int m_maxLevel = 40;
    [Member(2)] private ParamBonus m_maxAutoAttack = new();
    /// <summary>
    /// Field names count from 1 but the ability index counts from 0, so index 0 picks this one and
    /// index 3 picks m_maxActiveAttack4.
    /// </summary>
    [Member(3)] private ParamBonus m_maxActiveAttack1 = new();
    [Member(4)] private ParamBonus m_maxActiveAttack2 = new();
    [Member(5)] private ParamBonus m_maxActiveAttack3 = new();
    [Member(6)] private ParamBonus m_maxActiveAttack4 = new();
    [Member(7)] private ParamBonus m_maxPassiveAttack = new();
    [Member(8)] private ParamBonus m_maxHealth = new();
    [Member(9)] private ParamBonus m_maxShield = new();
    [Member(10)] private ParamBonus m_maxCritChance = new();
    [Member(11)] private ParamBonus m_maxCritDamage = new();
    [Member(12)] private ParamBonus m_maxDamageResist = new();
    /// <summary>
    /// Indexed by the level being left; GetCost does not read it at the highest level.
    /// </summary>
    [Member(13)] private List<int> m_costs = [0];

    public int MaxLevel => m_maxLevel;
    public IReadOnlyList<int> Costs => m_costs;

    /// <summary>
    /// Null means that there is no such upgrade: DodgeChance, ChargePerRound, or an active ability
    /// index outside 0 to 3. The scaling methods turn that null into a bonus of 0.
    /// </summary>
    public ParamBonus? GetParamBonus(UnitParam param, int abilityIndex) => (param, abilityIndex) switch
    {
        (UnitParam.AutoAttack, _) => m_maxAutoAttack,
        (UnitParam.ActiveAttack, 0) => m_maxActiveAttack1,
        (UnitParam.ActiveAttack, 1) => m_maxActiveAttack2,
        (UnitParam.ActiveAttack, 2) => m_maxActiveAttack3,
        (UnitParam.ActiveAttack, 3) => m_maxActiveAttack4,
        (UnitParam.PassiveAttack, _) => m_maxPassiveAttack,
        (UnitParam.Health or UnitParam.MaxHealth, _) => m_maxHealth,
        (UnitParam.Shield or UnitParam.MaxShield, _) => m_maxShield,
        (UnitParam.CritChance, _) => m_maxCritChance,
        (UnitParam.CritDamage, _) => m_maxCritDamage,
        (UnitParam.DamageResist, _) => m_maxDamageResist,
        _ => null,
    };

    public float GetParam(UnitParam param, int abilityIndex, int level) =>
        AtLevel(GetParamBonus(param, abilityIndex)?.MaxParamPercent, level);

    /// <summary>
    /// Shares the lookup and the scaling with GetParam, so both percentages grow in step.
    /// </summary>
    public float GetParamPowerBonus(UnitParam param, int abilityIndex, int level) =>
        AtLevel(GetParamBonus(param, abilityIndex)?.MaxPowerPercent, level);

    /// <summary>The price of leaving this level, counted from 0; 0 at the highest.</summary>
    public int GetCost(int level) => level == m_maxLevel ? 0 : m_costs[level];

    /// <summary>
    /// A missing bonus counts as 0 at every level. For a highest value of 30 and 40 levels, level
    /// 20 gives 15.
    /// </summary>
    private float AtLevel(float? highest, int level) => MathMisc.Lerp(0f, highest ?? 0, (float)level / m_maxLevel);

    /// <summary>What an upgrade gives at the highest level.</summary>
    public sealed class ParamBonus
    {
        [Member(1)] public float MaxParamPercent;
        [Member(2)] public float MaxPowerPercent;
    }
}
