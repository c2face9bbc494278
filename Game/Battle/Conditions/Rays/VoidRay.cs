/*
 * Strikes its target in each tick with a damage that climbs by a fixed step up to a maximum.
 * OnBegin takes over the growth of a ray already on the target and clears the caster's other rays
 * from that fleet. OnTick ends the ray when the caster is out of the fight, and otherwise grows,
 * clamps and strikes, in that order. A refresh through OnUpdate changes the limits but keeps the
 * growth.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>A ray whose damage per tick grows from its value to a maximum. A caster keeps only one on the enemy's side.</summary>
public sealed class VoidRay(
    Unit caster,
    Unit target,
    int minDamage,
    int maxDamage,
    float damagePerTick,
    float duration,
    float fixedTickTime,
    AbilityBase ability,
    SceneObject? effect)
    : Beam(null, minDamage, caster, target, duration, fixedTickTime, ability)
{
    /// <summary>
    /// A maximum below the starting value is raised to it, which gives a ray that does not grow.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.VoidRay)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new VoidRay(from.Caster, from.Target, from.Whole, Math.Max(from.Whole, from.Count(Key.VoidRayMaxDamage)),
            from.Number(Key.VoidRayDamagePerTick), from.Duration, from.TickTime, from.Ability, from.Effect(Key.VoidRayPrefab)),
        Sample = new(SampleAim.Enemy, 5, "[atk]*0.2", 0.5f)
        {
            Parameters = [(Key.VoidRayDamagePerTick, "[atk]*0.1"), (Key.VoidRayMaxDamage, "[atk]*0.8")],
        },
    };

    private int m_maxDamage = maxDamage;
    private float m_damagePerTick = damagePerTick;
    /// <summary>
    /// The current damage, between m_value and m_maxDamage once ticked. At 50 between 20 and 80,
    /// DamageNormalized is 0.5.
    /// </summary>
    private float m_damage = minDamage;

    public override ConditionType Type => ConditionType.VoidRay;

    /// <summary>The template of the beam; without one the scene draws its default.</summary>
    public SceneObject? Effect => effect;

    /// <summary>How far the ray has grown; 1 for one that cannot grow.</summary>
    public float DamageNormalized => m_maxDamage == m_value ? 1 : Math.Clamp((m_damage - m_value) / (m_maxDamage - m_value), 0, 1);

    public override void OnBegin()
    {
        base.OnBegin();
        foreach (Unit unit in Target.GetOwnFleet().Where(unit => !unit.IsDead))
        {
            // Growth is taken from any caster's ray, but only on the same target. Removal goes by
            // instance, since removal by type would also take the rays of other casters.
            foreach (VoidRay other in unit.Conditions.GetAll<VoidRay>(Type).Where(ray => ray != this))
            {
                if (unit == Target)
                    m_damage = other.m_damage;

                if (other.Caster == Caster)
                    unit.Conditions.Remove(other, UnitActionCause.Default);
            }
        }
    }

    protected override ConditionBase Recreate() =>
        new VoidRay(Caster, Target, m_value, m_maxDamage, m_damagePerTick, Duration, FixedTickTime, Ability, null) { m_damage = m_damage };

    protected override void OnTick(Unit unit, float deltaTime)
    {
        if (Caster.IsDead || Caster.Player is not { InBattle: true })
        {
            Break();
            return;
        }

        // Growth comes before the strike: from 20 with a step of 10 the first tick deals 30. While
        // passives are blocked the ray keeps its strength and still strikes.
        if (Caster.CanUsePassiveAbility)
            m_damage += m_damagePerTick;

        // Also brings growth taken over from another ray, or kept through a refresh, within this
        // ray's limits.
        m_damage = Math.Max(m_value, Math.Min(m_damage, m_maxDamage));
        if (m_damage >= 1 && Target.CanReceiveDamage)
            Strike(Caster, Target, Ability, m_damage);
    }

    protected override bool IsCurrentBetter(ConditionBase other) => false;

    protected override void OnUpdate(ConditionBase other)
    {
        base.OnUpdate(other);
        var offered = (VoidRay)other;
        m_maxDamage = offered.m_maxDamage;
        m_damagePerTick = offered.m_damagePerTick;
    }
}
