/*
 * Makes a ship take extra flat damage from ability hits for a time, with the amount fixed as a
 * whole number when it is built.
 */
namespace Game.Battle;

/// <summary>Flat damage added to every ability hit that the ship takes.</summary>
public sealed class Curse(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(Curse), value, duration, abilityType, abilityIndex)
{
    /// <summary>
    /// The sample value is a formula on the attack stat, not a constant.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.Curse)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new Curse(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5, "[atk]*0.5"),
        Sign = "sign_exposed",
    };

    public override ConditionType Type => ConditionType.Curse;

    protected override ConditionBase Recreate() => new Curse(m_value, Duration, AbilityType, AbilityIndex);
}
