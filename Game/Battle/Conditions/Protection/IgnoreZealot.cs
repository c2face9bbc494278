namespace Game.Battle;

/// <summary>A <see cref="ZealotNoDebuff"/> removes nothing from the ship.</summary>
public sealed class IgnoreZealot(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.IgnoreZealot;

    protected override ConditionBase Recreate() => new IgnoreZealot(Duration, AbilityType, AbilityIndex);
}
