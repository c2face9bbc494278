/*
 * Ties a unit's self-firing ability to its passive record, which Data looks up by id on each read.
 */
namespace Game.Data;

/// <summary>A unit's ability that fires by itself.</summary>
public sealed class PassiveAbility(int id, PassiveModule? module, int index, AbilityModifiers? modifiers)
    : AbilityBase(id, module, index, modifiers)
{
    public override AbilityType Type => AbilityType.Passive;
    public override IAbilityData? IData => Data;
    public PassiveAbilityData? Data => PassiveAbilityData.Get(Id);
}
