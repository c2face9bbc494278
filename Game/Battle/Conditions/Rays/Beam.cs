namespace Game.Battle;

/// <summary>A ray that its caster has to keep up: one per caster on a ship, and broken by a new stun or silence on the caster.</summary>
public abstract class Beam(string? checkedAs, int value, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : ValueCondition<int>(checkedAs, value, duration, ability.Type, ability.Index, fixedTickTime)
{
    public override bool SupportMultiple => true;
    public Unit Caster => caster;
    public Unit Target => target;
    public AbilityBase Ability => ability;

    public override void OnBegin()
    {
        base.OnBegin();
        caster.Conditions.Added += OnCasterConditionAdd;
    }

    public override void OnEnd()
    {
        base.OnEnd();
        caster.Conditions.Added -= OnCasterConditionAdd;
    }

    /// <summary>Takes every ray of this type off the target, those of other casters too.</summary>
    protected void Break() => target.Conditions.Remove(Type);

    private void OnCasterConditionAdd(Unit owner, Unit giver, ConditionType type, UnitActionCause cause)
    {
        if (type is ConditionType.Stun or ConditionType.Silence)
            Break();
    }
}
