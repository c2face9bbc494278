namespace Game.Battle;

/// <summary>Carries a factor on the hits of the ability effect that adds it. It does nothing afterwards and never runs out.</summary>
public sealed class IncreaseDamageWithoutChangeChargeEffect(float coefficient, float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public override ConditionType Type => ConditionType.IncreaseDamageWithoutChangeChargeEffect;
    public override ConditionTickType TickType => ConditionTickType.None;
    public float IncreaseDamageCoefficient => coefficient;

    protected override ConditionBase Recreate() =>
        new IncreaseDamageWithoutChangeChargeEffect(coefficient, Duration, AbilityType, AbilityIndex);

    protected override bool IsCurrentBetter(ConditionBase other) => true;
}
