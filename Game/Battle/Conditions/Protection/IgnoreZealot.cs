/*
 * Serves as a marker that ZealotNoDebuff looks for in its tick before it cleanses. The cleanse is
 * then skipped, but that condition still lifts the passive block of an IgniteAndBlockPassive and
 * still ends itself.
 */
namespace Game.Battle;

/// <summary>A <see cref="ZealotNoDebuff"/> removes nothing from the ship.</summary>
public sealed class IgnoreZealot(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.IgnoreZealot)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new IgnoreZealot(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 5)
        {
            After = [(TrialRole.Caster, ConditionType.Curse), (TrialRole.Foe, ConditionType.ZealotNoDebuff)],
        },
        Sign = "sign_exposed",
    };

    public override ConditionType Type => ConditionType.IgnoreZealot;

    protected override ConditionBase Recreate() => new IgnoreZealot(Duration, AbilityType, AbilityIndex);
}
