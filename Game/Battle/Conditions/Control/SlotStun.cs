namespace Game.Battle;

/// <summary>A stun that, on a destroyer, silences only the slot that faces its caster. Titans refuse these.</summary>
public abstract class SlotStun(float duration, AbilityType abilityType, int abilityIndex)
    : ConditionBase(duration, abilityType, abilityIndex)
{
    public const int EVERY_ABILITY = -1;

    /// <summary>The destroyer slot that is stunned, or <see cref="EVERY_ABILITY"/>.</summary>
    public int StunnedAbilityIndex { get; set; } = EVERY_ABILITY;

    public bool CheckStun(int abilityIndex) =>
        StunnedAbilityIndex == EVERY_ABILITY || BattleHost.Current.GetAbilityIndexForUI(abilityIndex) == StunnedAbilityIndex;

    internal void AimAtSlotFacing(Unit caster)
    {
        bool stunsAll = AbilityType == AbilityType.Active
            && caster.GetAbility(AbilityType.Active, AbilityIndex)?.IData is AbilityData data
            && data.Tags.Has(AbilityTags.Type.FullDestroyerStun);
        if (!stunsAll && caster.Cell != null)
            StunnedAbilityIndex = (int)caster.Cell.Position;
    }
}
