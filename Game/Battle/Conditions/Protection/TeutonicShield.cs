namespace Game.Battle;

/// <summary>The invulnerability with which a ship answers a deadly hit.</summary>
public sealed class TeutonicShield(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.TeutonicShield;

    /// <summary>While false, the ship takes no new condition at all.</summary>
    public bool AllowNewConditions { get; set; } = true;

    protected override ConditionBase Recreate() => new TeutonicShield(Duration, AbilityType, AbilityIndex);
}
