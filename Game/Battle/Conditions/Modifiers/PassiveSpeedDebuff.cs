/*
 * Lowers the charge speed of abilities under passive charge rules by a fraction; through
 * SpeedDebuff a newcomer wins, even when it slows less.
 */
namespace Game.Battle;

/// <summary>Passive abilities, and others under passive charge rules, charge slower.</summary>
public sealed class PassiveSpeedDebuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : SpeedDebuff(value, duration, abilityType, abilityIndex)
{
    /// <summary>
    /// Build passes from.Type as the source ability's type; the class itself decides that passive
    /// charging is slowed.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.PassiveSpeedDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new PassiveSpeedDebuff(from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 8, "0.5"),
        Sign = "sign_slowed",
    };

    public override ConditionType Type => ConditionType.PassiveSpeedDebuff;

    protected override ConditionBase Recreate() => new PassiveSpeedDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
