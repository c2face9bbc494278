/*
 * Lowers the charge speed of active abilities by a fraction; SpeedDebuff lets a newcomer win
 * whatever its value, and unlike SpeedBuff it defines no stacking.
 */
namespace Game.Battle;

/// <summary>Active abilities charge slower.</summary>
public sealed class ActiveSpeedDebuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : SpeedDebuff(value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.ActiveSpeedDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new ActiveSpeedDebuff(from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 8, "0.5"),
        Sign = "sign_slowed",
    };

    public override ConditionType Type => ConditionType.ActiveSpeedDebuff;

    /// <summary>
    /// Must build this exact class, since the copy's Type decides which abilities are slowed.
    /// </summary>
    protected override ConditionBase Recreate() => new ActiveSpeedDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
