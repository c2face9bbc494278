namespace Game.Battle;

/// <summary>A virus that answers the death of its caster: by default it dies too, unless the fleet has a Kris ship.</summary>
public abstract class CasterBoundVirus(
    int value, int newTargetChance, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability,
        bool dormant = false)
    : VirusCondition(value, newTargetChance, caster, target, duration, fixedTickTime, ability, dormant)
{
    public override void OnBegin()
    {
        base.OnBegin();
        Caster.Killed += OnCasterKilled;
    }

    public override void OnEnd()
    {
        base.OnEnd();
        Caster.Killed -= OnCasterKilled;
    }

    protected virtual void OnCasterKilled(Unit unit, DamageOut damageInfo)
    {
        if (!Virus.HasKris && !Target.IsDead)
            Target.Conditions.Remove(Type);
    }
}
