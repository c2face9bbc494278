namespace Game.Battle;

/// <summary>Spreads a total damage over its duration. Each tick is a hit of the caster's ability, with crits, resist and shields.</summary>
public abstract class DamageOverTime(
    int value, Unit caster, float duration, float fixedTickTime, AbilityBase ability, ActionGroup? actionGroup = null)
    : ValueCondition<int>(nameof(DamageOverTime), value, duration, ability.Type, ability.Index, fixedTickTime, actionGroup)
{
    /// <summary>Who gets the credit; a refresh by somebody else does not change that.</summary>
    public Unit Caster => caster;
    public AbilityBase Ability => ability;

    /// <summary>Flat damage on top of every tick.</summary>
    public virtual float AdditionalValue => 0;

    protected virtual bool AppliesDamage => true;
    protected override int RatedValue => Value;

    protected override void OnTick(Unit unit, float deltaTime)
    {
        // Read once: the value of a virus walks the whole enemy fleet.
        int total = AppliesDamage ? Value : 0;
        if (total <= 0)
        {
            OnDamage();
            return;
        }

        if (unit.CanReceiveDamage)
        {
            Strike(caster, unit, ability, Spread(total, deltaTime) + AdditionalValue);
            OnDamage();
        }

        IncreaseDuration();
    }

    /// <summary>After every tick, but for those that a ship's immunity has stopped.</summary>
    protected virtual void OnDamage() { }

    /// <summary>After every tick that had damage to deal.</summary>
    protected virtual void IncreaseDuration() { }
}
