namespace Game.Battle;

/// <summary>A request to give health back.</summary>
public sealed class HealIn(Unit? caster, Unit? target, UnitActionCause cause)
{
    public Unit? Caster => caster;
    public Unit? Target => target;
    public UnitActionCause Cause => cause;
    public double Value { get; set; }

    public override string ToString() => $"Caster:{caster?.Name}, Target:{target?.Name}, Cause:{cause}, Value:{Value}";
}

/// <summary>The health that was really restored.</summary>
public readonly record struct HealOut(HealIn In, double Value = 0, long ValueInt = 0);
