/*
 * Records what one unit did to another as objects whose values are fixed at construction. Each
 * concrete class overrides Text to turn its values into one log line, and the optional source
 * passed down to the base class links it to another battle event. Units are held by reference, so
 * their names are looked up when the line is built, while health, shield and parameter figures are
 * those handed in by the creator.
 */
namespace Game.Battle;

/// <summary>Something that one unit did to another, as a line for logs.</summary>
public abstract class UnitEventArgs(Unit caster, Unit target, BattleEventArgs? source) : BattleEventArgs(source)
{
    public Unit Caster { get; } = caster;
    public Unit Target { get; } = target;
}

public class DamageEventArgs(
    Unit caster, Unit target, BattleEventArgs? source, int damage, int healthBefore, int healthAfter, int shieldBefore, int shieldAfter)
    : UnitEventArgs(caster, target, source)
{
    public int Damage { get; } = damage;
    public int HealthBefore { get; } = healthBefore;
    public int HealthAfter { get; } = healthAfter;
    public int ShieldBefore { get; } = shieldBefore;
    public int ShieldAfter { get; } = shieldAfter;
    /// <summary>
    /// Derived from the health left, not from the size of the hit: 40 -&gt; 0 is a kill, 40 -&gt; 1
    /// is not. It needs a health that stops at exactly 0.
    /// </summary>
    public bool Kill => HealthAfter == 0;

    /// <summary>
    /// Text reads this word through virtual dispatch, so a subclass changes its wording here and
    /// inherits the rest of the line.
    /// </summary>
    protected virtual string Kind => "Damage";

    /// <summary>
    /// Damage is printed as it was passed in and is not reconciled with the health and shield
    /// differences.
    /// </summary>
    protected override string Text =>
        $"{Target.Name} {Kind} {Damage}: Health {HealthBefore} -> {HealthAfter}, Shield {ShieldBefore} -> {ShieldAfter}";
}

public sealed class TrueDamageEventArgs(
    Unit caster, Unit target, BattleEventArgs? source, int damage, int healthBefore, int healthAfter, int shieldBefore, int shieldAfter)
    : DamageEventArgs(caster, target, source, damage, healthBefore, healthAfter, shieldBefore, shieldAfter)
{
    protected override string Kind => "True Damage";
}

/// <summary>
/// No amount is stored; it is the difference of the two values, so 60 -&gt; 85 is a heal of 25.
/// </summary>
public sealed class HealEventArgs(Unit caster, Unit target, BattleEventArgs? source, int healthBefore, int healthAfter)
    : UnitEventArgs(caster, target, source)
{
    public int HealthBefore { get; } = healthBefore;
    public int HealthAfter { get; } = healthAfter;

    protected override string Text => $"{Target.Name} Heal: Health {HealthBefore} -> {HealthAfter}";
}

public sealed class RecoverShieldEventArgs(Unit caster, Unit target, BattleEventArgs? source, int shieldBefore, int shieldAfter)
    : UnitEventArgs(caster, target, source)
{
    public int ShieldBefore { get; } = shieldBefore;
    public int ShieldAfter { get; } = shieldAfter;

    protected override string Text => $"{Target.Name} RecoverShield: Shield {ShieldBefore} -> {ShieldAfter}";
}

public sealed class ParamBonusEventArgs(Unit caster, Unit target, BattleEventArgs? source, UnitParam type,
    float valueBefore, float valueAfter)
    : UnitEventArgs(caster, target, source)
{
    public UnitParam Type { get; } = type;
    public float ValueBefore { get; } = valueBefore;
    public float ValueAfter { get; } = valueAfter;

    /// <summary>
    /// Interpolation formats the floats with the current culture, so the decimal sign can differ
    /// between machines.
    /// </summary>
    protected override string Text => $"{Target.Name} {Type} Changed: {ValueBefore} -> {ValueAfter}";
}

public sealed class WoundedEventArgs(Unit caster, Unit target, BattleEventArgs? source) : UnitEventArgs(caster, target, source)
{
    protected override string Text => $"{Target.Name} Wounded By {Caster.Name}";
}

public sealed class KillEventArgs(Unit caster, Unit target, BattleEventArgs? source) : UnitEventArgs(caster, target, source)
{
    /// <summary>
    /// The caster comes first here, whereas the other lines begin with the target; a log search has
    /// to allow for that.
    /// </summary>
    protected override string Text => $"{Caster.Name} Kill {Target.Name}";
}

public sealed class AuraAddedEventArgs(Unit caster, Unit target, BattleEventArgs? source, AuraType aura)
    : UnitEventArgs(caster, target, source)
{
    public AuraType Aura { get; } = aura;

    protected override string Text => $"{Target.Name} AuraAdded {Aura}";
}
