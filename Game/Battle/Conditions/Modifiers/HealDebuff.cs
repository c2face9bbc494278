/*
 * Lowers each heal that the holder gives by a flat amount; it belongs on the healer, so heals from
 * other ships are not reduced.
 */
namespace Game.Battle;

/// <summary>A flat amount taken off every heal that the ship gives.</summary>
public sealed class HealDebuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(HealDebuff), value, duration, abilityType, abilityIndex)
{
    /// <summary>
    /// The amount is given as a positive number, though it is taken off the heal.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.HealDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new HealDebuff(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5, "[atk]"),
        Sign = "sign_weaker",
    };

    public override ConditionType Type => ConditionType.HealDebuff;

    protected override ConditionBase Recreate() => new HealDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
