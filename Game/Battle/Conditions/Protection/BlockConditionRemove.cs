/*
 * Carries the one condition type that is protected from removal and does nothing by itself; code
 * that removes conditions has to read Condition.
 */
using Key = Game.Data.AbilityAction.Params.Type;

namespace Game.Battle;

/// <summary>One type cannot be taken off the ship on request. A second block only renews the time of the first.</summary>
public sealed class BlockConditionRemove(ConditionType condition, float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    /// <summary>
    /// The blocked type comes from ability data as the number of the enum member, so renumbering
    /// ConditionType would silently change which condition is blocked.
    /// </summary>
    public static readonly ConditionKind Kind = new(ConditionType.BlockConditionRemove)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new BlockConditionRemove((ConditionType)from.Count(Key.BlockedCondition), from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5)
        {
            Parameters = [(Key.BlockedCondition, $"{(int)ConditionType.Curse}")],
            After = [(TrialRole.Caster, ConditionType.Curse), (TrialRole.Foe, ConditionType.ZealotNoDebuff)],
        },
        Sign = "sign_exposed",
    };

    public override ConditionType Type => ConditionType.BlockConditionRemove;
    public ConditionType Condition => condition;

    protected override ConditionBase Recreate() => new BlockConditionRemove(condition, Duration, AbilityType, AbilityIndex);

    /// <summary>
    /// A running block never counts as better than an offered one. The blocked type has no update
    /// of its own, so it stays the one given at construction.
    /// </summary>
    protected override bool IsCurrentBetter(ConditionBase other) => false;
}
