/*
 * Stops abilities from charging, for the whole ship or for one destroyer slot. A new instance
 * starts at EVERY_ABILITY; AimAtSlotFacing may narrow it to the caster's position, and CheckStun
 * then tells whether a given ability is affected.
 */
namespace Game.Battle;

/// <summary>The active abilities of the ship do not charge.</summary>
public sealed class StunEnergy(float duration, AbilityType abilityType, int abilityIndex)
    : SlotStun(duration, abilityType, abilityIndex)
{
    public static readonly ConditionKind Kind = new(ConditionType.StunEnergy)
    {
        Effect = ConditionEffect.Neutral,
        Build = from => from.Duration <= 0 ? null : new StunEnergy(from.Duration, from.Type, from.Index),
        Sample = new(SampleAim.Enemy, 4),
        Sign = "sign_shorted",
    };

    public override ConditionType Type => ConditionType.StunEnergy;

    protected override ConditionBase Recreate() => new StunEnergy(Duration, AbilityType, AbilityIndex);
}
