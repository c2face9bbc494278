/*
 * Lowers the charge speed of auto attacks by a fraction; the base SpeedDebuff makes even a weaker
 * newcomer win over the present one.
 */
namespace Game.Battle;

/// <summary>Auto attacks charge slower.</summary>
public sealed class AutoSpeedDebuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : SpeedDebuff(value, duration, abilityType, abilityIndex)
{
    /// <summary>
    /// Value is a fraction such as 0.5, not a percentage as in DamageDebuff.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.AutoSpeedDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new AutoSpeedDebuff(from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 8, "0.5"),
        Sign = "sign_slowed",
    };

    public override ConditionType Type => ConditionType.AutoSpeedDebuff;

    protected override ConditionBase Recreate() => new AutoSpeedDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
