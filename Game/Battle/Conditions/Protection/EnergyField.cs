/*
 * Acts purely as a marker: it has no tick or hook of its own, so its effect rests on code that
 * looks for this type on the ship.
 */
namespace Game.Battle;

/// <summary>The ship takes no damage and holds its fire.</summary>
public sealed class EnergyField(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.EnergyField)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new EnergyField(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 3),
    };

    public override ConditionType Type => ConditionType.EnergyField;

    protected override ConditionBase Recreate() => new EnergyField(Duration, AbilityType, AbilityIndex);
}
