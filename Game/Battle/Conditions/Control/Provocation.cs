/*
 * Marks a ship for a limited time and does nothing in its own ticks; the effect comes from code
 * that asks whether this type is present.
 */
namespace Game.Battle;

/// <summary>Enemies aim at this ship first.</summary>
public sealed class Provocation(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.Provocation)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new Provocation(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.OtherAllies, 4),
    };

    public override ConditionType Type => ConditionType.Provocation;

    /// <summary>
    /// Takes the whole Duration, not TimeLeft.
    /// </summary>
    protected override ConditionBase Recreate() => new Provocation(Duration, AbilityType, AbilityIndex);
}
