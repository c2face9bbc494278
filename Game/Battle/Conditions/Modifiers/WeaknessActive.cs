/*
 * Narrows Weakness to active abilities by fixing the ability type; the amount and its handling
 * stay with the base classes.
 */
namespace Game.Battle;

/// <summary><see cref="Weakness"/> for active abilities only.</summary>
public sealed class WeaknessActive(int value, float duration, int abilityIndex)
    : Weakness(value, duration, AbilityType.Active, abilityIndex)
{
    public static new readonly ConditionKind Kind = new(ConditionType.WeaknessActive)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new WeaknessActive(from.Whole, from.Duration, from.Index),
        Sample = new(SampleAim.Enemy, 5, "[atk]"),
        Sign = "sign_weaker",
    };

    public override ConditionType Type => ConditionType.WeaknessActive;

    /// <summary>
    /// Needs no ability type, as the constructor sets Active again for the copy.
    /// </summary>
    protected override ConditionBase Recreate() => new WeaknessActive(m_value, Duration, AbilityIndex);
}
