namespace Game.Battle;

/// <summary>A ray that spreads a total damage over its duration and repairs its caster by a percentage of what the ship loses.</summary>
public abstract class Drain(
    string name, int value, int healPercent, Unit caster, Unit target, float duration, float fixedTickTime, AbilityBase ability)
    : Beam(name, value, caster, target, duration, fixedTickTime, ability)
{
    public int HealPercent { get; } = Math.Max(0, healPercent);

    /// <summary>One tick; true when it has reached both ships.</summary>
    protected bool TryDrain(Unit unit, float deltaTime)
    {
        if (m_value < 1 || !unit.CanReceiveDamage || Strike(Caster, unit, Ability, Spread(m_value, deltaTime)) is not { } result)
            return false;

        if (Caster.IsDead)
        {
            Break();
            return false;
        }

        Feed(result[unit].DamageReceived * (HealPercent / 100f));
        return true;
    }

    /// <summary>Health first; the shield gets only what is left over once the hull is whole.</summary>
    private void Feed(double amount)
    {
        if (Caster.Health < Caster.MaxHealth)
            amount -= Caster.Heal(new HealIn(Caster, Caster, UnitActionCause.Buff) { Value = amount }).Value;

        if (Caster.Health >= Caster.MaxHealth && amount >= 1 && Caster.Shield != Caster.MaxShield)
            Caster.RecoverShield(new RecoverShieldIn(Caster, Caster, UnitActionCause.Buff) { Value = amount });
    }
}
