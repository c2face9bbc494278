/*
 * Marks a ship as silenced for a limited time, with no tick logic of its own. It derives from
 * ConditionBase and not from SlotStun, so it carries no slot index and cannot be narrowed to one
 * destroyer slot.
 */
namespace Game.Battle;

/// <summary>Active abilities can neither be cast nor charge.</summary>
public sealed class Silence(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    /// <summary>
    /// Build yields null for a duration of zero or less, so no silence comes into being then.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.Silence)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => from.Duration <= 0 ? null : new Silence(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 4),
        Sign = "sign_silenced",
    };

    public override ConditionType Type => ConditionType.Silence;

    protected override ConditionBase Recreate() => new Silence(Duration, AbilityType, AbilityIndex);
}
