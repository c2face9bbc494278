namespace Game.Battle;

/// <summary>What the actions of one batch do to a place of the battlefield, whoever stands there.</summary>
public readonly record struct AbilityEffectForCell(Unit Caster, Cell Target)
{
    /// <summary>False, because no type of action acts on a place so far.</summary>
    public bool AddAction(AbilityAction action) => false;
}
