/*
 * Names the tags an ability can carry, on top of a generic tag set that holds the values.
 */
namespace Game.Data;

/// <summary>The kinds and special rules of an auto or active ability.</summary>
public sealed class AbilityTags : Tags<AbilityTags.Type>
{
    public enum Type
    {
        /// <summary>
        /// Numbers are written out, so inserting a member doesn't shift the others.
        /// </summary>
        None = 0,
        AutoAbility = 1,
        ActiveAbility = 2,
        HeroAbility = 3,
        DestroyerAbility = 4,
        SingleTarget = 5,
        AOE = 6,
        NoTargetModifier = 7,
        FullDestroyerStun = 8,
        PassiveAbilityRestrictions = 9,
        Mk1 = 10,
        Mk2 = 11,
        Mk3 = 12,
        Mk4 = 13,
        Special = 20,
        ForbidDragAndDrop = 21,
        PassiveChargeRules = 22,
        PartOfComplexAbility = 23,
        EnableSurviveThruRounds = 24,
        TriggerOnFreezingDamageDebuffOnly = 25,
    }

    /// <summary>
    /// Copies the collection too, so tags changed on the clone leave this set alone.
    /// </summary>
    public AbilityTags Clone() => new() { m_values = [.. m_values] };
}
