/*
 * Combines a percentage cut of incoming hits with a pool that decides how long the shield stands.
 * Raise sets the strength and fills the pool, both in the constructor and on a refresh; OnDamage
 * drains it until IsSpent turns true. OnBegin sends the crit debuff to the enemy fleet through
 * CastDebuff, which works once per instance.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Absorbs a percentage of each hit into a pool of its own, and lowers the crit chance of all enemies when it comes up.</summary>
public sealed class BearShield : ConditionBase, IAbsorbCondition
{
    public static readonly ConditionKind Kind = new(ConditionType.BearShield)
    {
        Effect = ConditionEffect.Buff,
        Build = from =>
            new BearShield(from.Caster, from.Whole, from.Count(Key.BearCritDebuff), from.Number(Key.BearCritDebuffDuration), from.Duration,
                from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "30")
        {
            Parameters = [(Key.BearCritDebuff, "15"), (Key.BearCritDebuffDuration, "4")],
        },
    };

    private int m_damageResist;
    private int m_debuffValue;
    private float m_debuffDuration;
    /// <summary>
    /// The size of the pool when last filled, against which Health01 is measured.
    /// </summary>
    private double m_maxHealth;
    private bool m_debuffCasted;

    public BearShield(
        Unit caster, int resist, int debuffValue, float debuffDuration, float duration, AbilityType abilityType, int abilityIndex)
        : base(duration, abilityType, abilityIndex)
    {
        Caster = caster;
        // Caster must be set first, since Raise reads its health and shield. The clamp keeps the
        // percentage from 0 to 100, so the shield can never strengthen a hit.
        Raise(Math.Clamp(resist, 0, 100), debuffValue, debuffDuration);
    }

    public override ConditionType Type => ConditionType.BearShield;
    public Unit Caster { get; }
    public double Health { get; private set; }
    public float Health01 => m_maxHealth == 0 ? 0 : (float)(Health / m_maxHealth);
    public bool IsSpent => Health <= Absorption.SPENT;

    /// <summary>The last hit is cut by the full percentage, however little the pool holds.</summary>
    public void OnDamage(double value, out double absorbed)
    {
        // At 30 percent a hit of 200 is cut by 60, and a pool of 450 drops to 390. With 20 left
        // the cut is still 60, and the pool stops at 0.
        absorbed = Absorption.Credit(Caster, Absorption.Share(value, m_damageResist));
        Health = Math.Max(0, Health - absorbed);
    }

    public override void OnBegin()
    {
        CastDebuff();
        base.OnBegin();
    }

    public void CastDebuff()
    {
        if (m_debuffCasted)
            return;

        // Set before the loop, so a call that comes back here while the debuffs are being added
        // does nothing.
        m_debuffCasted = true;
        foreach (Unit enemy in Caster.GetEnemyFleet().Where(unit => !unit.IsDead))
        {
            var debuff = new BearCritDebuff(enemy, m_debuffValue, m_debuffDuration, AbilityType, AbilityIndex);
            enemy.Conditions.Add(debuff, Caster, UnitActionCause.Debuff);
        }
    }

    /// <summary>
    /// The constructor fills the pool, so the initializer then puts back the current level and
    /// maximum. Without it a recreated shield would come back undamaged.
    /// </summary>
    protected override ConditionBase Recreate() =>
        new BearShield(Caster, m_damageResist, m_debuffValue, m_debuffDuration, Duration, AbilityType, AbilityIndex)
        {
            Health = Health,
            m_maxHealth = m_maxHealth,
        };

    /// <summary>
    /// An offered shield is never turned down for being weaker.
    /// </summary>
    protected override bool IsCurrentBetter(ConditionBase other) => false;

    /// <summary>
    /// Takes over the offered strength and refills the pool, even if the new percentage is lower.
    /// The debuff is not cast from here.
    /// </summary>
    protected override void OnUpdate(ConditionBase other)
    {
        base.OnUpdate(other);
        var offered = (BearShield)other;
        Raise(offered.m_damageResist, offered.m_debuffValue, offered.m_debuffDuration);
    }

    private void Raise(int resist, int debuffValue, float debuffDuration)
    {
        m_damageResist = resist;
        m_debuffValue = debuffValue;
        m_debuffDuration = debuffDuration;
        // Sized by the giver's maximum health plus shield and rounded to a whole number: 30
        // percent of 1000 and 500 gives 450.
        Health = m_maxHealth = (long)(resist / 100f * (Caster.MaxHealth + Caster.MaxShield) + 0.5f);
    }
}
