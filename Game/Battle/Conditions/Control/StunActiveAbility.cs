/*
 * Marks a ship as unable to cast for a limited time and leaves enforcement to the code that looks
 * the type up. Having no slot index, unlike Stun and StunEnergy, it applies to the ship as a
 * whole.
 */
namespace Game.Battle;

/// <summary>The ship cannot cast active abilities, though they go on charging.</summary>
public sealed class StunActiveAbility(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    /// <summary>
    /// A duration of 0 or -1 builds nothing, while 0.5 builds a condition of half a time unit.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.StunActiveAbility)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => from.Duration <= 0 ? null : new StunActiveAbility(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5),
        Sign = "sign_shorted",
    };

    public override ConditionType Type => ConditionType.StunActiveAbility;

    protected override ConditionBase Recreate() => new StunActiveAbility(Duration, AbilityType, AbilityIndex);
}
