/*
 * Narrows DamageBuff to auto attacks by fixing the ability type; a value of 30 still reads as 0.3
 * through the inherited Value.
 */
namespace Game.Battle;

/// <summary><see cref="DamageBuff"/> for auto attacks only.</summary>
public sealed class DamageBuffAuto(float value, float duration, int abilityIndex)
    : DamageBuff(value, duration, AbilityType.Auto, abilityIndex)
{
    public static new readonly ConditionKind Kind = new(ConditionType.DamageBuffAuto)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new DamageBuffAuto(from.Value, from.Duration, from.Index),
        Sample = new(SampleAim.Self, 8, "30"),
        Sign = "sign_stronger",
    };

    public override ConditionType Type => ConditionType.DamageBuffAuto;

    /// <summary>
    /// Without this override the copy would be a DamageBuff for all abilities.
    /// </summary>
    protected override ConditionBase Recreate() => new DamageBuffAuto(m_value, Duration, AbilityIndex);
}
