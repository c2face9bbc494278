namespace Game.Battle;

/// <summary>Holds a ship's active abilities until the captor has taken a share of its own health and shield in damage, or dies.</summary>
public sealed class Capture : ConditionBase
{
    public static readonly ConditionKind Kind = new(ConditionType.Capture)
    {
        Effect = ConditionEffect.Neutral,
        // It has no time limit: its "duration" is the percentage of damage that breaks it.
        Build = from => from.Duration <= 0 ? null : new Capture(from.Target, from.Caster, from.Duration / 100, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 20),
    };

    private long m_health;

    public Capture(Unit target, Unit caster, float normalizedHealth, AbilityType abilityType, int abilityIndex)
        : base(1, 1, abilityType, abilityIndex)
    {
        Target = target;
        Caster = caster;
        m_health = (long)((double)Math.Clamp(normalizedHealth, 0, 1) * (caster.MaxHealth + caster.MaxShield) + 0.5);

        // A second captor's instance is dropped by the manager and still listens: either captor can lose the ship.
        caster.Damaged += OnCasterDamaged;
        caster.Killed += OnCasterKilled;
    }

    public override ConditionType Type => ConditionType.Capture;
    public override ConditionTickType TickType => ConditionTickType.None;
    public Unit Target { get; }
    public Unit Caster { get; }

    protected override ConditionBase Recreate() => throw new NotImplementedException("A capture cannot be copied");

    protected override bool IsCurrentBetter(ConditionBase other) => false;

    private void OnCasterDamaged(Unit unit, DamageOut damageOut)
    {
        if (m_health < 1)
        {
            Unsubscribe();
            return;
        }

        m_health -= damageOut.HealthInt + damageOut.ShieldInt;
        if (m_health < 1)
            Release();
    }

    private void OnCasterKilled(Unit unit, DamageOut damageOut) => Release();

    private void Release()
    {
        Unsubscribe();
        if (!Target.IsDead)
            Target.Conditions.Remove(Type);
    }

    private void Unsubscribe()
    {
        Caster.Damaged -= OnCasterDamaged;
        Caster.Killed -= OnCasterKilled;
    }
}
