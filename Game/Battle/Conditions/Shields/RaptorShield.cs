/*
 * Fixes a health floor when it is created and absorbs whatever part of a hit would go below it. It
 * has no capacity to use up, so its duration limits it and not the damage taken.
 */
namespace Game.Battle;

/// <summary>Keeps the health of a ship from falling below a percentage of what it was when the shield came.</summary>
public sealed class RaptorShield(Unit caster, Unit target, float percentThreshold, float duration,
    AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex), IAbsorbCondition
{
    public static readonly ConditionKind Kind = new(ConditionType.RaptorShield)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new RaptorShield(from.Caster, from.Target, from.Value, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 10, "95"),
    };

    public override ConditionType Type => ConditionType.RaptorShield;
    /// <summary>
    /// Worked out once from the health at that moment: 95 percent of 1000 gives a floor of 950,
    /// which later healing or damage does not move.
    /// </summary>
    public float MinHealthThreshold { get; } = Math.Clamp(percentThreshold, 0, 100) / 100 * target.Health;
    public bool IsSpent => false;

    public void OnDamage(double value, out double absorbed)
    {
        // With 970 health and a floor of 950, a hit of 50 has 30 absorbed and 20 let through.
        // Below the floor the whole hit is absorbed.
        double excess = Absorption.Checked(value) - (target.Health - MinHealthThreshold);
        absorbed = Absorption.Credit(caster, Math.Clamp(excess, 0, value));
    }

    protected override ConditionBase Recreate() => new RaptorShield(caster, target, percentThreshold, Duration, AbilityType, AbilityIndex);

    protected override bool IsCurrentBetter(ConditionBase other) =>
        LastsLongerThan(other) || MinHealthThreshold > ((RaptorShield)other).MinHealthThreshold;
}
