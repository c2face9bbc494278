namespace Game.Battle;

/// <summary>An ignite that also blocks the passive abilities and perks of the ship.</summary>
public sealed class IgniteAndBlockPassive(
    int value, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability, bool isInquisitor)
    : IgniteBase(value, caster, target, duration, fixedTickTime, ability, null)
{
    public static readonly ConditionKind Kind = new(ConditionType.IgniteAndBlockPassive)
    {
        Effect = ConditionEffect.Debuff,
        Build = from =>
            from.IsInquisitor && !from.MayBlockPassives() ? null : from.Kindle(new IgniteAndBlockPassive(from.Burn, from.Caster,
                from.Target, from.IgniteDuration, from.TickTime, from.Ability, from.IsInquisitor)),
        Sample = new(SampleAim.Enemy, 5, "[atk]*3", 1),
        Sign = "sign_burning",
    };

    public override ConditionType Type => ConditionType.IgniteAndBlockPassive;
    public bool IsInquisitor => isInquisitor;

    /// <summary>A cleanse clears this and lets the fire burn on.</summary>
    public bool BlockPassive { get; set; } = true;

    protected override ConditionBase Recreate() =>
        new IgniteAndBlockPassive(m_value, Caster, Target, Duration, FixedTickTime, Ability, IsInquisitor);
}
