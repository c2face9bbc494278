using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>
/// Repairs the ship by a percentage of the ability damage that it takes, health first. The first hit by an active
/// or passive ability starts a countdown, at whose end the condition goes.
/// </summary>
public sealed class HonorDamageToHeal : ConditionBase, IHealCondition
{
    public static readonly ConditionKind Kind = new(ConditionType.HonorDamageToHeal)
    {
        Effect = ConditionEffect.Neutral,
        Build = from =>
            new HonorDamageToHeal(from.Caster, from.Whole, from.Duration, from.Number(Key.HonorShieldTimeLeft), from.Type, from.Index),
        Sample = new(SampleAim.Self, 30, "50")
        {
            Parameters = [(Key.HonorShieldTimeLeft, "3")],
        },
    };

    private readonly Unit m_ship;
    private readonly int m_percent;
    private readonly float m_shieldDuration;
    private float m_shieldTime;

    public HonorDamageToHeal(Unit ship, int percent, float duration, float shieldDuration, AbilityType abilityType, int abilityIndex)
        : base(duration, abilityType, abilityIndex)
    {
        m_ship = ship;
        m_percent = percent;
        m_shieldDuration = shieldDuration;
        ship.Damaged += OnCasterDamaged;
    }

    public override ConditionType Type => ConditionType.HonorDamageToHeal;
    public float Multiplier => m_percent / 100f;
    public bool WasUnderAttack { get; private set; }

    private bool HasRunOut => WasUnderAttack && m_shieldTime >= m_shieldDuration;

    protected override ConditionBase Recreate() =>
        new HonorDamageToHeal(m_ship, m_percent, Duration, m_shieldDuration, AbilityType, AbilityIndex);

    protected override void OnTick(Unit unit, float deltaTime)
    {
        if (WasUnderAttack)
            m_shieldTime += deltaTime;

        if (HasRunOut)
            unit.Conditions.Remove(Type);
    }

    /// <summary>Not a pure question: a running countdown takes on the time that the newcomer has spent.</summary>
    protected override bool IsCurrentBetter(ConditionBase other)
    {
        if (HasRunOut)
            return false;

        if (WasUnderAttack)
            m_shieldTime += ((HonorDamageToHeal)other).m_shieldTime;

        return true;
    }

    private void OnCasterDamaged(Unit unit, DamageOut damageOut) =>
        WasUnderAttack |= damageOut.In.Cause is UnitActionCause.ActiveAbility or UnitActionCause.PassiveAbility;
}
