/*
 * Raises each heal that the holder gives by a flat amount; it belongs on the healer, not on the
 * ship being healed.
 */
namespace Game.Battle;

/// <summary>A flat amount added to every heal that the ship gives.</summary>
public sealed class HealBuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(HealBuff), value, duration, abilityType, abilityIndex)
{
    /// <summary>
    /// Whole gives an int, so the result of a formula such as the sample's reaches the constructor
    /// without a fraction.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.HealBuff)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new HealBuff(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "[atk]"),
        Sign = "sign_mending",
    };

    public override ConditionType Type => ConditionType.HealBuff;

    protected override ConditionBase Recreate() => new HealBuff(m_value, Duration, AbilityType, AbilityIndex);
}
