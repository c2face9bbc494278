namespace Game.Battle;

/// <summary>The share that one unit has in an <see cref="AuraSource"/>.</summary>
public abstract class AuraBase(AuraSource source)
{
    public abstract AuraType Type { get; }

    public Unit Caster => source.Owner;

    /// <summary>The radius is measured from the middle of the caster's fleet, not from the caster.</summary>
    public bool IsInRadius(Unit unit) =>
        unit.IsPlaced
        && Caster.Battlefield is { } field
        && (source.Radius == float.MaxValue || Vector3.Distance(field.GetDeckCenter(Caster.Side), unit.GetWorldPosition()) < source.Radius);
}
