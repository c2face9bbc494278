/*
 * Works out the figures that battle reads from a unit, and holds the bonuses and maximums behind
 * them. The getters combine a UnitParameter with the modifiers of conditions and auras when they
 * are read, so no stored total has to be refreshed. The bonus setters go through ReplaceBonus,
 * which stores the new value and gives the difference to a virtual hook. A changed maximum also
 * rescales the current health or shield. ApplyOverrides puts new maximum objects in place, so a
 * reference to an old one must not be kept.
 */
namespace Game.Battle;

// Effective parameters: the unit's own value, plus conditions and auras, within fixed floors and caps.
public abstract partial class Unit
{
    private const int ACTIVE_ATTACK_COUNT = 4;
    private const int MIN_CRIT_DAMAGE = 10;
    /// <summary>
    /// Bounds only the overriding value in ApplyOverrides. Modifiers can still take DamageResist
    /// below it.
    /// </summary>
    private const int MIN_DAMAGE_RESIST = -1000;
    private const int MAX_DAMAGE_RESIST = 100;

    /// <summary>A crew's ten points may arrive as 9.999999.</summary>
    private const double ROUNDING_TOLERANCE = 0.001;

    private readonly UnitParameter m_autoAttack;
    private readonly UnitParameter[] m_activeAttacks;
    private readonly UnitParameter m_passiveAttack;
    private readonly UnitParameter m_critChance;
    private readonly UnitParameter m_critDamage;
    private readonly UnitParameter m_dodgeChance;
    /// <summary>
    /// The two maximums are not readonly, because ApplyOverrides replaces them.
    /// </summary>
    private UnitParameter m_maxHealth;
    private UnitParameter m_maxShield;
    private int m_damageResist;

    /// <summary>
    /// Cuts off the fraction after the tolerance, unlike Health, which rounds: 99.9995 gives 100,
    /// but 99.9 gives 99.
    /// </summary>
    public long MaxHealth => (long)(m_maxHealth.Value + ROUNDING_TOLERANCE);
    public long MaxShield => (long)(m_maxShield.Value + ROUNDING_TOLERANCE);

    public double AutoAttack => GetAttack(m_autoAttack, UnitParam.AutoAttack, AuraParam.AutoAttack) + PermanentAutoAttackBonus;
    public double PassiveAttack =>
        GetAttack(m_passiveAttack, UnitParam.PassiveAttack, AuraParam.PassiveAttack) + PermanentPassiveAttackBonus;
    /// <summary>
    /// Negative sums become 0, but no upper limit is applied to the sum here.
    /// </summary>
    public int CritChance => Cut(Math.Max(0, m_critChance.Value + GetModifier(UnitParam.CritChance, AuraParam.CritChance)));
    /// <summary>
    /// The floor comes after the modifiers: 50 with a modifier of -45 would be 5 and gives 10.
    /// </summary>
    public int CritDamage => Math.Max(MIN_CRIT_DAMAGE, Cut(m_critDamage.Value) + GetModifier(UnitParam.CritDamage, AuraParam.CritDamage));
    /// <summary>
    /// Only conditions modify this one; auras have no part in it, unlike the crit chance.
    /// </summary>
    public int DodgeChance => Cut(Math.Max(0, m_dodgeChance.Value + Conditions.GetParameter(UnitParam.DodgeChance)));
    /// <summary>
    /// The cap applies to the sum, so a modifier can be partly lost: 90 and 30 give 100.
    /// </summary>
    public int DamageResist => Math.Min(MAX_DAMAGE_RESIST, m_damageResist + GetModifier(UnitParam.DamageResist, AuraParam.DamageResist));
    /// <summary>
    /// The unit has no value of its own here; without modifiers it is 0.
    /// </summary>
    public int CritDamageResist => GetModifier(UnitParam.CritDamageResist, AuraParam.CritDamageResist);

    public double AutoAttackBase => m_autoAttack.BaseValue;
    public double PassiveAttackBase => m_passiveAttack.BaseValue;

    // These add up, and they come on top of the floor of an attack.
    public double PermanentAutoAttackBonus { get; set; }
    /// <summary>
    /// One amount shared by all active abilities, whatever their index.
    /// </summary>
    public double PermanentActiveAttackBonus { get; set; }
    public double PermanentPassiveAttackBonus { get; set; }

    // Each of the following bonuses replaces the one before.
    public double AutoAttackBonus
    {
        get => m_autoAttack.Bonus;
        set => OnAutoAttackBonusChanged(ReplaceBonus(m_autoAttack, value));
    }

    public double PassiveAttackBonus
    {
        get => m_passiveAttack.Bonus;
        set => OnPassiveAttackBonusChanged(ReplaceBonus(m_passiveAttack, value));
    }

    public double MaxHealthBonus
    {
        get => m_maxHealth.Bonus;
        // The maximum changes first, and health keeps its share of it: 50 of 100 becomes 60 of 120
        // with a bonus of 20. The hook runs after that.
        set => OnHealthBonusChanged(ReplaceBonus(m_maxHealth, value));
    }

    public double MaxShieldBonus
    {
        get => m_maxShield.Bonus;
        set => OnShieldBonusChanged(ReplaceBonus(m_maxShield, value));
    }

    /// <param name="param">The parameter whose condition modifier applies.</param>
    /// <param name="index">The index of the active ability.</param>
    public double GetActiveAttack(UnitParam param, int index) =>
        GetAttack(m_activeAttacks[index], param, AuraParam.ActiveAttack) + PermanentActiveAttackBonus;

    public double GetActiveAttackBase(int index) => m_activeAttacks[index].BaseValue;

    public double GetActiveAttackBonus(int index) => m_activeAttacks[index].Bonus;

    public void SetActiveAttackBonus(int value, int index) => OnActiveAttackBonusChanged(ReplaceBonus(m_activeAttacks[index], value));

    /// <summary>
    /// The index matters only for the active attack. Health and shield are the current amounts, and
    /// a parameter not listed throws.
    /// </summary>
    public double GetUnitParam(UnitParam param, int index = 0) => param switch
    {
        UnitParam.AutoAttack => AutoAttack,
        UnitParam.ActiveAttack => GetActiveAttack(param, index),
        UnitParam.PassiveAttack => PassiveAttack,
        UnitParam.Health => Health,
        UnitParam.MaxHealth => MaxHealth,
        UnitParam.Shield => Shield,
        UnitParam.MaxShield => MaxShield,
        UnitParam.CritChance => CritChance,
        UnitParam.CritDamage => CritDamage,
        UnitParam.DodgeChance => DodgeChance,
        _ => throw BattleErrors.UnknownCase(param),
    };

    /// <summary>
    /// Current health and shield have no base of their own, so the present amount stands in for it.
    /// </summary>
    public double GetUnitParamBase(UnitParam param, int index = 0) =>
        param is UnitParam.Health or UnitParam.Shield ? GetUnitParam(param) : GetParameter(param, index).BaseValue;

    /// <summary>
    /// Throws for current health and shield, which GetParameter does not know.
    /// </summary>
    public double GetUnitParamBonus(UnitParam param, int index = 0) => GetParameter(param, index).Bonus;

    protected virtual void OnAutoAttackBonusChanged(long delta) { }

    protected virtual void OnActiveAttackBonusChanged(long delta) { }

    protected virtual void OnPassiveAttackBonusChanged(long delta) { }

    protected virtual void OnHealthBonusChanged(long delta) { }

    protected virtual void OnShieldBonusChanged(long delta) { }

    /// <summary>
    /// The cast cuts towards zero, so the tolerance takes the sign of the value: 9.9995 gives 10
    /// and -9.9995 gives -10.
    /// </summary>
    private static int Cut(double value) => (int)(value + Math.CopySign(ROUNDING_TOLERANCE, value));

    private static long ReplaceBonus(UnitParameter parameter, double bonus)
    {
        // Must be read before Value is set, as that replaces the bonus.
        double previous = parameter.Bonus;
        parameter.Value = parameter.BaseValue + (long)bonus;
        // The difference comes from the bonus asked for, not from the value after its limits.
        // Going from 5 to 12.7 stores 12 on top of the base and returns 7.
        return (long)(bonus - previous);
    }

    /// <summary>Keeps the filled fraction of a bar whose maximum changes. A bar that had no room starts full.</summary>
    private static double Rescale(double amount, double maximum, double previousMaximum) =>
        previousMaximum == 0 ? maximum : amount / previousMaximum * maximum;

    private UnitParameter CreateParameter(UnitParam param, double minValue, int index = 0, ValueChangedEventHandler? changed = null) =>
        new(Instance.GetParam(param, index), minValue, Instance.GetMaxParam(param), changed);

    private UnitParameter GetParameter(UnitParam param, int index) => param switch
    {
        UnitParam.AutoAttack => m_autoAttack,
        UnitParam.ActiveAttack => m_activeAttacks[index],
        UnitParam.PassiveAttack => m_passiveAttack,
        UnitParam.MaxHealth => m_maxHealth,
        UnitParam.MaxShield => m_maxShield,
        UnitParam.CritChance => m_critChance,
        UnitParam.CritDamage => m_critDamage,
        UnitParam.DodgeChance => m_dodgeChance,
        _ => throw BattleErrors.UnknownCase(param),
    };

    private int GetModifier(UnitParam ofConditions, AuraParam ofAuras) =>
        Conditions.GetParameter(ofConditions) + Auras.GetParameter(ofAuras);

    /// <summary>
    /// The floor of 1 covers the modifiers but not the permanent bonus: 20 with modifiers of -30
    /// gives 1, and a permanent 10 then makes it 11.
    /// </summary>
    private double GetAttack(UnitParameter attack, UnitParam ofConditions, AuraParam ofAuras) =>
        Math.Max(1, attack.Value + GetModifier(ofConditions, ofAuras) + Auras.GetParameter(AuraParam.AllAttack));

    private void OnMaxHealthChanged(double current, double previous) => m_health = Rescale(m_health, current, previous);

    /// <summary>
    /// A maximum that rises from 0 to 40 gives a full shield of 40, as there was no fraction to
    /// keep.
    /// </summary>
    private void OnMaxShieldChanged(double current, double previous) => m_shield = Rescale(m_shield, current, previous);

    private void ApplyOverrides(BattleModifiers modifiers)
    {
        long healthBound = Instance.GetMaxParam(UnitParam.Health);
        if (modifiers.IsHealthOverridden)
        {
            m_maxHealth = new UnitParameter(modifiers.MaxHealthValueLong, 1, healthBound, OnMaxHealthChanged);
            // The given health replaces the old amount, so the filled fraction is not carried
            // over.
            m_health = m_maxHealth.Clamp(modifiers.HealthValueLong);
        }
        else
        {
            double scale = Instance.PowerScaleInfo?.HealthCoefficient ?? 1;
            // A multiplier of 0 or less counts as 1. With a multiplier of 1.5, a parameter of 200
            // and a coefficient of 2, the new maximum is 600, if the bound allows it.
            float health = (modifiers.HealthMultiplier > 0 ? modifiers.HealthMultiplier : 1) * Instance.GetParam(UnitParam.Health, 0);
            // Taken before the object is replaced, because the rescaling below needs the old
            // maximum.
            double previous = m_maxHealth.Value;
            // The bound grows with the scale, or it would cut the scaled value. It stays at 1 or
            // more so that it cannot fall below the minimum.
            m_maxHealth = new UnitParameter(scale * health, 1, Math.Max(1, scale * healthBound), OnMaxHealthChanged);

            // Scaling up the remains of a wreck must not bring it back.
            if (!IsDead)
                OnMaxHealthChanged(m_maxHealth.Value, previous);
        }

        // Without an override the shield stays as it is; the power scale above touches only
        // health.
        if (modifiers.IsShieldOverridden)
        {
            m_maxShield = new UnitParameter(modifiers.MaxShieldValueLong, 0, Instance.GetMaxParam(UnitParam.Shield), OnMaxShieldChanged);
            m_shield = m_maxShield.Clamp(modifiers.ShieldValueLong);
        }

        // Replaces the unit's own resistance only; conditions and auras still add to it when
        // DamageResist is read.
        if (modifiers.IsDamageResistOverridden)
            m_damageResist = Math.Clamp(modifiers.DamageResist, MIN_DAMAGE_RESIST, MAX_DAMAGE_RESIST);
    }
}
