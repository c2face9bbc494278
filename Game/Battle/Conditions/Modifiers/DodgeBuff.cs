/*
 * Adds whole points of dodge chance for a time; it has no stacking or replacement rule of its own
 * and takes those of ValueCondition.
 */
namespace Game.Battle;

/// <summary>Points of dodge chance gained.</summary>
public sealed class DodgeBuff(int value, float duration, AbilityType abilityType, int abilityIndex)
    : ValueCondition<int>(nameof(DodgeBuff), value, duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.DodgeBuff)
    {
        Effect = ConditionEffect.Buff,
        Build = from => new DodgeBuff(from.Whole, from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5, "30"),
        Sign = "sign_nimble",
    };

    public override ConditionType Type => ConditionType.DodgeBuff;

    /// <summary>
    /// Copies the amount as it stands now and the Duration, not TimeLeft.
    /// </summary>
    protected override ConditionBase Recreate() => new DodgeBuff(m_value, Duration, AbilityType, AbilityIndex);
}
