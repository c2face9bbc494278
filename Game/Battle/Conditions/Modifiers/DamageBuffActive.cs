/*
 * Narrows DamageBuff to active abilities by fixing the ability type, while the percentage, its
 * stacking and its replacement rule stay inherited.
 */
namespace Game.Battle;

/// <summary><see cref="DamageBuff"/> for active abilities only.</summary>
public sealed class DamageBuffActive(float value, float duration, int abilityIndex)
    : DamageBuff(value, duration, AbilityType.Active, abilityIndex)
{
    /// <summary>
    /// Static fields are not virtual, so new hides DamageBuff.Kind and this class has its own.
    /// </summary>
    public static new readonly ConditionKind Kind = new(ConditionType.DamageBuffActive)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new DamageBuffActive(from.Value, from.Duration, from.Index),
        Sample = new(SampleAim.Self, 8, "30"),
        Sign = "sign_stronger",
    };

    public override ConditionType Type => ConditionType.DamageBuffActive;

    protected override ConditionBase Recreate() => new DamageBuffActive(m_value, Duration, AbilityIndex);
}
