/*
 * Raises the charge speed of abilities under passive charge rules by a fraction, with stacking and
 * replacement both inherited from SpeedBuff.
 */
namespace Game.Battle;

/// <summary>Passive abilities, and others under passive charge rules, charge faster.</summary>
public sealed class PassiveSpeedBuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : SpeedBuff(value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.PassiveSpeedBuff)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new PassiveSpeedBuff(from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 8, "0.5"),
    };

    public override ConditionType Type => ConditionType.PassiveSpeedBuff;

    /// <summary>
    /// AbilityType here is that of the ability giving the buff, not of those sped up.
    /// </summary>
    protected override ConditionBase Recreate() => new PassiveSpeedBuff(m_value, Duration, AbilityType, AbilityIndex);
}
