namespace Game.Battle;

/// <summary>The invulnerability with which a ship answers a deadly hit.</summary>
public sealed class TeutonicShield(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.TeutonicShield)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new TeutonicShield(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 3),
    };

    public override ConditionType Type => ConditionType.TeutonicShield;

    /// <summary>While false, the ship takes no new condition at all.</summary>
    public bool AllowNewConditions { get; set; } = true;

    protected override ConditionBase Recreate() => new TeutonicShield(Duration, AbilityType, AbilityIndex);
}
