/*
 * Marks the ship for the scene and does no work in the battle logic here: it has no tick, and its
 * sample says that missiles exist only in the scene.
 */
namespace Game.Battle;

/// <summary>The scene shoots down missiles that come near the ship.</summary>
public sealed class MissileDefence(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.MissileDefence)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => new MissileDefence(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Self, 5)
        {
            InScene = "shoots down missiles, which only the scene has",
        },
    };

    public override ConditionType Type => ConditionType.MissileDefence;

    protected override ConditionBase Recreate() => new MissileDefence(Duration, AbilityType, AbilityIndex);
}
