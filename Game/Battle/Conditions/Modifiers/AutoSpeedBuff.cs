/*
 * Raises the charge speed of auto attacks by a fraction; summing on Stack and giving way to a
 * newcomer are both inherited from SpeedBuff.
 */
namespace Game.Battle;

/// <summary>Auto attacks charge faster.</summary>
public sealed class AutoSpeedBuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : SpeedBuff(value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.AutoSpeedBuff)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new AutoSpeedBuff(from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 8, "0.5"),
    };

    public override ConditionType Type => ConditionType.AutoSpeedBuff;

    /// <summary>
    /// After a Stack of 0.5 on 0.5, m_value is 1, and the copy starts from 1.
    /// </summary>
    protected override ConditionBase Recreate() => new AutoSpeedBuff(m_value, Duration, AbilityType, AbilityIndex);
}
