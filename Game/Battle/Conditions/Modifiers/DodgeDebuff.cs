/*
 * Takes away whole points of dodge chance for a time, as the counterpart of DodgeBuff with its own
 * Type, so the two are separate conditions.
 */
namespace Game.Battle;

/// <summary>Points of dodge chance lost.</summary>
public sealed class DodgeDebuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(DodgeDebuff), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.DodgeDebuff)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new DodgeDebuff(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5, "10"),
        Sign = "sign_exposed",
    };

    public override ConditionType Type => ConditionType.DodgeDebuff;

    /// <summary>
    /// Passes the points on unsigned, as the constructor expects a positive loss.
    /// </summary>
    protected override ConditionBase Recreate() => new DodgeDebuff(m_value, Duration, AbilityType, AbilityIndex);
}
