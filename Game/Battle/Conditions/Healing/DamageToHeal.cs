namespace Game.Battle;

/// <summary>Ability hits heal the ship by a percentage of their damage instead of hurting it.</summary>
public sealed class DamageToHeal(int percent, float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex), IHealCondition
{
    public static readonly ConditionKind Kind = new(ConditionType.DamageToHeal)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new DamageToHeal(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 3, "50"),
    };

    public override ConditionType Type => ConditionType.DamageToHeal;
    public float Multiplier => Math.Max(0, percent) / 100f;

    protected override ConditionBase Recreate() => new DamageToHeal(percent, Duration, AbilityType, AbilityIndex);
}
