namespace Game.Battle;

/// <summary>A request to give shield back.</summary>
public sealed class RecoverShieldIn(Unit? caster, Unit? target, UnitActionCause cause)
{
    public Unit? Caster => caster;
    public Unit? Target => target;
    public UnitActionCause Cause => cause;
    public double Value { get; set; }

    public override string ToString() => $"Caster:{caster?.Name}, Target:{target?.Name}, Cause:{cause}";
}

/// <summary>The shield that was really restored.</summary>
public readonly record struct RecoverShieldOut(RecoverShieldIn In, double Value = 0, long ValueInt = 0);
