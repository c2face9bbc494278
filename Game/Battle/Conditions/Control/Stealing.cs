namespace Game.Battle;

/// <summary>
/// Takes the buff with the most time left off an enemy as soon as it is built, and hands it to the thief
/// when a <see cref="StealingTrigger"/> reaches him. Without a trigger the buff is lost.
/// </summary>
public sealed class Stealing : ConditionBase
{
    public static readonly ConditionKind Kind = new(ConditionType.Stealing)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new Stealing(from.Caster, from.Target, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 3)
        {
            Before = [(TrialRole.Foe, ConditionType.Might)],
            After = [(TrialRole.Caster, ConditionType.StealingTrigger)],
        },
        Sign = "sign_robbed",
    };

    /// <summary>What can be stolen; of two with equal time left, the earlier one here.</summary>
    public static readonly IReadOnlyList<ConditionType> Buffs =
    [
        ConditionType.ActiveSpeedBuff, ConditionType.AutoSpeedBuff, ConditionType.PassiveSpeedBuff, ConditionType.CritBuff,
        ConditionType.DodgeBuff, ConditionType.DamageResistBuff, ConditionType.HealBuff, ConditionType.Might,
        ConditionType.HealthRegen, ConditionType.ShieldRegen, ConditionType.HealthShieldRegen, ConditionType.DamageToHeal,
        ConditionType.HonorDamageToHeal, ConditionType.Invisibility, ConditionType.Invulnerability, ConditionType.Rage,
    ];

    private readonly Unit m_caster;
    private readonly Unit m_target;
    private readonly ConditionBase? m_condition;

    public Stealing(Unit caster, Unit target, float duration, AbilityType abilityType, int abilityIndex)
        : base(duration, abilityType, abilityIndex)
    {
        m_caster = caster;
        m_target = target;
        m_condition = Buffs.Select(target.Conditions.Get).OfType<ConditionBase>().MaxBy(buff => buff.TimeLeft);
        if (m_condition != null)
            target.Conditions.Remove(m_condition.Type, UnitActionCause.Debuff);
    }

    public override ConditionType Type => ConditionType.Stealing;

    protected override ConditionBase Recreate() => throw new NotImplementedException("A theft cannot be copied");

    protected override bool IsCurrentBetter(ConditionBase other) => false;

    protected override void OnTick(Unit unit, float deltaTime)
    {
        if (m_caster.IsDead || m_target.IsDead || !m_caster.Conditions.Has(ConditionType.StealingTrigger))
            return;

        if (m_condition != null)
            m_caster.Conditions.Add(m_condition.Clone(), m_caster, UnitActionCause.Buff);

        m_target.Conditions.Remove(Type, UnitActionCause.Debuff);
    }
}
