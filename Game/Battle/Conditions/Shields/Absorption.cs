namespace Game.Battle;

/// <summary>A condition that takes a part of each hit on its ship.</summary>
public interface IAbsorbCondition
{
    /// <summary>Has nothing left to give, so the manager removes it.</summary>
    bool IsSpent { get; }

    void OnDamage(double value, out double absorbed);
}

/// <summary>The arithmetic that absorbing conditions share. All of it refuses a negative hit.</summary>
internal static class Absorption
{
    /// <summary>A capacity this small shows as nothing.</summary>
    public const double SPENT = 0.5;

    public static double Checked(double damage) => damage < 0 ? throw new ArgumentException() : damage;

    /// <summary>A percentage of a hit, never more than the hit. A negative one makes the hit stronger.</summary>
    public static double Share(double damage, float percent) => Math.Min(percent / 100, 1) * Checked(damage);

    /// <summary>Takes as much of a hit as the capacity has left.</summary>
    public static double Consume(ref double capacity, double damage)
    {
        double taken = Math.Min(Checked(damage), capacity);
        capacity -= taken;
        return taken;
    }

    /// <summary>Books an amount in the statistics of the shield's giver, and passes it on.</summary>
    public static double Credit(Unit caster, double absorbed)
    {
        caster.Stats.DamageAbsorbed += absorbed;
        return absorbed;
    }
}
