namespace Game.Scene;

/// <summary>What stands in the scene for a unit. The rules know only its position.</summary>
public static class ShipPlace
{
    public static Transform? GetTransform(this Unit unit) => unit switch
    {
        Ship ship => ship.View?.Behaviour.Alive()?.transform,
        FxWall.Wall wall => wall.View.Alive()?.transform,
        _ => null,
    };
}
