/*
 * Marks a ship whose viruses are protected and answers, through IsConditionBlocked, whether a
 * given type is one of them; the removal itself is decided by the caller.
 */
namespace Game.Battle;

/// <summary>Viruses, but for the plague, cannot be taken off the ship on request.</summary>
public sealed class BlockVirusRemove(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.BlockVirusRemove)
    {
        Effect = ConditionEffect.Debuff,
        Build = from => new BlockVirusRemove(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5)
        {
            After = [(TrialRole.Caster, ConditionType.CutterVirus), (TrialRole.Foe, ConditionType.ZealotNoDebuff)],
        },
        Sign = "sign_exposed",
    };

    public override ConditionType Type => ConditionType.BlockVirusRemove;

    /// <summary>
    /// The shared list of strains decides, so a strain added there is protected here without a
    /// change to this class.
    /// </summary>
    public bool IsConditionBlocked(ConditionType type) => VirusCondition.Strains.Contains(type);

    protected override ConditionBase Recreate() => new BlockVirusRemove(Duration, AbilityType, AbilityIndex);

    /// <summary>
    /// The running block never counts as better than a new one.
    /// </summary>
    protected override bool IsCurrentBetter(ConditionBase other) => false;
}
