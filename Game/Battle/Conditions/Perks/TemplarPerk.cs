using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>
/// Raises the attack with the health and shield lost. After a deadly hit the ship fights on for a while at 1 health,
/// beyond repair and closed to new conditions, and then takes its last point of damage.
/// </summary>
public sealed class TemplarPerk(
    Unit caster, float hpToDamage, float aliveTime, bool buffAllAttacks, float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.TemplarPerk)
    {
        Effect = ConditionEffect.Neutral,
        Build = from =>
            new TemplarPerk(from.Caster, from.Value, Math.Max(0, from.Number(Key.TemplarAliveTime)),
                from.Number(Key.TemplarBuffAllAttacks) > 0, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 600, "0.5")
        {
            Parameters = [(Key.TemplarAliveTime, "4")],
            NeedsDeadlyHit = true,
        },
    };

    private float m_hpToDamage = hpToDamage;
    private float m_aliveTime = aliveTime;

    public override ConditionType Type => ConditionType.TemplarPerk;
    public Unit Caster { get; private set; } = caster;
    public bool IsUsed { get; private set; }
    public float AutoAttackBonus => Caster.CanUsePassiveAbility ? m_hpToDamage * (1 - Caster.GetIntegrity()) * 100 : 0;
    public float AttackBonus => buffAllAttacks ? AutoAttackBonus : 0;

    public void Use()
    {
        IsUsed = true;
        View.OnUse(Caster, Caster);
    }

    protected override ConditionBase Recreate() =>
        new TemplarPerk(Caster, m_hpToDamage, m_aliveTime, buffAllAttacks, Duration, AbilityType, AbilityIndex);

    protected override void OnTick(Unit unit, float deltaTime)
    {
        if (!IsUsed)
            return;

        m_aliveTime -= deltaTime;
        if (m_aliveTime > 0 || Caster.IsDead)
            return;

        // By instance, because a removal block must not keep the ship alive.
        Caster.Conditions.Remove(this, UnitActionCause.Debuff);
        Caster.Damage(new DamageIn(Caster, Caster, UnitActionCause.Debuff, AbilityType.Passive, 0) { Damage = 1 });
    }

    protected override bool IsCurrentBetter(ConditionBase other) => Duration != 0 && other.Duration == 0;

    protected override void OnUpdate(ConditionBase other)
    {
        base.OnUpdate(other);
        var offered = (TemplarPerk)other;
        Caster = offered.Caster;
        m_hpToDamage = offered.m_hpToDamage;
        if (!IsUsed)
            m_aliveTime = offered.m_aliveTime;
    }
}
