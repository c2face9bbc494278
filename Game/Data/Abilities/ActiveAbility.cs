namespace Game.Data;

/// <summary>A unit's ability that is fired when charged.</summary>
public sealed class ActiveAbility(int id, ActiveModule? module, int index, AbilityModifiers? modifiers)
    : AbilityBase(id, module, index, modifiers)
{
    public override AbilityType Type => AbilityType.Active;
    public override IAbilityData? IData => Data;
    public AbilityData? Data => AbilityData.Get(Id);
}
