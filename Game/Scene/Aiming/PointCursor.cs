namespace Game.Scene;

/// <summary>A point under the pointer. Only the ship that the manager locks is lit.</summary>
public sealed class PointCursor : TargetCursor
{
    protected override bool Highlights => false;

    public void SetContent(ShipView owner) => Begin(owner, "Point");
}
