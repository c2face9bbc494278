/*
 * Adds flat damage to the holder's hits for a time; it is left unsealed because MightActive
 * derives from it to cover active abilities only.
 */
namespace Game.Battle;

/// <summary>Flat damage added to every hit of the ship.</summary>
public class Might(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(Might), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.Might)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new Might(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "[atk]*0.5"),
        Sign = "sign_stronger",
    };

    public override ConditionType Type => ConditionType.Might;

    /// <summary>
    /// A derived class must override this, or its copies turn into plain Might.
    /// </summary>
    protected override ConditionBase Recreate() => new Might(m_value, Duration, AbilityType, AbilityIndex);
}
