/*
 * Narrows Might to active abilities by fixing the ability type, with its own Type so that the two
 * count as different conditions.
 */
namespace Game.Battle;

/// <summary><see cref="Might"/> for active abilities only.</summary>
public sealed class MightActive(int value, float duration, int abilityIndex) : Might(value, duration, AbilityType.Active, abilityIndex)
{
    /// <summary>
    /// Hides Might.Kind; Build drops from.Type, since the constructor sets Active itself.
    /// </summary>
    public static new readonly ConditionKind Kind = new(ConditionType.MightActive)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new MightActive(from.Whole, from.Duration, from.Index),
        Sample = new(SampleAim.Self, 5, "[atk]"),
        Sign = "sign_stronger",
    };

    public override ConditionType Type => ConditionType.MightActive;

    protected override ConditionBase Recreate() => new MightActive(m_value, Duration, AbilityIndex);
}
