/*
 * Holds what the health regenerations share: who heals whom, the total to spread, and the optional
 * tie to the healer's life. Subclasses decide in OnTick how much each tick gives and send it
 * through Heal.
 */
namespace Game.Battle;

/// <summary>Healing spread over the duration, which may be set to stop when the healer dies.</summary>
public abstract class Regeneration : ValueCondition<int>
{
    protected Regeneration(
        string name, Unit target, Unit caster, int value, bool removeOnDeath, float duration, float fixedTickTime,
            AbilityType type, int index)
        : base(name, value, duration, type, index, fixedTickTime)
    {
        Target = target;
        Caster = caster;
        RemoveOnDeath = removeOnDeath;
        if (removeOnDeath)
            EndWithGiver(caster, target);
    }

    public Unit Target { get; }
    public Unit Caster { get; }
    public bool RemoveOnDeath { get; }

    /// <summary>
    /// Returns the outcome so that a subclass can see how much was really healed, as
    /// HealthShieldRegen does to find its excess.
    /// </summary>
    protected HealOut Heal(Unit unit, double amount) => unit.Heal(new HealIn(Caster, unit, UnitActionCause.Buff) { Value = amount });
}
