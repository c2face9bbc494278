/*
 * Takes flat damage off the holder's hits for a time; WeaknessActive derives from it to limit the
 * loss to active abilities.
 */
namespace Game.Battle;

/// <summary>Flat damage taken off every hit of the ship.</summary>
public class Weakness(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(Weakness), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.Weakness)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new Weakness(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5, "[atk]*0.5"),
        Sign = "sign_weaker",
    };

    public override ConditionType Type => ConditionType.Weakness;

    /// <summary>
    /// Creates a Weakness by name, so a derived class needs its own override to keep its type.
    /// </summary>
    protected override ConditionBase Recreate() => new Weakness(m_value, Duration, AbilityType, AbilityIndex);
}
