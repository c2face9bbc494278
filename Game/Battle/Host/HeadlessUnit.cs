namespace Game.Battle;

/// <summary>A ship without a body: always ready to cast, prepared at once, standing at its cell.</summary>
public class HeadlessUnit(IUnitInstance instance) : Unit(instance)
{
    public override Vector3 GetWorldPosition() => Cell?.Battlefield?.View.GetPosition(Cell.Side, Cell.Position) ?? Vector3.zero;

    public override Collider? GetCollider() => null;
}
