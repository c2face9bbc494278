/*
 * Turns the level of the fleet-wide upgrade into a percentage for a parameter or for power, by
 * scaling the value held for the highest level in AtLevel. Prices come from a list indexed by the
 * current level.
 */
namespace Game.Data;

/// <summary>The upgrade that the destroyer grants to every ship of the fleet, in percent at the highest level.</summary>
public sealed class DestroyerShipsUpgradeData
{
    [Member(1)] private int m_maxLevel = 40;
    [Member(2)] private float m_maxAutoAttack;
    [Member(3)] private float m_maxActiveAttack;
    [Member(7)] private float m_maxPassiveAttack;
    [Member(8)] private float m_maxHealth;
    [Member(9)] private float m_maxShield;
    [Member(10)] private float m_maxCritChance;
    [Member(11)] private float m_maxCritDamage;
    [Member(12)] private float m_maxDamageResist;
    [Member(13)] private float m_maxPower;
    /// <summary>
    /// Entry 0 is the price of going from level 0 to 1, so GetCost needs an entry for each level
    /// below m_maxLevel.
    /// </summary>
    [Member(14)] private List<int> m_costs = [0];
    [Member(15)] private float m_maxDodge;

    public int MaxLevel => m_maxLevel;
    public IReadOnlyList<int> Costs => m_costs;

    /// <summary>
    /// Parameters without a field here, such as ChargePerRound, get 0. With a highest value of 20
    /// and 40 levels, level 10 gives 5.
    /// </summary>
    public float GetParamBonus(UnitParam param, int level) => AtLevel(level, param switch
    {
        UnitParam.AutoAttack => m_maxAutoAttack,
        UnitParam.ActiveAttack => m_maxActiveAttack,
        UnitParam.PassiveAttack => m_maxPassiveAttack,
        UnitParam.Health or UnitParam.MaxHealth => m_maxHealth,
        UnitParam.Shield or UnitParam.MaxShield => m_maxShield,
        UnitParam.CritChance => m_maxCritChance,
        UnitParam.CritDamage => m_maxCritDamage,
        UnitParam.DodgeChance => m_maxDodge,
        UnitParam.DamageResist => m_maxDamageResist,
        _ => 0,
    });

    public float GetPowerBonus(int level) => AtLevel(level, m_maxPower);

    /// <summary>The price of leaving this level, counted from 0; -1 at the highest.</summary>
    public int GetCost(int level) => level == m_maxLevel ? -1 : m_costs[level];

    /// <summary>
    /// The cast comes before the division; whole-number division would give 0 for each level below
    /// the highest.
    /// </summary>
    private float AtLevel(int level, float highest) => MathMisc.Lerp(0f, highest, (float)level / m_maxLevel);
}
