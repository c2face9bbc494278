/*
 * Raises the charge speed of active abilities by a fraction; SpeedBuff supplies the stacking and
 * lets a newcomer win, so this class adds only its kind and its copying.
 */
namespace Game.Battle;

/// <summary>Active abilities charge faster.</summary>
public sealed class ActiveSpeedBuff(float value, float duration, AbilityType abilityType, int abilityIndex)
    : SpeedBuff(value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.ActiveSpeedBuff)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new ActiveSpeedBuff(from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 10, "0.5"),
    };

    public override ConditionType Type => ConditionType.ActiveSpeedBuff;

    /// <summary>
    /// Passes m_value, so amounts that Stack has added go into the copy.
    /// </summary>
    protected override ConditionBase Recreate() => new ActiveSpeedBuff(m_value, Duration, AbilityType, AbilityIndex);
}
