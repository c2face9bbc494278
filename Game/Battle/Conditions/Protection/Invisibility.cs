namespace Game.Battle;

/// <summary>Enemies do not aim at the ship, and it holds its own fire. Any hit ends it.</summary>
public sealed class Invisibility(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.Invisibility)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new Invisibility(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 3),
    };

    public override ConditionType Type => ConditionType.Invisibility;

    protected override ConditionBase Recreate() => new Invisibility(Duration, AbilityType, AbilityIndex);
}
