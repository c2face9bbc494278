/*
 * Marks an ability as the auto kind and looks its record up by id at each read.
 */
namespace Game.Data;

/// <summary>A unit's regular attack.</summary>
public sealed class AutoAbility(int id, AutoModule? module, int index, AbilityModifiers? modifiers)
    : AbilityBase(id, module, index, modifiers)
{
    public override AbilityType Type => AbilityType.Auto;
    public override IAbilityData? IData => Data;
    public AbilityData? Data => AbilityData.Get(Id);
}
