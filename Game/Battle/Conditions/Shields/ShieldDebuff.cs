/*
 * Stores a percentage that shields read through Value01 to work out their weakened strength. The
 * constructor ties the condition to its giver, so both units are kept and passed on when it is
 * recreated.
 */
namespace Game.Battle;

/// <summary>Weakens by a percentage whatever absorbs or reflects for the ship. It leaves when its giver dies.</summary>
public sealed class ShieldDebuff : ValueCondition<float>
{
    public static readonly ConditionKind Kind = new(ConditionType.ShieldDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new ShieldDebuff(from.Value, from.Duration, from.Caster, from.Target, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5, "50")
        {
            After = [(TrialRole.Foe, ConditionType.AbsorbShield)],
        },
        Sign = "sign_exposed",
    };

    private readonly Unit m_caster;
    private readonly Unit m_target;

    public ShieldDebuff(float value, float duration, Unit caster, Unit target, AbilityType abilityType, int abilityIndex)
        : base(nameof(ShieldDebuff), value, duration, abilityType, abilityIndex)
    {
        m_caster = caster;
        m_target = target;
        // Done in the constructor, so a recreated debuff is tied to the same giver as well.
        EndWithGiver(caster, target);
    }

    public override ConditionType Type => ConditionType.ShieldDebuff;
    /// <summary>
    /// ScimitarShield multiplies its reduction by this: a cut of 40 percent becomes 20 at a value
    /// of 50, and 8 at a value of 20.
    /// </summary>
    public float Value01 => m_value / 100;

    protected override ConditionBase Recreate() => new ShieldDebuff(m_value, Duration, m_caster, m_target, AbilityType, AbilityIndex);
}
