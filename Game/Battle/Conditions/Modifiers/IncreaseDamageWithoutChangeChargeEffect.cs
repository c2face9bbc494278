/*
 * Holds a damage factor for the ability effect that adds it, fixed at construction and read
 * through IncreaseDamageCoefficient; once added, it has no further work.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>Carries a factor on the hits of the ability effect that adds it. It does nothing afterwards and never runs out.</summary>
public sealed class IncreaseDamageWithoutChangeChargeEffect(float coefficient, float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    /// <summary>
    /// The factor comes from its own parameter, not from Value, so the sample sets it under
    /// Parameters.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.IncreaseDamageWithoutChangeChargeEffect)
    {
        Effect = ConditionEffect.Buff,
        Build = from =>
            new IncreaseDamageWithoutChangeChargeEffect(from.Number(Key.IncreaseDamageCoefficient), from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 1)
        {
            Parameters = [(Key.IncreaseDamageCoefficient, "2")],
        },
        Sign = "sign_exposed",
    };

    public override ConditionType Type => ConditionType.IncreaseDamageWithoutChangeChargeEffect;
    /// <summary>
    /// Without ticking, Duration does not count down; it is only kept for copies.
    /// </summary>
    public override ConditionTickType TickType => ConditionTickType.None;
    public float IncreaseDamageCoefficient => coefficient;

    protected override ConditionBase Recreate() =>
        new IncreaseDamageWithoutChangeChargeEffect(coefficient, Duration, AbilityType, AbilityIndex);

    /// <summary>
    /// The present one stays, whatever factor the newcomer carries.
    /// </summary>
    protected override bool IsCurrentBetter(ConditionBase other) => true;
}
